# Compiler settings that hold for everything we build.
# Designated initializers leave members out on purpose.
add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers)
# When it optimises, GCC 12 suspects plain strings and functions of the standard library.
set(WRONG_WHEN_OPTIMISING -Wno-restrict -Wno-maybe-uninitialized -Wno-stringop-overflow -Wno-stringop-overread
                          -Wno-array-bounds)
if(CMAKE_BUILD_TYPE STREQUAL "Debug")
  add_compile_options(-g1)
  add_compile_definitions(VELMORA_DEBUG_BUILD)
else()
  add_compile_options(${WRONG_WHEN_OPTIMISING})
endif()
if(SANITIZE)
  add_compile_options(${WRONG_WHEN_OPTIMISING})
  add_compile_options(-O1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize-recover=undefined)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Without these it keeps nothing that was compiled with precompiled headers.
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
