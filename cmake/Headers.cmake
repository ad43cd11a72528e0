# One precompiled header for each kind of code: cmake/headers/KIND.h.
#
# In a debug build the inline functions and templates of such a header are compiled once, into an object of its own,
# and not again by each file that uses them. No command names the build folder, so ccache shares its results between
# the build folders of one checkout.

set(header_kinds optimised logic sandbox components screens tests component_tests screen_tests)
string(TOUPPER ${CMAKE_BUILD_TYPE} build_type)
separate_arguments(build_flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${build_type}}")
get_directory_property(common_options COMPILE_OPTIONS)
get_directory_property(common_defines COMPILE_DEFINITIONS)
list(TRANSFORM common_defines PREPEND -D)
if(build_type STREQUAL "DEBUG")
  set(optimised_options -O1)
endif()

function(precompile kind)
  set(header ${CMAKE_SOURCE_DIR}/cmake/headers/${kind}.h)
  set(flags -std=c++20 ${build_flags} ${common_options} ${common_defines} ${${kind}_options}
    -I${CMAKE_SOURCE_DIR}/src -I${CMAKE_SOURCE_DIR})
  # The fuzzer's tables name every function, so the linker couldn't drop those that nobody calls.
  if(build_type STREQUAL "DEBUG" AND NOT FUZZ AND NOT kind STREQUAL "optimised")
    set(codegen -fpch-codegen)
  endif()
  set(pch headers/${kind}.pch)
  add_custom_command(OUTPUT ${pch} BYPRODUCTS ${pch}.sum ${pch}.begun DEPFILE ${pch}.d DEPENDS ${header}
    # It is as old as the start of its building: what was edited meanwhile is newer, and builds it again.
    COMMAND touch ${pch}.begun
    COMMAND ${CMAKE_CXX_COMPILER_LAUNCHER} ${CMAKE_CXX_COMPILER} ${flags} ${codegen} -fpch-instantiate-templates
      -Xclang -fno-pch-timestamp -MD -MF ${pch}.d -x c++-header -c ${header} -o ${pch}
    COMMAND touch -r ${pch}.begun ${pch}
    # Two builds of a header differ in their bytes. For ccache, the sum of what went into it stands in for them.
    # The define brings the option into that sum: it changes the objects, but not the preprocessor's output.
    COMMAND ${CMAKE_CXX_COMPILER} ${flags} -DCODEGEN=${codegen} -E -dD -x c++-header ${header} | sha256sum > ${pch}.sum
    COMMAND touch -r ${pch}.begun ${pch}.sum  # ninja goes by the newest of its files
    COMMENT "Precompiling ${kind}.h" VERBATIM)
  add_custom_target(${kind}_header DEPENDS ${pch})

  add_library(${kind}_header_code INTERFACE)
  if(codegen)
    file(CONFIGURE OUTPUT headers/${kind}.cpp CONTENT "")
    add_library(${kind}_header_objects OBJECT ${CMAKE_BINARY_DIR}/headers/${kind}.cpp)
    use_header(${kind}_header_objects ${kind})
    target_compile_options(${kind}_header_objects PRIVATE "SHELL:-Xclang -building-pch-with-obj")
    target_sources(${kind}_header_code INTERFACE $<TARGET_OBJECTS:${kind}_header_objects>)
  endif()
endfunction()

# Whatever links the target's objects must also link KIND_header_code.
function(use_header target kind)
  if(NOT kind IN_LIST header_kinds)
    message(FATAL_ERROR "${target}: HEADERS is one of ${header_kinds}")
  endif()
  target_compile_options(${target} PRIVATE ${${kind}_options})
  if(CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
    target_compile_options(${target} PRIVATE "SHELL:-Xclang -include-pch -Xclang headers/${kind}.pch")
    add_dependencies(${target} ${kind}_header)
    get_target_property(sources ${target} SOURCES)
    set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/headers/${kind}.pch)
  else()
    target_compile_options(${target} PRIVATE "SHELL:-include ${CMAKE_SOURCE_DIR}/cmake/headers/${kind}.h")
  endif()
endfunction()

file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/headers)
foreach(kind ${header_kinds})
  if(CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
    precompile(${kind})
  else()
    add_library(${kind}_header_code INTERFACE)
  endif()
endforeach()
# Components and popup kinds register themselves wherever their headers are compiled.
foreach(kind components component_tests)
  target_link_libraries(${kind}_header_code INTERFACE engine_ui packets)
endforeach()
foreach(kind screens screen_tests)
  target_link_libraries(${kind}_header_code INTERFACE popup)
endforeach()
