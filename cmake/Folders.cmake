# How folders become targets.
#
#   cardroom_library(engine_core USES fmt::fmt)      all .cpp files of this folder and below
#   cardroom_test(engine_core USES engine_core)      one test program from this folder's .cpp files
#   cardroom_part(bench engine USES engine_core)     this folder's .cpp files become a part of ./bench
#   cardroom_program(client USES ...)
#
# USES names what the folder may include; the test "includes" refuses anything else.
# SCREENS marks a library whose screens, popups or rows belong in the client. USES screens links all of them.
# HEADERS chooses the precompiled header by its name in cmake/headers/.
# Without it a library gets logic, or screens if it is marked so, and a test gets tests.
#
# Libraries are object libraries, so that what registers itself at start is never dropped by the linker.

# Adds each folder below the given ones that has a CMakeLists.txt and no such folder above it.
function(add_folders)
  foreach(top ${ARGN})
    file(GLOB entries CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${top}/CMakeLists.txt
      ${CMAKE_CURRENT_SOURCE_DIR}/${top}/*/CMakeLists.txt ${CMAKE_CURRENT_SOURCE_DIR}/${top}/*/*/CMakeLists.txt)
    foreach(entry ${entries})
      get_filename_component(folder ${entry} DIRECTORY)
      file(RELATIVE_PATH name ${CMAKE_CURRENT_SOURCE_DIR} ${folder})
      add_subdirectory(${folder} ${CMAKE_CURRENT_BINARY_DIR}/${name})
    endforeach()
  endforeach()
endfunction()

# The source files of this folder and below, less those of subfolders with a CMakeLists.txt of their own.
function(folder_sources result)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
  file(GLOB_RECURSE owners ${CMAKE_CURRENT_SOURCE_DIR}/*/CMakeLists.txt)
  foreach(owner ${owners})
    get_filename_component(folder ${owner} DIRECTORY)
    list(FILTER sources EXCLUDE REGEX "^${folder}/")
  endforeach()
  set(${result} ${sources} PARENT_SCOPE)
endfunction()

# Most of a source's time goes into headers and templates that its neighbours need as well. So the sources of each
# subfolder are compiled as one, in a third of the time. Names that are private to a file must differ within its subfolder.
set(APART "" CACHE STRING "Subfolders whose path matches this are compiled file by file; . is all of them")
function(compile_together target)
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
  foreach(source ${ARGN})
    get_filename_component(folder ${source}/.. ABSOLUTE)
    # Generated ones stand in the build folder as their headers do here.
    string(REPLACE ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR} folder ${folder})
    file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${folder})
    if(NOT APART OR NOT folder MATCHES "${APART}")
      string(MAKE_C_IDENTIFIER ${folder} group)
      set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${group})
    endif()
  endforeach()
endfunction()

# For tools/check_includes.py: a line with each target's name, its folder and what it uses.
function(note_target name)
  file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
  string(JOIN " " line ${name} ./${folder} ${ARGN})
  file(APPEND ${CMAKE_BINARY_DIR}/targets.txt "${line}\n")
endfunction()
file(WRITE ${CMAKE_BINARY_DIR}/targets.txt "")

# Every library that is marked SCREENS: what the client shows, for the client, tests, catalogue and benchmarks alike.
add_library(screens INTERFACE)

# Whoever links the library gets its objects, unless they come with the shared library of screens. The inline functions
# of precompiled headers don't: each program has its own.
function(offer_objects library)
  set(shared $<AND:$<BOOL:$<TARGET_PROPERTY:WITH_SHARED_SCREENS>>,$<BOOL:$<TARGET_PROPERTY:${library},IN_SHARED_SCREENS>>>)
  target_sources(${library} INTERFACE $<$<NOT:${shared}>:$<TARGET_OBJECTS:${library}_objects>>)
endfunction()

function(cardroom_library name)
  cmake_parse_arguments(ARG "SCREENS" "HEADERS" "USES;DEFINES;GENERATED" ${ARGN})
  if(ARG_SCREENS)
    target_link_libraries(screens INTERFACE ${name})
    file(APPEND ${CMAKE_BINARY_DIR}/targets.txt "screens - ${name}\n")
  endif()
  if(NOT ARG_HEADERS AND ARG_SCREENS)
    set(ARG_HEADERS screens)
  elseif(NOT ARG_HEADERS)
    set(ARG_HEADERS logic)
  endif()
  note_target(${name} ${ARG_USES})
  folder_sources(sources)
  add_library(${name} INTERFACE)
  target_link_libraries(${name} INTERFACE ${ARG_USES})
  target_compile_definitions(${name} INTERFACE ${ARG_DEFINES})
  if(sources)
    add_library(${name}_objects OBJECT ${sources} ${ARG_GENERATED})
    target_include_directories(${name}_objects PRIVATE
      $<TARGET_PROPERTY:${name},INTERFACE_INCLUDE_DIRECTORIES>)
    target_compile_definitions(${name}_objects PRIVATE
      $<TARGET_PROPERTY:${name},INTERFACE_COMPILE_DEFINITIONS>)
    use_header(${name}_objects ${ARG_HEADERS})
    compile_together(${name}_objects ${sources} ${ARG_GENERATED})
    offer_objects(${name})
    target_link_libraries(${name} INTERFACE ${ARG_HEADERS}_header_code)
  endif()
endfunction()

function(cardroom_program name)
  cmake_parse_arguments(ARG "" "HEADERS" "USES;SOURCES" ${ARGN})
  if(NOT ARG_SOURCES)
    folder_sources(ARG_SOURCES)
  endif()
  if(NOT ARG_HEADERS)
    set(ARG_HEADERS logic)
  endif()
  note_target(${name} ${ARG_USES})
  add_executable(${name} ${ARG_SOURCES})
  use_header(${name} ${ARG_HEADERS})
  compile_together(${name} ${ARG_SOURCES})
  target_link_libraries(${name} PRIVATE ${ARG_USES} ${ARG_HEADERS}_header_code)
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
  set_property(GLOBAL APPEND PROPERTY cardroom_programs ${name})
endfunction()

function(cardroom_test name)
  cmake_parse_arguments(ARG "" "HEADERS" "USES;SOURCES" ${ARGN})
  if(NOT ARG_HEADERS)
    set(ARG_HEADERS tests)
  endif()
  folder_sources(sources)
  cardroom_program(test_${name} HEADERS ${ARG_HEADERS} SOURCES ${sources} ${ARG_SOURCES} USES ${ARG_USES} harness_main)
  add_test(NAME ${name} COMMAND test_${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  # Without the desktop's bus, no test can reach the key ring of whoever runs it.
  set_tests_properties(${name} PROPERTIES ENVIRONMENT DBUS_SESSION_BUS_ADDRESS=disabled:)
  add_dependencies(tests test_${name})
endfunction()

# Parts of a program that is put together from many folders: "bench" (benchmarks/) and "catalogue" (tests/catalogue/).
function(cardroom_part program name)
  cardroom_library(${program}_${name} ${ARGN})
  set_property(GLOBAL APPEND PROPERTY ${program}_parts ${program}_${name})
endfunction()

function(cardroom_program_of_parts program)
  get_property(parts GLOBAL PROPERTY ${program}_parts)
  cardroom_program(${program} SOURCES ${ARGN} USES ${parts} fmt::fmt)
endfunction()

# All of our libraries that a target links, with itself.
function(linked_libraries result target)
  set(open ${target})
  set(found "")
  while(open)
    list(POP_FRONT open library)
    if(TARGET ${library} AND NOT library IN_LIST found)
      list(APPEND found ${library})
      get_target_property(type ${library} TYPE)
      set(uses "")
      if(type STREQUAL "EXECUTABLE")
        get_target_property(uses ${library} LINK_LIBRARIES)
      elseif(type STREQUAL "INTERFACE_LIBRARY")
        get_target_property(uses ${library} INTERFACE_LINK_LIBRARIES)
      endif()
      if(uses)
        list(APPEND open ${uses})
      endif()
    endif()
  endwhile()
  set(${result} ${found} PARENT_SCOPE)
endfunction()

# In a debug build the screens are linked once, into a shared library, and not again into each of the programs that
# show them.
function(share_screens)
  linked_libraries(parts screens)
  foreach(part ${parts})
    set_target_properties(${part} PROPERTIES IN_SHARED_SCREENS ON)
  endforeach()
  add_library(shared_screens SHARED)
  target_link_libraries(shared_screens PRIVATE screens)
  target_link_options(shared_screens PRIVATE -Wl,--no-gc-sections)
  set_target_properties(shared_screens PROPERTIES LINKER_LANGUAGE CXX LIBRARY_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
  get_property(programs GLOBAL PROPERTY cardroom_programs)
  foreach(program ${programs})
    linked_libraries(uses ${program})
    if(screens IN_LIST uses)
      set_target_properties(${program} PROPERTIES WITH_SHARED_SCREENS ON)
      target_link_libraries(${program} PRIVATE shared_screens)
    endif()
  endforeach()
endfunction()

enable_testing()
add_custom_target(tests)
add_test(NAME includes COMMAND python3 tools/check_includes.py ${CMAKE_BINARY_DIR}/targets.txt
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
