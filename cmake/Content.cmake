# Everything in content/ that people edit becomes what the game reads, in <build>/content.
set(CONTENT_OUT ${CMAKE_BINARY_DIR}/content)

# Whoever builds a program that plays can play it at once.
add_custom_target(all_content ALL)

# <build>/content/<folder> is made by this command, whenever a file changed, came or went.
function(add_content folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS content/${folder}/*)
  set(list ${CMAKE_BINARY_DIR}/${folder}.list)
  set(stamp ${CMAKE_BINARY_DIR}/${folder}.stamp)
  list(JOIN sources "\n" names)
  file(GENERATE OUTPUT ${list} CONTENT "${names}")
  add_custom_command(
    OUTPUT ${stamp}
    ${ARGN}
    COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
    DEPENDS ${sources} ${list}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "content: ${folder}"
    VERBATIM)
  add_custom_target(content_${folder} DEPENDS ${stamp})
  add_dependencies(all_content content_${folder})
endfunction()

# A tool reads content/<folder> and writes <build>/content/<folder>.
function(add_made_content tool)
  file(GLOB parts CONFIGURE_DEPENDS tools/${tool}/*.cpp)
  add_executable(${tool} tools/${tool}.cpp ${parts})
  target_compile_options(${tool} PRIVATE -O2) # the build waits for it, debug or not
  set_target_properties(${tool} PROPERTIES UNITY_BUILD OFF)
  target_link_libraries(${tool} PRIVATE nlohmann_json::nlohmann_json PkgConfig::SVG PkgConfig::ZSTD PkgConfig::VORBIS
                                        Threads::Threads)
  foreach(folder ${ARGN})
    add_content(${folder}
      COMMAND tools/make_content $<TARGET_FILE:${tool}> content/${folder} ${CONTENT_OUT}/${folder}
      DEPENDS ${tool} tools/make_content)
  endforeach()
endfunction()

add_made_content(PackArt art textures)
add_made_content(SynthesiseSounds sounds)
add_made_content(CompileSheets sheets)

# These are read as they are written.
foreach(folder events maps texts names templates scenes materials friends)
  add_content(${folder}
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${CONTENT_OUT}/${folder}
    COMMAND ${CMAKE_COMMAND} -E copy_directory content/${folder} ${CONTENT_OUT}/${folder})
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
if(EXISTS /usr/share/common-licenses/Apache-2.0)
  file(COPY /usr/share/common-licenses/Apache-2.0 DESTINATION ${CONTENT_OUT}/fonts/licences)
else()
  message(WARNING "The text of the Apache licence is missing: whoever gets this game needs it, too.")
endif()
