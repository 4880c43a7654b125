# Everything in content/ that people edit becomes what the game reads, in <build>/content.
set(CONTENT_OUT ${CMAKE_BINARY_DIR}/content)

# Whoever builds a program that plays can play it at once.
function(add_to_programs folder)
  get_property(programs GLOBAL PROPERTY PROGRAMS_WITH_CONTENT)
  foreach(program ${programs})
    add_dependencies(${program} content_${folder})
  endforeach()
endfunction()

# One tool, one kind of source: it reads content/<folder> and writes <build>/content/<folder>.
function(add_content folder tool)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS content/${folder}/*)
  if(NOT sources OR NOT EXISTS ${CMAKE_SOURCE_DIR}/tools/${tool}.cpp)
    return()
  endif()
  if(NOT TARGET ${tool})
    file(GLOB parts CONFIGURE_DEPENDS tools/${tool}/*.cpp)
    add_executable(${tool} tools/${tool}.cpp ${parts})
    target_compile_options(${tool} PRIVATE -O2) # the build waits for it, debug or not
    set_target_properties(${tool} PROPERTIES UNITY_BUILD OFF)
    target_include_directories(${tool} PRIVATE src)
    target_link_libraries(${tool} PRIVATE nlohmann_json::nlohmann_json PkgConfig::SVG PkgConfig::ZSTD PkgConfig::VORBIS
                                          Threads::Threads)
  endif()
  set(stamp ${CMAKE_BINARY_DIR}/${folder}.stamp)
  add_custom_command(
    OUTPUT ${stamp}
    COMMAND tools/make_content $<TARGET_FILE:${tool}> content/${folder} ${CONTENT_OUT}/${folder}
    COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
    DEPENDS ${tool} ${sources} tools/make_content
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "content: ${folder}")
  add_custom_target(content_${folder} ALL DEPENDS ${stamp})
  add_to_programs(${folder})
endfunction()

add_content(art PackArt)
add_content(textures PackArt)
add_content(sounds SynthesiseSounds)
add_content(sheets CompileSheets)

# These are read as they are written.
foreach(folder events maps texts names templates scenes particles materials friends)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS content/${folder}/*)
  if(sources)
    set(stamp ${CMAKE_BINARY_DIR}/${folder}.stamp)
    add_custom_command(
      OUTPUT ${stamp}
      COMMAND ${CMAKE_COMMAND} -E rm -rf ${CONTENT_OUT}/${folder}
      COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_SOURCE_DIR}/content/${folder} ${CONTENT_OUT}/${folder}
      COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
      DEPENDS ${sources}
      COMMENT "content: ${folder}")
    add_custom_target(content_${folder} ALL DEPENDS ${stamp})
    add_to_programs(${folder})
  endif()
endforeach()

# Fonts come from Debian's font packages; fonts.json says which, and in which order letters are looked up.
file(READ content/fonts/fonts.json fonts_json)
string(REGEX MATCHALL "[A-Za-z0-9_-]+\\.(ttf|otf|ttc)" font_files "${fonts_json}")
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS content/fonts/fonts.json content/fonts/styles.json)
file(COPY content/fonts/fonts.json content/fonts/styles.json DESTINATION ${CONTENT_OUT}/fonts)
foreach(font_file ${font_files})
  file(GLOB_RECURSE found /usr/share/fonts*/${font_file})
  if(NOT found)
    message(FATAL_ERROR "The font ${font_file} is missing. Debian's font packages have it: see README.md.")
  endif()
  list(GET found 0 found)
  file(REAL_PATH ${found} found)
  file(COPY ${found} DESTINATION ${CONTENT_OUT}/fonts)
endforeach()

# Their licences ask to come along.
file(STRINGS tools/packages.txt font_packages REGEX "^fonts-")
foreach(package ${font_packages})
  set(licence /usr/share/doc/${package}/copyright)
  if(EXISTS ${licence})
    configure_file(${licence} ${CONTENT_OUT}/fonts/licences/${package}.txt COPYONLY)
  else()
    message(WARNING "The licence of ${package} is missing: whoever gets this game needs it, too.")
  endif()
endforeach()
file(COPY /usr/share/common-licenses/Apache-2.0 DESTINATION ${CONTENT_OUT}/fonts/licences)
