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
        <source>%1 is missing</source>
        <translation>缺少 %1</translation>
    </message>
    <message>
        <source>%1 is damaged</source>
        <translation>%1 已损坏</translation>
    </message>
    <message>
        <source>%1 is left out of the image because of its name</source>
        <translation>%1 因文件名不符合规则而未写入镜像</translation>
    </message>
    <message>
        <source>the picture %1 is missing</source>
        <translation>缺少图片 %1</translation>
    </message>
    <message>
        <source>no font is chosen</source>
        <translation>未选择字库</translation>
    </message>
    <message>
        <source>the font %1 is missing</source>
        <translation>缺少字库 %1</translation>
    </message>
    <message>
        <source>no constant text is chosen</source>
        <translation>未选择固定文本</translation>
    </message>
    <message>
        <source>the constant text %1 is missing</source>
        <translation>缺少固定文本 %1</translation>
    </message>
    <message>
        <source>it is never shown on a page that slides within another</source>
        <translation>在嵌入其他页面滑动的页面上不会显示</translation>
    </message>
    <message>
        <source>this controller draws the slider&apos;s button only, not its bar</source>
        <translation>该控制器只绘制滑块按钮，不绘制滑条</translation>
    </message>
    <message>
        <source>it lies outside its page</source>
        <translation>超出页面范围</translation>
    </message>
    <message>
        <source>Tavrix-II_Flash.bin is over spi flash!</source>
        <translation>Tavrix-II_Flash.bin 超出 Flash 容量！</translation>
    </message>
</context>
</TS>
