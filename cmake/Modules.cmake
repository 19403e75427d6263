# A module is one folder of sources. It lists its files by pattern and joins the library that its parent folder forms.
#
#   add_modules(game app net models)   the folders game/app, game/net, game/models become the library `game`
#
# The engine, the game with its host, and the tests have a precompiled header each.

function(add_modules library)
  add_library(${library} STATIC)
  foreach(module IN LISTS ARGN)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${module}/*.cpp ${CMAKE_CURRENT_SOURCE_DIR}/${module}/*.h)
    target_sources(${library} PRIVATE ${sources})
  endforeach()
  set_target_properties(${library} PROPERTIES LINKER_LANGUAGE CXX)
  target_link_libraries(${library} PUBLIC PkgConfig::LIBRARIES)
  if(EXISTS ${CMAKE_CURRENT_SOURCE_DIR}/Precompiled.h)
    target_precompile_headers(${library} PRIVATE Precompiled.h)
  else()
    target_precompile_headers(${library} REUSE_FROM game)
  endif()
endfunction()
