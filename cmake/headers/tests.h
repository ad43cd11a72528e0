// Tests without screens.
#pragma once
#include <gmock/gmock.h>

#include "logic.h"
