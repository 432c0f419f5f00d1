# Joins the rooms' Chinese texts ("<room>/<room>_zh.ts") into one file in the designer's resources.
# "ninja translate" brings the .ts files up to date with the sources; an editor or Qt Linguist fills them in.

get_target_property(lrelease Qt5::lrelease IMPORTED_LOCATION)
get_target_property(lupdate Qt5::lupdate IMPORTED_LOCATION)
set(texts)
set(update)
foreach(folder common widgets project page flash export canvas paratable dialogs designer)
    if(EXISTS ${CMAKE_SOURCE_DIR}/${folder}/${folder}_zh.ts)
        list(APPEND texts ${CMAKE_SOURCE_DIR}/${folder}/${folder}_zh.ts)
        list(APPEND update COMMAND ${lupdate} -silent -locations none -no-obsolete ${CMAKE_SOURCE_DIR}/${folder}
                                   -ts ${CMAKE_SOURCE_DIR}/${folder}/${folder}_zh.ts)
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
