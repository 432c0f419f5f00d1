# One folder is one room and one library; a program is a room with a main.cpp.
# Sources are found by folder, so that adding a file touches no build file.

# room(common USES Qt5::Gui): the library of a folder. Slashes in the folder become "_" in the target's name.
function(room folder)
    cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
    string(REPLACE "/" "_" target ${folder})
    file(GLOB sources CONFIGURE_DEPENDS
        ${CMAKE_SOURCE_DIR}/${folder}/*.cpp ${CMAKE_SOURCE_DIR}/${folder}/*.h
        ${CMAKE_SOURCE_DIR}/${folder}/*.ui)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    file(GLOB resources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.qrc)
    qt5_add_resources(sources ${resources}) # AUTORCC fails in a folder like "vaskor (1)"
    add_library(${target} STATIC ${sources})
    target_include_directories(${target} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${target} PUBLIC ${ARG_USES})
endfunction()

# program(Vaskor designer): the program whose main.cpp lies in the folder. "programs" builds all of them.
add_custom_target(programs)
function(program name folder)
    string(REPLACE "/" "_" target ${folder})
    add_executable(${name} ${CMAKE_SOURCE_DIR}/${folder}/main.cpp)
    target_link_libraries(${name} PRIVATE ${target})
    set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
    add_dependencies(programs ${name})
    install(TARGETS ${name})
endfunction()

# room_tests(common): every tests/common/test_*.cpp is one test program; the other files there are shared by them,
# and by those of other rooms that name "common_testhelpers".
function(room_tests folder)
    string(REPLACE "/" "_" target ${folder})
    file(GLOB tests CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/test_*.cpp)
    file(GLOB helpers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp ${CMAKE_SOURCE_DIR}/tests/${folder}/*.h)
    list(FILTER helpers EXCLUDE REGEX "/test_[^/]*\\.cpp$")
    set(uses ${target} ${ARGN} Qt5::Test)
    if(helpers MATCHES "\\.cpp")
        add_library(${target}_testhelpers STATIC ${helpers})
        target_link_libraries(${target}_testhelpers PUBLIC ${uses})
        set(uses ${target}_testhelpers)
    endif()
    foreach(source ${tests})
        get_filename_component(name ${source} NAME_WE)
        string(REPLACE "test_" "${target}_" name ${name})
        add_executable(${name} ${source})
        target_link_libraries(${name} PRIVATE ${uses})
        target_compile_definitions(${name} PRIVATE SOURCE_DIR="${CMAKE_SOURCE_DIR}")
        set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tests)
        add_test(NAME ${name} COMMAND ${name})
        # A system with other digits, in which no file and no picture may be written.
        set_tests_properties(${name} PROPERTIES TIMEOUT 300
            ENVIRONMENT "QT_QPA_PLATFORM=offscreen;LC_ALL=;LC_CTYPE=C.UTF-8;LC_NUMERIC=fa_IR.UTF-8")
    endforeach()
endfunction()
