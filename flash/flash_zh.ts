<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>Build</name>
    <message>
        <source>page parameters are incorrect.</source>
        <translation>页面参数不正确。</translation>
    </message>
    <message>
        <source>The size of the material does not match the actual size.</source>
        <translation>素材尺寸与实际尺寸不一致。</translation>
    </message>
    <message>
        <source>There aren&apos;t any page to bin!</source>
        <translation>没有可编译的页面！</translation>
    </message>
    <message>
        <source>Too much fontxx.bin in the FontBin folder</source>
        <translation>FontBin 文件夹中的字库文件过多</translation>
    </message>
    <message>
        <source>The FontBin folder holds no font: texts and numbers will not be seen</source>
        <translation>FontBin 文件夹中没有字库：文本和数字将无法显示</translation>
    </message>
    <message>
        <source>Tavrix-II_Flash.bin is over spi flash!</source>
        <translation>Tavrix-II_Flash.bin 超出 Flash 容量！</translation>
    </message>
</context>
</TS>
