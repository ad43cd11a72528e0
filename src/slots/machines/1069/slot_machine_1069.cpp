#include "slots/machines/1069/slot_machine_1069.h"
