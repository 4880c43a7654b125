# An accessor for each "Script/..." term that content/texts/en.json holds, so that a term which the code
# names but nobody wrote doesn't compile. A character that C++ names can't hold becomes "_".
set(term_file ${CMAKE_SOURCE_DIR}/content/texts/en.json)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${term_file})

file(STRINGS ${term_file} term_lines REGEX "^ *\"Script/")
set(SCRIPT_TERMS "")
foreach(line IN LISTS term_lines)
  string(REGEX REPLACE "^ *\"Script/([^\"]+)\".*" "\\1" term "${line}")
  string(REGEX REPLACE "[^A-Za-z0-9_]" "_" name "${term}")
  string(APPEND SCRIPT_TERMS "inline std::string ${name}() { return Get(\"Script/${term}\"); }\n")
endforeach()

configure_file(${CMAKE_SOURCE_DIR}/cmake/ScriptTerms.h.in ${CMAKE_BINARY_DIR}/generated/text/ScriptTerms.h @ONLY)
target_include_directories(game PUBLIC ${CMAKE_BINARY_DIR}/generated)
