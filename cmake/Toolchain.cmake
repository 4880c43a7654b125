# Compiler settings that hold for everything we build.
# Designated initializers leave members out on purpose.
add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers)
# When it optimises, GCC 12 suspects plain strings and functions of the standard library.
add_compile_options(-Wno-restrict -Wno-maybe-uninitialized -Wno-stringop-overflow -Wno-stringop-overread
                    -Wno-array-bounds)
if(CMAKE_BUILD_TYPE STREQUAL "Debug")
  add_compile_options(-g1)
  add_compile_definitions(VELMORA_DEBUG_BUILD)
endif()
if(SANITIZE)
  add_compile_options(-O1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize-recover=undefined)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Where a checkout lies is kept out of what is compiled, so that all checkouts share it.
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=true
                                  ${CCACHE})
  add_compile_options(-fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=)
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
