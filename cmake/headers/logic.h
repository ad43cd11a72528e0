// Code without widgets.
#pragma once
#include <fmt/format.h>

#include <any>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <random>

#include "optimised.h"
