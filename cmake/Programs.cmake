# swinfo and the tools.

link_headers(nlohmann json.hpp)

# What stands in for a host's geometric kernel, in swinfo and in the tests.
file(GLOB kernel CONFIGURE_DEPENDS host/kernel/*.cpp)
add_library(kernel STATIC ${kernel})
target_include_directories(kernel PUBLIC ${PROJECT_SOURCE_DIR})

# A small host. It loads the library that lies beside it.
file(GLOB_RECURSE host CONFIGURE_DEPENDS host/*.cpp)
list(REMOVE_ITEM host ${kernel})
add_executable(swinfo ${host})
target_link_libraries(swinfo PRIVATE kernel)
target_include_directories(swinfo SYSTEM PRIVATE ${PROJECT_BINARY_DIR}/include)
unite_folders(swinfo)
target_precompile_headers(swinfo PRIVATE <nlohmann/json.hpp>)
add_dependencies(swinfo swreader)
target_link_libraries(swinfo PRIVATE ${CMAKE_DL_LIBS})
if(MINGW)
  target_link_options(swinfo PRIVATE -municode)
endif()

add_executable(swstreams tools/swstreams.cpp)
target_link_libraries(swstreams PRIVATE swreader_core)
