# The tests, the fuzzers and the benchmarks.

enable_testing()
set(SWREADER_GOOGLETEST /usr/src/googletest CACHE PATH "The sources of GoogleTest")
add_subdirectory(${SWREADER_GOOGLETEST} googletest EXCLUDE_FROM_ALL)
target_compile_options(gtest PRIVATE -w)  # not ours to mend

file(GLOB_RECURSE kit CONFIGURE_DEPENDS tests/kit/*.cpp)
add_library(kit STATIC ${kit})
target_include_directories(kit PUBLIC tests)
target_link_libraries(kit PUBLIC swreader_core kernel GTest::gmock)
# From an archive, the linker would leave out the families of records, which nobody names.
target_sources(kit INTERFACE $<TARGET_OBJECTS:swreader_core>)
unite_folders(kit)
target_precompile_headers(kit PRIVATE ${standard_headers} <gmock/gmock.h>)
set_source_files_properties(tests/kit/real/RealDocuments.cpp PROPERTIES COMPILE_DEFINITIONS
  SWREADER_DOCUMENTS="${PROJECT_SOURCE_DIR}/../shared/documents")
set_source_files_properties(tests/kit/ask/AskEverything.cpp PROPERTIES SKIP_PRECOMPILE_HEADERS ON
  COMPILE_OPTIONS $<$<NOT:$<BOOL:${MSVC}>>:-O0>)

file(GLOB_RECURSE tests CONFIGURE_DEPENDS tests/*.cpp)
list(REMOVE_ITEM tests ${kit})
add_executable(swtests ${tests})
target_link_libraries(swtests PRIVATE kit GTest::gmock_main)
# The checks themselves need no speed: this halves what they cost to compile.
target_compile_options(swtests PRIVATE $<$<NOT:$<BOOL:${MSVC}>>:-O0>)
file(GLOB fuzzing tests/fuzz/*.cpp)
set_source_files_properties(${fuzzing} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
unite_folders(swtests)
target_precompile_headers(swtests PRIVATE ${standard_headers} <gmock/gmock.h>)
# No more stack than the usual Windows compiler gives the threads of a host.
target_link_options(swtests PRIVATE $<$<BOOL:${MINGW}>:LINKER:--stack=0x100000>)
include(GoogleTest)
function(discover filter cost)
  gtest_discover_tests(swtests
    TEST_FILTER ${filter}
    EXTRA_ARGS --gtest_brief=1
    DISCOVERY_MODE PRE_TEST
    DISCOVERY_TIMEOUT 120  # the first start of Wine prepares it
    PROPERTIES TIMEOUT 600 COST ${cost})
endfunction()
# The long ones begin, so that none is left to run alone at the end.
discover(RealDocuments* 3)
discover(Real*:Fuzz*-RealDocuments* 2)
discover(*-Real*:Fuzz* 1)
add_test(NAME swinfo
  COMMAND ${PROJECT_SOURCE_DIR}/tests/host/swinfo ${PROJECT_BINARY_DIR} "${CMAKE_CROSSCOMPILING_EMULATOR}")
add_test(NAME swstreams
  COMMAND ${PROJECT_SOURCE_DIR}/tests/tools/swstreams ${PROJECT_BINARY_DIR} "${CMAKE_CROSSCOMPILING_EMULATOR}")
set_tests_properties(swstreams PROPERTIES SKIP_RETURN_CODE 77)
# A long comment behind an operation makes the formatter hang it on the next one.
add_test(NAME manual COMMAND sh -c "! grep -n '^  virtual.*($' api/*.h" WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
add_test(NAME exports COMMAND tests/library/exports $<TARGET_FILE:swreader>
  WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})

# A small part for those who have no document at hand.
add_executable(swsample tools/swsample.cpp)
target_link_libraries(swsample PRIVATE kit)
add_custom_command(OUTPUT block.sldprt COMMAND swsample block.sldprt DEPENDS swsample)
add_custom_target(sample ALL DEPENDS block.sldprt swinfo)

if(SWREADER_SANITIZER)
  set(example_flags -fsanitize=${SWREADER_SANITIZER})
endif()
add_test(NAME package
  COMMAND ${PROJECT_SOURCE_DIR}/tests/library/package ${PROJECT_BINARY_DIR} "${CMAKE_CROSSCOMPILING_EMULATOR}"
    -DCMAKE_TOOLCHAIN_FILE=${CMAKE_TOOLCHAIN_FILE} -DCMAKE_CXX_COMPILER=${CMAKE_CXX_COMPILER}
    -DCMAKE_CXX_FLAGS=${example_flags})

if(SWREADER_FUZZ)
  target_compile_options(swreader_core PRIVATE -fsanitize=fuzzer-no-link)
  target_compile_options(kernel PRIVATE -fsanitize=fuzzer-no-link)
  file(GLOB targets CONFIGURE_DEPENDS tests/fuzz/*.cpp)
  add_executable(swfuzz tools/swfuzz.cpp ${targets})
  target_link_libraries(swfuzz PRIVATE kit)
  target_link_options(swfuzz PRIVATE -fsanitize=fuzzer)
  target_compile_options(swfuzz PRIVATE -O0)
  target_precompile_headers(swfuzz PRIVATE ${standard_headers} <gmock/gmock.h>)
endif()

find_package(benchmark QUIET)
if(benchmark_FOUND)
  file(GLOB benchmarks CONFIGURE_DEPENDS bench/*.cpp)
  add_executable(swbench EXCLUDE_FROM_ALL ${benchmarks})
  target_link_libraries(swbench PRIVATE kit benchmark::benchmark_main)
  target_compile_definitions(swbench PRIVATE SWREADER_SWINFO="$<TARGET_FILE:swinfo>")
  add_dependencies(swbench swinfo)
endif()
