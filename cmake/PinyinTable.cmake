# The Chinese keyboard's dictionary comes from the character readings of the Unicode database.
set(readings /usr/share/unicode/Unihan_Readings.txt.bz2)
set(table ${CMAKE_BINARY_DIR}/pinyintable.cpp)
add_executable(makepinyintable ${CMAKE_CURRENT_LIST_DIR}/makepinyintable.cpp)
target_link_libraries(makepinyintable PRIVATE common)
add_custom_command(OUTPUT ${table} DEPENDS makepinyintable ${readings} VERBATIM
    COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0
        sh -c "bzcat \"$1\" | \"$2\" > \"$3\"" sh ${readings} $<TARGET_FILE:makepinyintable> ${table})
target_sources(format PRIVATE ${table})
