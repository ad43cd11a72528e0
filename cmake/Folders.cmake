# How folders become targets.
#
#   cardroom_library(engine_core USES fmt::fmt)      all .cpp files of this folder and below
#   cardroom_test(engine_core USES engine_core)      one test program from this folder's .cpp files
#   cardroom_part(bench engine USES engine_core)     this folder's .cpp files become a part of ./bench
#   cardroom_program(client USES ...)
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

# One precompiled header of the standard library serves every target.
file(WRITE ${CMAKE_BINARY_DIR}/precompiled.cpp "")
add_library(precompiled OBJECT ${CMAKE_BINARY_DIR}/precompiled.cpp)
target_precompile_headers(precompiled PRIVATE ${CMAKE_SOURCE_DIR}/cmake/precompiled.h)
# Two builds of that header never have the same bytes. Told what it was made from, ccache can share its results
# between build folders.
file(SHA256 ${CMAKE_SOURCE_DIR}/cmake/precompiled.h precompiled_sum)
string(SHA256 precompiled_sum
  "${precompiled_sum} ${CMAKE_CXX_COMPILER} ${CMAKE_CXX_COMPILER_VERSION} ${CMAKE_BUILD_TYPE} ${SANITIZE} ${FUZZ}")
foreach(extension gch pch)
  file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/precompiled.dir/cmake_pch.hxx.${extension}.sum ${precompiled_sum})
endforeach()

function(cardroom_library name)
  cmake_parse_arguments(ARG "" "" "USES;DEFINES" ${ARGN})
  folder_sources(sources)
  add_library(${name} INTERFACE)
  target_link_libraries(${name} INTERFACE ${ARG_USES})
  target_compile_definitions(${name} INTERFACE ${ARG_DEFINES})
  if(sources)
    add_library(${name}_objects OBJECT ${sources})
    target_compile_definitions(${name}_objects PRIVATE ${ARG_DEFINES})
    target_include_directories(${name}_objects PRIVATE
      $<TARGET_PROPERTY:${name},INTERFACE_INCLUDE_DIRECTORIES>)
    target_compile_definitions(${name}_objects PRIVATE
      $<TARGET_PROPERTY:${name},INTERFACE_COMPILE_DEFINITIONS>)
    target_precompile_headers(${name}_objects REUSE_FROM precompiled)
    target_sources(${name} INTERFACE $<TARGET_OBJECTS:${name}_objects>)
  endif()
endfunction()

function(cardroom_program name)
  cmake_parse_arguments(ARG "" "" "USES;SOURCES" ${ARGN})
  if(NOT ARG_SOURCES)
    folder_sources(ARG_SOURCES)
  endif()
  add_executable(${name} ${ARG_SOURCES})
  target_link_libraries(${name} PRIVATE ${ARG_USES})
  target_precompile_headers(${name} REUSE_FROM precompiled)
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
endfunction()

function(cardroom_test name)
  cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
  cardroom_program(test_${name} USES ${ARG_USES} GTest::gmock_main)
  add_test(NAME ${name} COMMAND test_${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  # Without the desktop's bus, no test can reach the key ring of whoever runs it.
  set_tests_properties(${name} PROPERTIES TIMEOUT 600 ENVIRONMENT DBUS_SESSION_BUS_ADDRESS=disabled:)
  add_dependencies(tests test_${name})
endfunction()

# Parts of a program that is put together from many folders: "bench" (benchmarks/) and "catalogue" (tests/catalogue/).
function(cardroom_part program name)
  cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
  cardroom_library(${program}_${name} USES ${ARG_USES})
  set_property(GLOBAL APPEND PROPERTY ${program}_parts ${program}_${name})
endfunction()

function(cardroom_program_of_parts program)
  get_property(parts GLOBAL PROPERTY ${program}_parts)
  cardroom_program(${program} SOURCES ${ARGN} USES ${parts} fmt::fmt)
endfunction()

enable_testing()
add_custom_target(tests)
