#include "tests/lobby/stand_ins.h"
