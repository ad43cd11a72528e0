// Tests of what stands below the popups.
#pragma once
#include "components.h"
#include "engine/ui/testing.h"
#include "sandbox.h"
#include "tests.h"
