<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>Build</name>
    <message>
        <source>Repeated widget name:</source>
        <translation>控件名称重复：</translation>
    </message>
    <message>
        <source>Invalid widget name:</source>
        <translation>控件名称无效：</translation>
    </message>
</context>
<context>
    <name>OpenPage</name>
    <message>
        <source>Undo cannot bring back the deleted page. Undo again to change the page that is open now</source>
        <translation>撤销无法恢复已删除的页面。再次撤销将更改当前打开的页面</translation>
    </message>
</context>
<context>
    <name>WidgetClipboard</name>
    <message>
        <source>Can&apos;t paste </source>
        <translation>无法粘贴 </translation>
    </message>
    <message>
        <source>Widget is outside of the editing area</source>
        <translation>控件超出编辑区域</translation>
    </message>
</context>
</TS>
