<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>Canvas</name>
    <message>
        <source>Please choose one reference widget first!</source>
        <translation>请先选择一个参考控件！</translation>
    </message>
    <message>
        <source>Warning</source>
        <translation>警告</translation>
    </message>
    <message>
        <source>  Ready...</source>
        <translation>  就绪...</translation>
    </message>
    <message>
        <source>  Draw a frame over the widgets that take after the reference widget</source>
        <translation>  框选要与参考控件对齐的控件</translation>
    </message>
    <message>
        <source>  Draw a frame over the widgets to space</source>
        <translation>  框选要等距排列的控件</translation>
    </message>
    <message>
        <source>Please select the widgets</source>
        <translation>请选择控件</translation>
    </message>
    <message>
        <source>Message</source>
        <translation>提示</translation>
    </message>
    <message>
        <source>Please select one reference widget</source>
        <translation>请选择一个参考控件</translation>
    </message>
    <message>
        <source>Only one reference widget is allowed.Please select one reference widget first</source>
        <translation>只允许一个参考控件，请先选择一个参考控件</translation>
    </message>
    <message>
        <source>The focus is out of the effective range</source>
        <translation>光标超出有效范围</translation>
    </message>
    <message>
        <source>  Nothing to paste: copy widgets first</source>
        <translation>  没有可粘贴的内容，请先复制控件</translation>
    </message>
    <message>
        <source>Select only the widget that the others take after, choose the alignment again, and draw a frame over the others.</source>
        <translation>请只选择作为参考的那一个控件，再次选择对齐方式，然后框选其他控件。</translation>
    </message>
</context>
</TS>
