# The floors of the house: a static library each, and a precompiled header to stand on.

# A precompiled header fits only what is optimised as it is, so the two are chosen together.
function(optimise_for target header)
  if(QUICK AND NOT header STREQUAL "optimised")
    target_compile_options(${target} PRIVATE -O0)
  endif()
endfunction()

# The file is named in angle brackets, since a full path would keep checkouts from sharing a cache.
function(add_precompiled header file)
  add_library(precompiled_${header} OBJECT EXCLUDE_FROM_ALL ${CMAKE_SOURCE_DIR}/cmake/Precompiled.cpp)
  target_include_directories(precompiled_${header} PRIVATE ${CMAKE_SOURCE_DIR}/src)
  target_precompile_headers(precompiled_${header} PRIVATE <${file}>)
  target_link_libraries(precompiled_${header} PRIVATE protobuf::libprotobuf)
  optimise_for(precompiled_${header} ${header})
endfunction()

include_directories(${CMAKE_SOURCE_DIR}/cmake)
add_precompiled(optimised Precompiled.h)
add_precompiled(plain Precompiled.h)
add_precompiled(toolkit PrecompiledToolkit.h)
add_precompiled(tests PrecompiledTests.h)
add_precompiled(screen_tests PrecompiledScreenTests.h)
find_package(GTest REQUIRED)
target_link_libraries(precompiled_tests PRIVATE GTest::gtest GTest::gmock)
target_link_libraries(precompiled_screen_tests PRIVATE GTest::gtest GTest::gmock)

# Replaces the files in the list of that name by files that include them, folder by folder and a
# dozen at most, so that the templates which they share are compiled once.
function(put_together target list)
  set(groups)
  foreach(source ${${list}})
    file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
    get_filename_component(folder ${path} DIRECTORY)
    string(MAKE_C_IDENTIFIER ${folder} folder)
    list(LENGTH in_${folder} count)
    list(APPEND in_${folder} ${path})
    math(EXPR part "${count} / 12")
    list(APPEND groups ${folder}_${part})
    string(APPEND text_${folder}_${part} "#include \"${path}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES groups)
  set(files)
  foreach(group ${groups})
    set(file ${CMAKE_BINARY_DIR}/together/${target}/${group}.cpp)
    file(CONFIGURE OUTPUT ${file} CONTENT "${text_${group}}" @ONLY)
    list(APPEND files ${file})
  endforeach()
  set(${list} ${files} PARENT_SCOPE)
endfunction()

function(use_house_rules target header)
  target_compile_options(${target} PRIVATE -Wall -Wextra -Wno-unused-parameter)
  if(STRICT)
    target_compile_options(${target} PRIVATE -Werror)
  endif()
  target_include_directories(${target} PRIVATE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})
  target_link_libraries(${target} PRIVATE protobuf::libprotobuf)
  target_precompile_headers(${target} REUSE_FROM precompiled_${header})
  optimise_for(${target} ${header})
endfunction()

# A floor without sources yet is an empty library, so that those above it need not care.
function(add_floor_library name sources)
  cmake_parse_arguments(FLOOR "" "HEADER" "UPON;LIBRARIES" ${ARGN})
  if(NOT FLOOR_HEADER)
    set(FLOOR_HEADER toolkit)
  endif()
  if(sources)
    put_together(${name} sources)
    add_library(${name} STATIC ${sources})
    use_house_rules(${name} ${FLOOR_HEADER})
    target_link_libraries(${name} PUBLIC ${FLOOR_UPON} ${FLOOR_LIBRARIES})
  else()
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${FLOOR_UPON} ${FLOOR_LIBRARIES})
  endif()
endfunction()

function(add_floor name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${name}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/model/")
  add_floor_library(${name} "${sources}" ${ARGN})
endfunction()

# All model/ folders together are one floor.
function(add_model_floor name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/*.cpp)
  list(FILTER sources INCLUDE REGEX "/model/")
  add_floor_library(${name} "${sources}" ${ARGN})
endfunction()

# One feature a .proto file; the generated headers are included as "net/messages/NAME.pb.h".
function(add_messages name)
  file(GLOB protos CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/net/messages/*.proto)
  if(NOT protos)
    add_library(${name} INTERFACE)
    return()
  endif()
  set(out ${CMAKE_BINARY_DIR}/generated)
  file(MAKE_DIRECTORY ${out})
  # Headers name messages without including the large generated ones.
  set(declarations "#pragma once\n")
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${protos})
  set(generated)
  foreach(proto ${protos})
    file(STRINGS ${proto} lines REGEX "^(package|message) ")
    string(REGEX REPLACE "^package ([A-Za-z0-9_]+)[^a-z]*" "namespace \\1 {\n" lines "${lines}")
    string(REGEX REPLACE "message ([A-Za-z0-9_]+) {;?" "class \\1;\n" lines "${lines}")
    string(APPEND declarations "${lines}}\n")
    get_filename_component(base ${proto} NAME_WE)
    set(made ${out}/net/messages/${base}.pb.cc ${out}/net/messages/${base}.pb.h)
    add_custom_command(OUTPUT ${made}
      COMMAND protobuf::protoc --cpp_out=${out} -I ${CMAKE_SOURCE_DIR}/src ${proto}
      DEPENDS ${protos} VERBATIM)
    list(APPEND generated ${made})
  endforeach()
  file(CONFIGURE OUTPUT ${out}/net/messages/Classes.h CONTENT "${declarations}" @ONLY)
  write_message_ids(${CMAKE_SOURCE_DIR}/assets/Protocol.xml ProtocolBuf::ProtocolDef GameServer
                    ${out}/net/messages/ProtocolDef.h)
  write_message_ids(${CMAKE_SOURCE_DIR}/assets/StateWarProtocol.xml PBCountry::StateWarProtocolDef
                    StateWarServer ${out}/net/messages/StateWarProtocolDef.h)
  add_library(${name} STATIC ${generated})
  target_include_directories(${name} SYSTEM PUBLIC ${out})
  target_link_libraries(${name} PUBLIC protobuf::libprotobuf)
  target_compile_options(${name} PRIVATE -w)
  target_precompile_headers(${name} REUSE_FROM precompiled_plain)
  optimise_for(${name} plain)
endfunction()

# The tables that follow a formula. They are written to tables/ beside the programs, and packed with
# all others into bundles/.
function(add_made_tables name)
  set(world ${CMAKE_SOURCE_DIR}/world)
  file(GLOB sources CONFIGURE_DEPENDS ${world}/make/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  add_floor_library(makers "${sources}" HEADER plain UPON app)
  add_executable(make-tables ${world}/make/main.cpp)
  target_link_libraries(make-tables PRIVATE makers)
  use_house_rules(make-tables plain)
  file(GLOB_RECURSE lists CONFIGURE_DEPENDS
       ${world}/make/lists/* ${world}/skills/* ${world}/tables/*)
  list(FILTER lists EXCLUDE REGEX "/\\.[^/]*$")  # an editor's locks come and go
  add_custom_command(OUTPUT tables.made
    COMMAND make-tables ${world} ${CMAKE_BINARY_DIR}
    COMMAND ${CMAKE_COMMAND} -E touch tables.made
    DEPENDS make-tables ${lists} COMMENT "Making the world's tables" VERBATIM)
  add_custom_target(${name} DEPENDS tables.made)
endfunction()

# The local world: a library, so that the client can start it inside, and a program of its own.
function(add_world name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/world/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$|/world/make/")
  add_floor_library(${name} "${sources}" ${ARGN} LIBRARIES PkgConfig::MICROHTTPD)
  if(sources)
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
  endif()
  if(EXISTS ${CMAKE_SOURCE_DIR}/world/main.cpp)
    add_executable(local-world ${CMAKE_SOURCE_DIR}/world/main.cpp)
    target_link_libraries(local-world PRIVATE ${name})
    use_house_rules(local-world plain)
    add_dependencies(local-world made_tables)
  endif()
endfunction()

# The library that is tested has the floor's name unless another one is given.
function(add_floor_tests name)
  set(tested ${name})
  if(ARGN)
    set(tested ${ARGN})
  endif()
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${name}/*.cpp)
  if(NOT sources)
    return()
  endif()
  include(GoogleTest)
  add_executable(${name}_tests ${sources} ${CMAKE_SOURCE_DIR}/tests/support/TestMain.cpp)
  target_link_libraries(${name}_tests PRIVATE ${tested} GTest::gtest GTest::gmock PkgConfig::MICROHTTPD)
  target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
  if(name MATCHES "^(engine|app|net|model|world)$")
    use_house_rules(${name}_tests tests)
  else()
    use_house_rules(${name}_tests screen_tests)
  endif()
  if(NOT name STREQUAL "engine")
    add_dependencies(${name}_tests made_tables)
  endif()
  # Single tests can be picked by their name. Listing them at build time fails on a busy machine, so
  # they are listed when they run.
  gtest_discover_tests(${name}_tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 300
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} PROPERTIES TIMEOUT 600 LABELS ${name})
  # All of them are faster in a few processes that load the tables once each. They print the name of
  # each test, so that one that ends its process is known too.
  set(shards 8)
  foreach(shard RANGE 1 ${shards})
    math(EXPR index "${shard} - 1")
    add_test(NAME ${name}/${shard} COMMAND ${name}_tests WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${name}/${shard} PROPERTIES TIMEOUT 1200 LABELS ${name}-all
                         ENVIRONMENT "GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${index}")
  endforeach()
endfunction()

function(add_benchmarks)
  find_package(benchmark QUIET)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/bench/*.cpp)
  if(NOT benchmark_FOUND OR NOT sources OR CMAKE_BUILD_TYPE STREQUAL "Debug")
    return()
  endif()
  # It runs first, since it measures a client that has shown nothing yet.
  list(PREPEND sources ${CMAKE_SOURCE_DIR}/bench/BattleBench.cpp)
  list(REMOVE_DUPLICATES sources)
  add_executable(benchmarks EXCLUDE_FROM_ALL ${sources})
  target_link_libraries(benchmarks PRIVATE client_floor benchmark::benchmark PkgConfig::MICROHTTPD)
  target_include_directories(benchmarks PRIVATE ${CMAKE_SOURCE_DIR}/tests)
  use_house_rules(benchmarks toolkit)
  add_dependencies(benchmarks client)  # whose start is measured
endfunction()

# Each play runs in a client of its own.
function(add_plays)
  file(GLOB_RECURSE plays CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/tests/plays
       ${CMAKE_SOURCE_DIR}/tests/plays/*.play)
  list(TRANSFORM plays REPLACE "(-[0-9]+)?\\.play$" "")
  list(REMOVE_DUPLICATES plays)
  foreach(play ${plays})
    add_test(NAME plays/${play} COMMAND ${CMAKE_SOURCE_DIR}/tests/plays/run $<TARGET_FILE:client>
             ${CMAKE_SOURCE_DIR}/tests/plays/${play})
    # Locals that are used after their function has ended are looked for by ./play, the unit tests and
    # the stress runs. Leaving that out here takes an eighth off the plays.
    set_tests_properties(plays/${play} PROPERTIES TIMEOUT 600 LABELS "plays;plays-all"
                         ENVIRONMENT ASAN_OPTIONS=detect_stack_use_after_return=0)
  endforeach()
  # Where the system names no home, the start says which option helps.
  add_test(NAME plays/no-home COMMAND ${CMAKE_COMMAND} -E env --unset=HOME --unset=XDG_DATA_HOME
           --unset=DISPLAY --unset=WAYLAND_DISPLAY $<TARGET_FILE:client>)
  set_tests_properties(plays/no-home PROPERTIES TIMEOUT 60 LABELS "plays;plays-all"
                       PASS_REGULAR_EXPRESSION "HOME.*--data")
endfunction()
