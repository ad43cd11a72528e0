// Layouts know a class only once its header is compiled somewhere.
#include "table/input/insurance_premium.h"
