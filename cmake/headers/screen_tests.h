// Tests of screens.
#pragma once
#include "component_tests.h"
#include "screens.h"
