# Joins the rooms' Chinese texts ("<room>/<room>_zh.ts") into one file in the designer's resources.
# "ninja translate" brings them up to date with the sources; an editor or Qt Linguist fills them in. Those of
# widgets/ are kept by hand, because a widget type's texts are data.

get_target_property(lrelease Qt5::lrelease IMPORTED_LOCATION)
get_target_property(lupdate Qt5::lupdate IMPORTED_LOCATION)
file(GLOB texts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/*/*_zh.ts)
set(update)
foreach(text ${texts})
    get_filename_component(room ${text} DIRECTORY)
    if(NOT room MATCHES "/widgets$")
        list(APPEND update COMMAND ${lupdate} -silent -locations none -no-obsolete ${room} -ts ${text})
    endif()
endforeach()
add_custom_target(translate ${update})

set(resource ${CMAKE_BINARY_DIR}/translations.qrc)
file(WRITE ${resource}
    "<RCC><qresource prefix=\"/translations\"><file>Translate_CN.qm</file></qresource></RCC>\n")
add_custom_command(OUTPUT qrc_translations.cpp
    COMMAND ${lrelease} -silent ${texts} -qm Translate_CN.qm
    COMMAND Qt5::rcc -name translations ${resource} -o qrc_translations.cpp
    DEPENDS ${texts}
    WORKING_DIRECTORY ${CMAKE_BINARY_DIR})
target_sources(designer PRIVATE ${CMAKE_BINARY_DIR}/qrc_translations.cpp)
