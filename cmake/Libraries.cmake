# The Debian packages that we build on, each under the name that folders use.

find_package(Threads REQUIRED)
find_package(PkgConfig REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(CURL REQUIRED)
find_package(GTest REQUIRED)
# Its headers find this out by themselves, and a precompiled one would clash with being told.
set_target_properties(GTest::gtest GTest::gmock GTest::gmock_main GTest::gtest_main PROPERTIES
  INTERFACE_COMPILE_DEFINITIONS "" INTERFACE_COMPILE_OPTIONS "")
find_package(fmt REQUIRED)
find_package(pugixml REQUIRED)
# SDL2_ttf renders whole words only; FreeType, on which it stands, gives single letters at parts of a pixel.
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2 SDL2_image SDL2_mixer freetype2)
# Its defines would keep the precompiled header from being used.
set_property(TARGET PkgConfig::SDL PROPERTY INTERFACE_COMPILE_OPTIONS "")
pkg_check_modules(PICTURES REQUIRED IMPORTED_TARGET libpng libjpeg)
pkg_check_modules(XLIB REQUIRED IMPORTED_TARGET x11 xrandr)
pkg_check_modules(SECRET REQUIRED IMPORTED_TARGET libsecret-1)
set_property(TARGET PkgConfig::SECRET PROPERTY INTERFACE_COMPILE_OPTIONS "")  # likewise
pkg_check_modules(IBUS REQUIRED IMPORTED_TARGET ibus-1.0)
set_property(TARGET PkgConfig::IBUS PROPERTY INTERFACE_COMPILE_OPTIONS "")
pkg_check_modules(ICU REQUIRED IMPORTED_TARGET icu-uc icu-i18n)
pkg_check_modules(HARFBUZZ REQUIRED IMPORTED_TARGET harfbuzz)
pkg_check_modules(ENET REQUIRED IMPORTED_TARGET libenet)
pkg_check_modules(QRENCODE REQUIRED IMPORTED_TARGET libqrencode)

# Standalone Asio, without Boost. Its defines hold everywhere, as precompiled headers include it.
add_library(asio INTERFACE)
# Left to itself, it picks its allocator by what was included before it, and two files would free each other's memory wrongly.
add_compile_definitions(ASIO_STANDALONE ASIO_NO_DEPRECATED ASIO_HAS_STD_ALIGNED_ALLOC=1)
target_link_libraries(asio INTERFACE Threads::Threads)
if(SANITIZE STREQUAL "thread")
  # The sanitizer doesn't know fences. Asio's locks order the same things.
  add_compile_definitions(ASIO_DISABLE_FENCED_BLOCK)
endif()
