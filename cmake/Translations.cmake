# Joins the rooms' Chinese texts ("<room>/<room>_zh.ts") into one file in the designer's resources.
# "ninja translate" brings them up to date with the sources; an editor or Qt Linguist fills them in. Those of
# widgets/ are kept by hand, because a widget type's texts are data.

get_target_property(lrelease Qt5::lrelease IMPORTED_LOCATION)
get_target_property(lupdate Qt5::lupdate IMPORTED_LOCATION)
get_target_property(lconvert Qt5::lconvert IMPORTED_LOCATION)
file(GLOB texts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/*/*_zh.ts)
# With -I it reads headers too: some tell there in which context a class has its texts.
set(read_texts ${lupdate} -silent -I ${CMAKE_SOURCE_DIR} -locations none)
set(rooms)
set(update)
foreach(text ${texts})
    get_filename_component(room ${text} DIRECTORY)
    if(NOT room MATCHES "/widgets$")
        list(APPEND rooms ${room})
        list(APPEND update COMMAND ${read_texts} -no-obsolete ${room} -ts ${text})
    endif()
endforeach()
add_custom_target(translate ${update} VERBATIM)
# Names the texts that have no Chinese, but for those of widgets/.
add_test(NAME translations COMMAND sh -c
    "${lconvert} \"$0\"/*/*_zh.ts -o all.ts && \"$@\" -ts all.ts && ! grep -B1 type=.unfinished all.ts"
    ${CMAKE_SOURCE_DIR} ${read_texts} ${rooms})

set(resource ${CMAKE_BINARY_DIR}/translations.qrc)
file(WRITE ${resource}
    "<RCC><qresource prefix=\"/translations\"><file>Translate_CN.qm</file></qresource></RCC>\n")
add_custom_command(OUTPUT qrc_translations.cpp
    COMMAND ${lrelease} -silent ${texts} -qm Translate_CN.qm
    COMMAND Qt5::rcc -name translations ${resource} -o qrc_translations.cpp
    DEPENDS ${texts}
    WORKING_DIRECTORY ${CMAKE_BINARY_DIR} VERBATIM)
target_sources(designer PRIVATE ${CMAKE_BINARY_DIR}/qrc_translations.cpp)
