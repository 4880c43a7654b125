# Compiler settings that hold for everything we build.
# Designated initializers leave members out on purpose.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers)
if(CMAKE_BUILD_TYPE STREQUAL "Release")
  # Quicker to build than with -O3, and no slower to play.
  set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")
elseif(CMAKE_CXX_COMPILER_ID STREQUAL "GNU" AND CMAKE_CXX_COMPILER_VERSION VERSION_LESS 15)
  # Other compilers find other things, and stop nobody with them.
  add_compile_options(-Werror)
endif()
# When it optimises, GCC 12 suspects plain strings and functions of the standard library. GCC 14 suspects each reference
# that comes from a function with a temporary argument.
add_compile_options(-Wno-restrict -Wno-maybe-uninitialized -Wno-stringop-overflow -Wno-stringop-overread
                    -Wno-array-bounds -Wno-dangling-reference)
if(CMAKE_BUILD_TYPE STREQUAL "Debug")
  add_compile_options(-g1)
  add_compile_definitions(VELMORA_DEBUG_BUILD)
endif()
if(SANITIZE)
  add_compile_options(-O1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize-recover=undefined)
  # Where a kernel spreads programs widely, one of six would lie in the sanitizer's own memory and hang.
  add_link_options(-fsanitize=address,undefined -no-pie)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Where a checkout lies is kept out of what is compiled, so that all checkouts share it. In a path with "$",
  # ccache looks for a variable and may end there.
  if(NOT CMAKE_SOURCE_DIR MATCHES "[$]")
    set(checkout CCACHE_BASEDIR=${CMAKE_SOURCE_DIR})
  endif()
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env ${checkout} CCACHE_NOHASHDIR=true ${CCACHE})
  add_compile_options(-fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=)
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# Editors look for this file in the project's folder; it tells of the build that was prepared last.
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
file(CREATE_LINK ${CMAKE_BINARY_DIR}/compile_commands.json ${CMAKE_SOURCE_DIR}/compile_commands.json SYMBOLIC
     RESULT ignored)
