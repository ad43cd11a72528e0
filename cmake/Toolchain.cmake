# Language, warnings, speed of building, and the special builds (sanitizers, fuzzing).

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

if(NOT CMAKE_BUILD_TYPE)
  set(CMAKE_BUILD_TYPE Debug)
endif()
# Debug is what people and tests run: quick to build. What runs in every frame says HEADERS optimised.
# The screens stand in a shared library there.
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1 -fPIC -fvisibility-inlines-hidden")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1")

option(FUZZ "Build the fuzz targets (clang only)" OFF)
set(SANITIZE "" CACHE STRING "Sanitizer for all code: address, thread or undefined")

# Nobody reads errno after a square root; without this, loops over pixels aren't vectorised.
add_compile_options(-fno-math-errno)
add_compile_options(-Wall -Wextra -Wpedantic -Werror -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
  # False alarms of g++ 12 in the standard library's own code.
  add_compile_options(-Wno-restrict -Wno-array-bounds -Wno-stringop-overflow -Wno-stringop-overread -Wno-maybe-uninitialized -Wno-dangling-pointer)
endif()
# The object of a precompiled header holds every inline function; the linker drops those that nobody calls.
add_compile_options(-ffunction-sections -fdata-sections)
add_link_options(-Wl,--gc-sections)
# clang 14 can't build coroutines with the check of called functions.
if(FUZZ)
  add_compile_options(-fsanitize=fuzzer-no-link,address,undefined -fno-sanitize=function -fno-sanitize-recover=all)
  add_link_options(-fsanitize=address,undefined)
elseif(SANITIZE)
  add_compile_options(-fsanitize=${SANITIZE} -fno-sanitize=function -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=${SANITIZE})
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # With precompiled headers ccache must look at what is compiled, not at file times or the build folder's name.
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_PCH_EXTSUM=1 CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
    CCACHE_BASEDIR=${CMAKE_BINARY_DIR}
    CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

include_directories(${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})
