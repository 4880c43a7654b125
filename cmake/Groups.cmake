# Sources are compiled in groups of neighbours, since most of the work lies in the headers that they share. What
# a source keeps to itself needs a name that is its own in its folder. A file that forgot an include may compile in its
# group: build once with -DCMAKE_UNITY_BUILD=OFF to see.
option(CMAKE_UNITY_BUILD "Compile sources in groups" ON)
if(CMAKE_UNITY_BUILD)
  # GCC takes what stands in no main file for a header, and warns of its unnamed namespaces.
  add_compile_options(-Wno-subobject-linkage)
endif()
# In bytes of source: sanitizers make the same lines take longer, and whoever changes one waits for its group.
if(SANITIZE)
  set(GROUP_SIZE 12000)
else()
  set(GROUP_SIZE 50000)
endif()

function(group_by_folder target)
  get_target_property(sources ${target} SOURCES)
  list(SORT sources)
  set(group 0)
  foreach(source ${sources})
    cmake_path(GET source PARENT_PATH folder)
    file(SIZE ${source} size)
    if(NOT folder STREQUAL last_folder OR filled GREATER_EQUAL GROUP_SIZE)
      math(EXPR group "${group} + 1")
      set(filled 0)
      set(last_folder ${folder})
    endif()
    math(EXPR filled "${filled} + ${size}")
    set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${group})
  endforeach()
  set_target_properties(${target} PROPERTIES UNITY_BUILD_MODE GROUP)
endfunction()
