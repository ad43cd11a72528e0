#pragma once

#include "app/countries.h"

// Where the player probably is.
namespace app {

NationalCode GetNationalCodeBySystemLanguage();
NationalCode GetNationalCodeByUTCOffset();

}  // namespace app
