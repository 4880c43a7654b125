# The libraries, each using only those above it in this file, then the programs on top.
find_package(PkgConfig REQUIRED)
find_package(nlohmann_json REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(CURL REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
find_package(Threads REQUIRED)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2 SDL2_image SDL2_mixer)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET glesv2 freetype2)
pkg_check_modules(ZSTD REQUIRED IMPORTED_TARGET libzstd)
pkg_check_modules(PUGIXML REQUIRED IMPORTED_TARGET pugixml)
pkg_check_modules(SVG REQUIRED IMPORTED_TARGET librsvg-2.0 cairo)
pkg_check_modules(VORBIS REQUIRED IMPORTED_TARGET vorbisenc vorbis ogg)

function(add_storey name)
  cmake_parse_arguments(STOREY "" "" "FOLDERS;USES" ${ARGN})
  set(sources "")
  foreach(folder ${STOREY_FOLDERS})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS src/${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  if(NOT sources)
    return()
  endif()
  add_library(${name} STATIC ${sources})
  target_include_directories(${name} PUBLIC src)
  target_link_libraries(${name} PUBLIC ${STOREY_USES})
endfunction()

add_storey(engine FOLDERS engine
  USES nlohmann_json::nlohmann_json PkgConfig::SDL PkgConfig::GLES PkgConfig::ZSTD Threads::Threads)
add_storey(framework FOLDERS framework
  USES engine OpenSSL::Crypto CURL::libcurl)
add_storey(game
  FOLDERS foundation game board objects levels creatures save ui economy events backend social fx text
          analytics devtools
  USES $<TARGET_NAME_IF_EXISTS:framework> engine PkgConfig::PUGIXML)

if(TARGET game)
  file(GLOB app_sources CONFIGURE_DEPENDS src/app/*.cpp)
  if(app_sources)
    add_executable(velmora ${app_sources})
    target_link_libraries(velmora PRIVATE game)
    if(CMAKE_BUILD_TYPE STREQUAL "Debug")
      set_target_properties(velmora PROPERTIES ENABLE_EXPORTS ON) # names the calls that led to an error
    endif()
    set_property(GLOBAL APPEND PROPERTY PROGRAMS_WITH_CONTENT velmora)
  endif()
endif()

enable_testing()
include(GoogleTest)

# A build to play has no tests, and its benchmarks only when asked for.
function(add_test_program name storey)
  if(CMAKE_BUILD_TYPE STREQUAL "Release")
    return()
  endif()
  set(sources "")
  foreach(folder ${ARGN})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS tests/${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  if(NOT TARGET ${storey} OR NOT sources)
    return()
  endif()
  add_executable(${name} ${sources})
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PRIVATE ${storey} GTest::gtest GTest::gmock GTest::gtest_main)
  add_test(NAME ${name} COMMAND ${name} WORKING_DIRECTORY ${CMAKE_BINARY_DIR})
  set_property(GLOBAL APPEND PROPERTY PROGRAMS_WITH_CONTENT ${name})
endfunction()

add_test_program(engine_tests engine engine)
add_test_program(framework_tests framework framework)
# A program for each folder of the game: who changes one folder builds and runs its tests alone.
foreach(folder foundation game board objects levels creatures save ui economy events backend social fx text
               analytics devtools content)
  add_test_program(${folder}_tests game ${folder})
endforeach()

# Each script plays the whole game without a window.
file(GLOB scripts CONFIGURE_DEPENDS tests/scripts/*.txt)
foreach(script ${scripts})
  cmake_path(GET script STEM script_name)
  if(TARGET velmora)
    add_test(NAME script.${script_name}
      COMMAND ${CMAKE_SOURCE_DIR}/tests/scripts/run $<TARGET_FILE:velmora> ${script})
    set_tests_properties(script.${script_name} PROPERTIES TIMEOUT 300)
  endif()
endforeach()

file(GLOB bench_sources CONFIGURE_DEPENDS bench/*.cpp)
if(bench_sources AND TARGET game)
  add_executable(benchmarks ${bench_sources})
  if(CMAKE_BUILD_TYPE STREQUAL "Release")
    set_target_properties(benchmarks PROPERTIES EXCLUDE_FROM_ALL ON)
  endif()
  target_link_libraries(benchmarks PRIVATE game benchmark::benchmark_main)
  set_property(GLOBAL APPEND PROPERTY PROGRAMS_WITH_CONTENT benchmarks)
endif()
