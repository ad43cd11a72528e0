/*
 * Words the error for a call on a missing target.
 */
#include "engine/core/ref.h"

#include "engine/core/expose.h"

namespace engine {

MissingObject::MissingObject(const std::type_info& type)
    : std::runtime_error("call on a missing " + ShortName(type)) {}

}  // namespace engine
