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

# One test program for each top folder, run in slices side by side.
function(add_test_program name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${name}/*.cpp)
  list(REMOVE_ITEM sources ${played})  # they have a library of their own
  if(NOT sources)
    return()
  endif()
  add_executable(${name}_tests ${sources})
  target_link_libraries(${name}_tests PRIVATE test_main ${ARGN})
  target_precompile_headers(${name}_tests REUSE_FROM test_main)
  add_dependencies(${name}_tests packed_assets)
  set(slices 8)
  math(EXPR last "${slices} - 1")
  foreach(slice RANGE ${last})
    add_test(NAME ${name}.${slice} COMMAND ${name}_tests --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_BINARY_DIR})
    set_tests_properties(${name}.${slice} PROPERTIES
      ENVIRONMENT "GTEST_TOTAL_SHARDS=${slices};GTEST_SHARD_INDEX=${slice};SDL_VIDEODRIVER=offscreen;SDL_AUDIODRIVER=dummy"
      TIMEOUT 2400)
  endforeach()
endfunction()
