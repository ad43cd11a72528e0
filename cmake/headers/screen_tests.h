// Tests of screens.
#pragma once
#include "engine/ui/testing.h"
#include "sandbox.h"
#include "screens.h"
#include "tests.h"
