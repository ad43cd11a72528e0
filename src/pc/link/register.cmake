# Writes the file with a row for each struct that the headers of messages/ declare at the start of a line.
#   cmake -D OUTPUT=... -P register.cmake

file(GLOB headers RELATIVE ${CMAKE_CURRENT_LIST_DIR} ${CMAKE_CURRENT_LIST_DIR}/messages/*.h)
foreach(header ${headers})
  string(APPEND includes "#include \"pc/link/${header}\"\n")
  file(READ ${CMAKE_CURRENT_LIST_DIR}/${header} text)
  string(REGEX MATCHALL "\nstruct [A-Za-z0-9_]+" structs "${text}")
  foreach(struct ${structs})
    string(REPLACE "\nstruct " "" name "${struct}")
    string(APPEND rows "        RowFor<${name}>(\"${name}\"),\n")
  endforeach()
endforeach()

file(WRITE ${OUTPUT} "${includes}#include \"pc/link/tables.h\"

std::span<const pc::Row> pc::RecordRows() {
    static constexpr Row rows[] = {
${rows}    };
    return rows;
}
")
