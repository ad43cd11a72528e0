# Writes the file that registers what one header declares: packets, records and enumerations.
#   cmake -D HEADER=net/packets/game/hand.h -D SOURCE=... -D OUTPUT=... -P register.cmake
# It looks at the start of lines, where clang-format puts every declaration of a namespace.

file(READ ${SOURCE} text)
set(word "[A-Za-z0-9_:]+")
string(REGEX MATCHALL "\n(namespace ${word}|}  // namespace ${word}|(struct |ENUM\\(|FLAGS\\()${word}[ ,\n])"
  lines "${text}")  # a forward declaration has its semicolon there

set(scope "")
set(declarations "")
foreach(line ${lines})
  if(line MATCHES "}  // namespace (${word})")
    string(REGEX REPLACE "${CMAKE_MATCH_1}::$" "" scope "${scope}")
  elseif(line MATCHES "namespace (${word})")
    string(APPEND scope "${CMAKE_MATCH_1}::")
  elseif(line MATCHES "(struct |ENUM\\(|FLAGS\\()(${word})")
    string(APPEND declarations "    packets::Declare<${scope}${CMAKE_MATCH_2}>(),\n")
  endif()
endforeach()

string(MAKE_C_IDENTIFIER "${HEADER}" name)
file(WRITE ${OUTPUT} "#include \"${HEADER}\"

#include \"net/packets/core/declarations.h\"

static const packets::Register ${name}{
${declarations}};
")
