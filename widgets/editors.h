// How a row of the parameter table is edited by a double click; rows without an editor are typed into.
#pragma once

#include <QtGlobal>

struct Editor
{
    enum Kind {
        None,
        Fixed,         // cannot be edited now
        Choice,        // one of `items`, separated by "|"
        Channel,       // the position of one of `items`
        Page,          // a page of the project, or none
        Font,          // a file of the font folder; with `items` "GBK" only one in that encoding
        ConstantText,  // a number of the constant-text table
        PictureFormat, // the formats that the controller knows
        Colour,        // `caption` is the colour dialog's title
        Picture,       // a file of "Icon/"
        FirstPicture,  // the ends of a numbered range of pictures: the first must stay below the last
        LastPicture,
        File,      // `items` is the project's folder and the name filter: "Video|*.mp4 *.avi"
        Animation, // such a file, or where the controller can play it a folder of pictures
        Part,      // placing a part of the widget; `part` says which
        Items,     // an entry of an encoder's list; `part` is its number
        Languages, // the texts of all languages
    };

    Kind kind = None;
    const char *items = "";
    const char *caption = "";
    int part = 0;
};

constexpr bool isFile(const Editor &editor)
{
    return editor.kind >= Editor::Picture && editor.kind <= Editor::Animation;
}

namespace edit {

constexpr Editor choice(const char *items)
{
    return {Editor::Choice, items};
}

constexpr Editor colour(const char *caption)
{
    return {Editor::Colour, "", caption};
}

constexpr Editor file(const char *folderAndFilter, const char *caption)
{
    return {Editor::File, folderAndFilter, caption};
}

constexpr Editor part(int part)
{
    return {Editor::Part, "", "", part};
}

constexpr Editor fixed{Editor::Fixed};
constexpr Editor page{Editor::Page};
constexpr Editor font{Editor::Font};
constexpr Editor gbkFont{Editor::Font, "GBK"};
constexpr Editor constantText{Editor::ConstantText};
constexpr Editor pictureFormat{Editor::PictureFormat};
constexpr Editor picture{Editor::Picture};
constexpr Editor firstPicture{Editor::FirstPicture};
constexpr Editor lastPicture{Editor::LastPicture};
constexpr Editor animation{Editor::Animation, "Gif|*.gif", "Select a picture"};
constexpr Editor languages{Editor::Languages};

constexpr Editor enableDisable = choice("Enable|Disable");
constexpr Editor trueFalse = choice("true|false");
constexpr Editor onOff = choice("ON|OFF");
constexpr Editor plusMinus = choice("+|-");
constexpr Editor loopStop = choice("Loop|Stop");
constexpr Editor onceRepeat = choice("Once|Repeat");
constexpr Editor newModify = choice("New|Modify");
constexpr Editor normalStar = choice("Normal|Star");
constexpr Editor rlLr = choice("R-L|L-R");
constexpr Editor leftMiddleRight = choice("Left|Middle|Right");
constexpr Editor alignment = choice("Left|Middle|Right|T-Left|T-Middle|T-Right|B-Left|B-Middle|B-Right");
constexpr Editor scrollDirection = choice("L_to_R|R_to_L|U_to_D|D_to_U");
constexpr Editor slideDirection = choice("Vertical|Horizontal|Vertical-Loop|Horizontal-Loop");
constexpr Editor nullFontIcon = choice("Null|FontNum|IconNum");
constexpr Editor drawMode = choice("2Ddrawing|2Dsmooth|Animation|Line|Icon");
constexpr Editor timeFormat = choice("NULL|HH:MM:SS|HH:MM|MM:SS|SS");
constexpr Editor dateTimeFormat = choice("YY/MM/DD HH:MM:SS|YY/MM/DD|YY/MM|MM/DD|HH:MM:SS|HH:MM|MM:SS|Week|"
                                         "YY/MM/DD/HH:MM:SS|YY/MM/DD/|YY/MM/|MM/DD/");
constexpr Editor timerControl = choice("0:Pause the timer|1:Start the timer|2:Cancel the timer|"
                                       "3:Show timer at pause state");
constexpr Editor playControl = choice("Continue|Pause|Close|SinglePlay|RepeatPlay");
constexpr Editor runState = choice("Run|Stop|Disappear|RunOnce");

#define VASKOR_BITS "bit0|bit1|bit2|bit3|bit4|bit5|bit6|bit7|bit8|bit9|bit10|bit11|bit12|bit13|bit14|bit15"
constexpr Editor bit = choice(VASKOR_BITS);
constexpr Editor dataTypeOrBit = choice("char|short|uchar|ushort|" VASKOR_BITS);
#undef VASKOR_BITS
constexpr Editor dataTypeLong = choice("char|short|int|uchar|ushort|uint|longlong|char_H8|uchar_H8");
constexpr Editor dataTypeInt = choice("char|short|int|uchar|ushort|uint");
constexpr Editor dataTypeShort = choice("char|short|int");
constexpr Editor channel{Editor::Channel,
                         "Channel0|Channel1|Channel2|Channel3|Channel4|Channel5|Channel6|Channel7|"
                         "Channel8|Channel9|Channel10|Channel11"};

} // namespace edit
