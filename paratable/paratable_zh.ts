<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>RowTable</name>
    <message>
        <source>needs a name like 05_Font.ttf</source>
        <translation>文件名须类似 05_Font.ttf</translation>
    </message>
    <message>
        <source>not a GBK font</source>
        <translation>这不是GBK字库</translation>
    </message>
    <message>
        <source>Select Clock Color</source>
        <translation>选择颜色</translation>
    </message>
    <message>
        <source>Select Color</source>
        <translation>选择颜色</translation>
    </message>
    <message>
        <source>Select Label Color</source>
        <translation>选择颜色</translation>
    </message>
    <message>
        <source>Select Number Color</source>
        <translation>选择颜色</translation>
    </message>
    <message>
        <source>Select Page Color</source>
        <translation>选择页面底色</translation>
    </message>
    <message>
        <source>Select TextRoll Color</source>
        <translation>选择颜色</translation>
    </message>
    <message>
        <source>Select a Wav</source>
        <translation>选择音频</translation>
    </message>
    <message>
        <source>Select a picture</source>
        <translation>选择图片</translation>
    </message>
    <message>
        <source>Message</source>
        <translation>提示</translation>
    </message>
    <message>
        <source>Select GIF type</source>
        <translation>选择GIF类型</translation>
    </message>
    <message>
        <source>GIF</source>
        <translation>GIF</translation>
    </message>
    <message>
        <source>JPG</source>
        <translation>JPG</translation>
    </message>
    <message>
        <source>Cancel</source>
        <translation>取消</translation>
    </message>
    <message>
        <source>file</source>
        <translation>文件</translation>
    </message>
    <message>
        <source>Select a group of picture</source>
        <translation>选择图片组</translation>
    </message>
    <message>
        <source>The lastIcon ID must be larger than the firstIcon ID.</source>
        <translation>尾图标的编号必须大于首图标的编号。</translation>
    </message>
    <message>
        <source>%1 is not in the project, where %2 has its number</source>
        <translation>%1 不在工程中，编号已被 %2 占用</translation>
    </message>
    <message>
        <source>The project has a different version of
%1
Replace it with the chosen one?</source>
        <translation>工程中已有不同版本的
%1
是否用所选文件替换？</translation>
    </message>
    <message>
        <source>%1 cannot be used: its name holds a comma or a semicolon</source>
        <translation>%1 不能使用：文件名含有逗号或分号</translation>
    </message>
    <message>
        <source>%1 cannot be used: its name must begin with four digits, as in %2</source>
        <translation>无法使用 %1：文件名须以四位数字开头，如 %2</translation>
    </message>
    <message>
        <source>%1 cannot be used: the sound converter Pexilo turns WAV files into the module&apos;s sounds</source>
        <translation>无法使用 %1：请用音频转换工具 Pexilo 将 WAV 文件转换为模块的音频</translation>
    </message>
    <message>
        <source>%1 cannot be used: a sound needs a name like %2</source>
        <translation>无法使用 %1：音频文件名须类似 %2</translation>
    </message>
</context>
</TS>
