<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>Build</name>
    <message>
        <source>this controller does not know it</source>
        <translation>该控制器不支持此控件</translation>
    </message>
    <message>
        <source>%1 does not exist</source>
        <translation>%1 不存在</translation>
    </message>
    <message>
        <source>%1 is empty when it is opened, as it slides within another page</source>
        <translation>%1 单独打开时为空，因为它嵌入其他页面滑动</translation>
    </message>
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
        <source>the module cannot play %1: the sound converter Pexilo turns WAV files into its sounds</source>
        <translation>模块无法播放 %1：请用音频转换工具 Pexilo 将 WAV 文件转换为模块的音频</translation>
    </message>
    <message>
        <source>%1 is cut off: the panel has only %2 x %3 pixels</source>
        <translation>%1 会被截断：屏幕只有 %2 x %3 像素</translation>
    </message>
    <message>
        <source>%1 is left out of the image because of its name</source>
        <translation>%1 因文件名不符合规则而未写入镜像</translation>
    </message>
    <message>
        <source>its variable %1 is %2 words long and runs over what %3 has at %4</source>
        <translation>其变量 %1 长 %2 个字，覆盖了 %3 位于 %4 的内容</translation>
    </message>
    <message>
        <source>the host cannot press it and %1 apart: both have the trigger value %2</source>
        <translation>主机无法分别触发它与 %1：两者的键码触发值都是 %2</translation>
    </message>
    <message>
        <source>the picture %1 is missing</source>
        <translation>缺少图片 %1</translation>
    </message>
    <message>
        <source>the pictures %1 are missing</source>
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
        <source>it shows nothing: no Constant_Num is chosen</source>
        <translation>不显示任何内容：未选择固定变量编号</translation>
    </message>
    <message>
        <source>the constant text %1 is missing</source>
        <translation>缺少固定文本 %1</translation>
    </message>
    <message>
        <source>a keyboard without an OK key enters nothing: add a key with the keyCode 0x00F1</source>
        <translation>键盘页没有确认键，无法完成输入：请添加按键键码为 0x00F1 的按键</translation>
    </message>
    <message>
        <source>with Shift on, keys like %1 type nothing and hide what is typed after them: give them keyCodes like %2</source>
        <translation>大写锁定时，按键键码如 %1 的按键不输入字符，其后输入的内容也不显示：请改用如 %2 的键码</translation>
    </message>
    <message>
        <source>keys like %1 spoil the text: they can type only characters up to 0x7F</source>
        <translation>按键键码如 %1 的按键会破坏输入的文本：按键只能输入编码不超过 0x7F 的字符</translation>
    </message>
    <message>
        <source>it is never seen: %1 hides it</source>
        <translation>被 %1 遮住，不会显示</translation>
    </message>
    <message>
        <source>it sticks out of %1, which hides it: place it wholly within %1 or beside it</source>
        <translation>部分超出 %1，因而被其遮住：请完全放入 %1 之内，或放在其旁边</translation>
    </message>
    <message>
        <source>it sticks out of %1 and leaves a gap in its picture: place it wholly within %1 or beside it</source>
        <translation>部分超出 %1，会在其图片上留下缺口：请完全放入 %1 之内，或放在其旁边</translation>
    </message>
    <message>
        <source>it is never shown on a page that slides within another</source>
        <translation>在嵌入其他页面滑动的页面上不会显示</translation>
    </message>
    <message>
        <source>it lies outside its page</source>
        <translation>超出页面范围</translation>
    </message>
    <message>
        <source>Tavrix-II_Flash.bin is over spi flash!</source>
        <translation>Tavrix-II_Flash.bin 超出 Flash 容量！</translation>
    </message>
    <message>
        <source>Can&apos;t read %1</source>
        <translation>无法读取 %1</translation>
    </message>
    <message>
        <source>Can&apos;t write %1</source>
        <translation>无法写入 %1</translation>
    </message>
    <message>
        <source>Page%1 has too many widgets for one page</source>
        <translation>Page%1 的控件数量超出单页上限</translation>
    </message>
    <message>
        <source>%1 is left out: it takes more than 16 MB</source>
        <translation>%1 超过 16 MB，未写入镜像</translation>
    </message>
    <message>
        <source>%1 has frames of more than 16 MB</source>
        <translation>%1 含有超过 16 MB 的帧</translation>
    </message>
    <message>
        <source>%1 cannot be played in its widget&apos;s picture format</source>
        <translation>%1 无法以控件所选的图片格式播放</translation>
    </message>
    <message>
        <source>%1 has no frames</source>
        <translation>%1 没有可用的帧</translation>
    </message>
    <message>
        <source>No room to prepare %1</source>
        <translation>磁盘空间不足，无法处理 %1</translation>
    </message>
    <message>
        <source>Needle length %1 is over %2: %3</source>
        <translation>指针长度 %1 超过 %2：%3</translation>
    </message>
    <message>
        <source>Needle animations take too many pictures: %1</source>
        <translation>指针动画所需图片过多：%1</translation>
    </message>
    <message>
        <source>Wrong command index: %1</source>
        <translation>命令功能码错误：%1</translation>
    </message>
    <message>
        <source>Unreadable number in the command: %1</source>
        <translation>命令中有无法识别的数字：%1</translation>
    </message>
    <message>
        <source>No room for the command: %1</source>
        <translation>命令区已满，未写入命令：%1</translation>
    </message>
    <message>
        <source>%1: variable association list, number %2</source>
        <translation>%1: 变量批处理，编号 %2</translation>
    </message>
    <message>
        <source>%1 is left out: it has too many writes</source>
        <translation>%1 的写入项过多，未写入镜像</translation>
    </message>
    <message>
        <source>%1 starts with the key %2</source>
        <translation>%1 将由键值 %2 触发</translation>
    </message>
    <message>
        <source>%1 cannot slide within itself</source>
        <translation>%1 不能嵌入自身滑动</translation>
    </message>
    <message>
        <source>%1 cannot slide within a page that slides itself</source>
        <translation>%1 不能嵌入本身已在滑动的页面</translation>
    </message>
    <message>
        <source>%1 cannot slide here: another page slides within it</source>
        <translation>%1 不能在此滑动：已有其他页面嵌入其中</translation>
    </message>
    <message>
        <source>Incorrect file naming!</source>
        <translation>文件命名不正确！</translation>
    </message>
    <message>
        <source>File name is repeated!</source>
        <translation>文件编号重复！</translation>
    </message>
    <message>
        <source>Out of page range!</source>
        <translation>超出页面范围！</translation>
    </message>
    <message>
        <source>The Modbus commands are left out: &quot;Master mode&quot; is off in the project settings</source>
        <translation>Modbus 命令未写入镜像：工程设置中未启用“主机模式”</translation>
    </message>
    <message>
        <source>its first value is lost: %1 begins the same variable with another one</source>
        <translation>初始值无效：%1 给同一变量设置了不同的初始值</translation>
    </message>
    <message>
        <source>its parameters take %1 words from parameterAddr %2 on and overlap what %3 has at %4</source>
        <translation>其参数从参数地址 %2 起占 %1 个字，与 %3 位于 %4 的内容重叠</translation>
    </message>
    <message>
        <source>%1 must be %2 pixels high</source>
        <translation>%1 的高度应为 %2 像素</translation>
    </message>
    <message>
        <source>%1 must have %2 x %3 pixels</source>
        <translation>%1 的尺寸应为 %2 x %3 像素</translation>
    </message>
    <message>
        <source>%1 needs a picture %2 pixels wide</source>
        <translation>%1 需要宽度为 %2 像素的图片</translation>
    </message>
    <message>
        <source>%1 needs a picture %2 pixels high</source>
        <translation>%1 需要高度为 %2 像素的图片</translation>
    </message>
    <message>
        <source>OTA Update Addr Setting: the reserves are larger than any flash</source>
        <translation>OTA 升级地址设置：预留空间超过任何 Flash 的容量</translation>
    </message>
    <message>
        <source>%1 gets hard edges: this controller has no half-transparent pixels on a page</source>
        <translation>%1 的边缘会变硬：该控制器的页面图片不支持半透明像素</translation>
    </message>
    <message>
        <source>%1 stands on black: its format on this controller has no transparency</source>
        <translation>%1 将以黑底显示：该控制器上此格式不支持透明</translation>
    </message>
    <message>
        <source>%1 stands on black: its format on this controller has no transparency, but a folder of PNG pictures has</source>
        <translation>%1 将以黑底显示：该控制器上此格式不支持透明，可改用 PNG 图片文件夹</translation>
    </message>
    <message>
        <source>%1 stands on black: its format on this controller has no transparency, but the dataFormat aRGB4444 has</source>
        <translation>%1 将以黑底显示：该控制器上此格式不支持透明，图片取模格式可改选 aRGB4444</translation>
    </message>
    <message>
        <source>the module takes %1 instead of %2, as it has the same number</source>
        <translation>模块使用的是 %1，而不是编号相同的 %2</translation>
    </message>
    <message>
        <source>%1 loses its transparency: the first language&apos;s picture has none</source>
        <translation>%1 失去透明度：第一种语言的图片不透明</translation>
    </message>
    <message>
        <source>%1 loses its transparency: its first frame has none</source>
        <translation>%1 失去透明度：其首帧不透明</translation>
    </message>
</context>
</TS>
