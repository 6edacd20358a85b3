# Helpers that keep every folder's CMakeLists.txt at a line or two.

find_program(CCACHE ccache)
if(CCACHE)
  # The cache takes precompiled headers only when it is told to. By the compiler's list of headers it knows a file without
  # reading them a second time.
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_DEPEND=1 CCACHE_INODECACHE=1
    CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()

option(KICKVANE_ONE_UNIT "Compile each folder of the game as one unit: quick from nothing, slow after one change" OFF)

# Libraries found by one folder's list are known to the layer that links it.
set(CMAKE_FIND_PACKAGE_TARGETS_GLOBAL ON)
find_package(fmt REQUIRED)

add_library(kickvane_options INTERFACE)
target_link_libraries(kickvane_options INTERFACE fmt::fmt)
target_include_directories(kickvane_options INTERFACE ${CMAKE_SOURCE_DIR})
target_compile_options(kickvane_options INTERFACE -pthread -Wall -Wextra -Wno-missing-field-initializers -ffp-contract=off
  -Werror=switch  # a new value of an enumeration needs its case
  -Wno-deprecated-declarations)  # std::stable_sort of this library version warns about itself
if(KICKVANE_SANITIZE)
  target_compile_options(kickvane_options INTERFACE -fsanitize=address,undefined -fno-sanitize-recover=undefined
    -fno-omit-frame-pointer)
  target_link_options(kickvane_options INTERFACE -fsanitize=address,undefined)
endif()
target_link_options(kickvane_options INTERFACE -fuse-ld=lld)

target_compile_options(kickvane_options INTERFACE "SHELL:-Xclang -fno-pch-timestamp")

# Most of the time that a small file takes to compile goes into its headers. These are read once for all who ask.
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/headers.cpp CONTENT "")
foreach(headers Standard Common)
  add_library(kickvane_${headers} OBJECT ${CMAKE_BINARY_DIR}/headers.cpp)
  target_link_libraries(kickvane_${headers} PRIVATE kickvane_options)
  target_precompile_headers(kickvane_${headers} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/${headers}Headers.h)
endforeach()
function(kickvane_common_headers name)
  target_precompile_headers(${name} REUSE_FROM kickvane_Common)
endfunction()

# kickvane_folder(NAME [libraries...]): all .cpp files of this folder as one object library. New files are found by
# themselves. Every folder adds itself to its layer (engine or game), which programs link as a whole, because components
# register themselves and nothing refers to them by symbol.
function(kickvane_folder name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
  if(NOT sources)
    return()
  endif()
  add_library(${name} OBJECT ${sources})
  target_link_libraries(${name} PUBLIC kickvane_options PRIVATE ${ARGN})
  get_filename_component(layer ${CMAKE_CURRENT_SOURCE_DIR} DIRECTORY)
  get_filename_component(layer ${layer} NAME)
  target_precompile_headers(${name} REUSE_FROM kickvane_Standard)
  set_property(GLOBAL APPEND PROPERTY kickvane_${layer}_folders ${name})
  set_property(GLOBAL APPEND PROPERTY kickvane_${layer}_libraries ${ARGN})
endfunction()

# kickvane_room(FOLDER): the same for a folder on one of the game's floors, as game_FLOOR_NAME.
function(kickvane_room folder)
  file(GLOB sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  if(NOT sources)
    return()
  endif()
  file(RELATIVE_PATH name ${CMAKE_SOURCE_DIR} ${folder})
  string(REPLACE "/" "_" name ${name})
  add_library(${name} OBJECT ${sources})
  target_link_libraries(${name} PUBLIC kickvane_options)
  kickvane_common_headers(${name})
  set_target_properties(${name} PROPERTIES UNITY_BUILD ${KICKVANE_ONE_UNIT} UNITY_BUILD_BATCH_SIZE 0)
  set_property(GLOBAL APPEND PROPERTY kickvane_game_folders ${name})
endfunction()

# kickvane_layer(NAME): an interface library "NAME" with everything that the layer's folders hold.
function(kickvane_layer layer)
  get_property(folders GLOBAL PROPERTY kickvane_${layer}_folders)
  get_property(libraries GLOBAL PROPERTY kickvane_${layer}_libraries)
  add_library(${layer} INTERFACE)
  target_link_libraries(${layer} INTERFACE kickvane_options ${folders} ${libraries})
  foreach(folder ${folders})
    target_sources(${layer} INTERFACE $<TARGET_OBJECTS:${folder}>)
  endforeach()
endfunction()

# Every subfolder that has a CMakeLists.txt.
function(kickvane_subfolders)
  file(GLOB lists CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*/CMakeLists.txt)
  foreach(list ${lists})
    get_filename_component(folder ${list} DIRECTORY)
    add_subdirectory(${folder})
  endforeach()
endfunction()
