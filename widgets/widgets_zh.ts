<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>WidgetFaults</name>
    <message>
        <source>it does nothing: let it open a page or report to the host</source>
        <translation>没有作用：请选择跳转页面或启用串口返回</translation>
    </message>
    <message>
        <source>it does nothing: its click is switched off</source>
        <translation>没有作用：单击功能已关闭</translation>
    </message>
    <message>
        <source>it does nothing: its CtrlLen is 0</source>
        <translation>没有作用：修改长度为 0</translation>
    </message>
    <message>
        <source>it takes the touches of %1: place them apart</source>
        <translation>会抢走 %1 的触摸：请将两者分开放置</translation>
    </message>
    <message>
        <source>it takes the touches of %1: use an icon instead, or place them apart</source>
        <translation>会抢走 %1 的触摸：请改用图标控件，或将两者分开放置</translation>
    </message>
    <message>
        <source>it takes the touches of %1: draw it on the page's picture, or place them apart</source>
        <translation>会抢走 %1 的触摸：请将其画在页面图片上，或将两者分开放置</translation>
    </message>
    <message>
        <source>%1 is larger than the panel</source>
        <translation>%1 大于屏幕</translation>
    </message>
    <message>
        <source>%1 is cut off at the panel&apos;s edge: let it open at X from 0 to %2 and Y from 0 to %3</source>
        <translation>%1 超出屏幕边缘被截断：弹出坐标 X 应为 0 到 %2，Y 应为 0 到 %3</translation>
    </message>
    <message>
        <source>it counts down from 0 and ends at once: enter its seconds below countAddr, or let it begin paused; each new run needs its seconds written to countAddr, then 1 to controlAddr</source>
        <translation>从 0 开始倒计时，会立即结束：请在计数值地址下填写当前计时值，或将初始状态设为暂停；每次重新计时，须先向计数值地址写入秒数，再向计时器控制地址写入 1</translation>
    </message>
    <message>
        <source>%1 entered here shows as %2 in %3: give both the same %4 (here %5, there %6)</source>
        <translation>在此输入 %1，%3 显示为 %2：两者的%4应相同（此处为 %5，对方为 %6）</translation>
    </message>
    <message>
        <source>dataType</source>
        <translation>数据类型</translation>
    </message>
    <message>
        <source>decimalDigit</source>
        <translation>数字小数位数</translation>
    </message>
    <message>
        <source>integerDigit</source>
        <translation>数字整数位数</translation>
    </message>
    <message>
        <source>a static text with a parameterAddr is never shown</source>
        <translation>设置了参数地址的固定文本不会显示</translation>
    </message>
    <message>
        <source>no picture is chosen</source>
        <translation>未选择图片</translation>
    </message>
    <message>
        <source>its digits need both a firstIcon and a lastIcon</source>
        <translation>显示数字需要同时选择首张图片和末张图片</translation>
    </message>
    <message>
        <source>without an offStateIcon the image leaves out %1: choose a transparent one</source>
        <translation>没有关状态图标时，%1 不会写入镜像：请选择一张透明图片</translation>
    </message>
    <message>
        <source>its pictures end at the value %1: raise lastIcon or lower maxDisplayID</source>
        <translation>末张图片对应的值为 %1：请选择更靠后的末张图片，或减小末张图片映射值</translation>
    </message>
    <message>
        <source>the values from %1 to %2 do not fit its height: choose %3</source>
        <translation>%1 到 %2 的数值与控件高度不匹配：请设置 %3</translation>
    </message>
    <message>
        <source>maxData %1</source>
        <translation>最大值为 %1</translation>
    </message>
    <message>
        <source>H %1 (or let the host send smaller values)</source>
        <translation>高度为 %1（或由主机发送较小的数值）</translation>
    </message>
    <message>
        <source>y_ReferenceLine %1</source>
        <translation>y_ReferenceLine 为 %1</translation>
    </message>
    <message>
        <source>_referenceValue %1</source>
        <translation>_referenceValue 为 %1</translation>
    </message>
    <message>
        <source>no page is chosen</source>
        <translation>未选择页面</translation>
    </message>
    <message>
        <source>its weekdays need the pictures up to %1</source>
        <translation>显示星期所需的图片应选到 %1</translation>
    </message>
    <message>
        <source>what is entered goes nowhere: no writeAddr is chosen</source>
        <translation>输入内容无处保存：未选择变量地址</translation>
    </message>
    <message>
        <source>it reports nothing to the host from a page that slides within another</source>
        <translation>在嵌入其他页面滑动的页面上不会向主机上报</translation>
    </message>
    <message>
        <source>%1 opens outside the panel</source>
        <translation>%1 弹出在屏幕之外</translation>
    </message>
    <message>
        <source>it begins with the value %1, for which it has no picture</source>
        <translation>初始值 %1 没有对应的图片</translation>
    </message>
    <message>
        <source>while only the host presses it, its pictures are not shown</source>
        <translation>仅由主机触发时不显示其图片</translation>
    </message>
    <message>
        <source>it does nothing: the host can only click it, and its click is switched off</source>
        <translation>不起作用：主机只能触发单击，而其单击功能已关闭</translation>
    </message>
    <message>
        <source>it slides across its bar: choose another direction</source>
        <translation>滑动方向与滑条不一致：请选择其他方向</translation>
    </message>
    <message>
        <source>it does nothing: its stopDisplayID lies below its startDisplayID</source>
        <translation>没有作用：结束映射值小于开始映射值</translation>
    </message>
    <message>
        <source>a touch leaves it at the value %1: the page's variable association list needs a number for each value, one after the other, that writes the next value to writeAddr. Set VarCtrlID to the first of them</source>
        <translation>值为 %1 时触摸后仍停在该值：页面的变量批处理列表中，每个值都要依次有一个编号，用来向关联变量地址写入下一个值。请把控件的“变量批处理”设为其中的第一个编号</translation>
    </message>
    <message>
        <source>its font has no &quot;%1&quot;</source>
        <translation>字库中没有“%1”</translation>
    </message>
    <message>
        <source>its text needs a wordLength of %1</source>
        <translation>文本需要的数据长度(Word)为 %1</translation>
    </message>
    <message>
        <source>its unit needs a TrueType font for &quot;%1&quot;: put one into FontBin, named like 05_Font.ttf, and choose it as its fontID</source>
        <translation>单位字符“%1”需要使用 TrueType 字库：请将一个 TrueType 字库放入 FontBin 文件夹，文件名须类似 05_Font.ttf，再将其选为字库ID</translation>
    </message>
    <message>
        <source>its unit needs a length of %1</source>
        <translation>单位字符长度应为 %1</translation>
    </message>
    <message>
        <source>%1 does not fit the data type %2</source>
        <translation>%1 超出数据类型 %2 的范围</translation>
    </message>
    <message>
        <source>its first value %1 needs an integerDigit of %2</source>
        <translation>初始值 %1 需要的数字整数位数为 %2</translation>
    </message>
    <message>
        <source>it begins hidden: the value at its hide address is not 0</source>
        <translation>初始为隐藏状态：控制显示地址的值不为 0</translation>
    </message>
    <message>
        <source>this controller draws the slider&apos;s button only</source>
        <translation>该控制器只绘制滑条的滑块按钮</translation>
    </message>
    <message>
        <source>the digit %1 (%2)</source>
        <translation>数字 %1（%2）</translation>
    </message>
    <message>
        <source>the point (%1)</source>
        <translation>小数点（%1）</translation>
    </message>
    <message>
        <source>the colon (%1)</source>
        <translation>冒号（%1）</translation>
    </message>
    <message>
        <source>the minus sign (%1)</source>
        <translation>负号（%1）</translation>
    </message>
    <message>
        <source>the mark behind the year (%1)</source>
        <translation>年份后的符号（%1）</translation>
    </message>
    <message>
        <source>the mark behind the month (%1)</source>
        <translation>月份后的符号（%1）</translation>
    </message>
    <message>
        <source>the mark behind the day (%1)</source>
        <translation>日期后的符号（%1）</translation>
    </message>
    <message>
        <source>its pictures up to lastIcon lack %1</source>
        <translation>到末张图片为止缺少：%1</translation>
    </message>
    <message>
        <source>its %1 words reach into the system registers: choose an address up to %2</source>
        <translation>其 %1 个字延伸到系统寄存器：地址最大应为 %2</translation>
    </message>
    <message>
        <source>its parameters reach into the system registers: choose a parameterAddr up to %1</source>
        <translation>其参数延伸到系统寄存器：参数地址最大应为 %1</translation>
    </message>
    <message>
        <source>this controller plays no videos</source>
        <translation>该控制器不能播放视频</translation>
    </message>
    <message>
        <source>no video is chosen</source>
        <translation>未选择视频</translation>
    </message>
    <message>
        <source>no sound is chosen</source>
        <translation>未选择音频</translation>
    </message>
    <message>
        <source>it changes nothing: no targetAddr is chosen</source>
        <translation>没有作用：未选择目标变量地址</translation>
    </message>
    <message>
        <source>its font shows other characters than %1 enters: choose a GBK or TrueType font</source>
        <translation>其字库会把 %1 输入的内容显示成其他字符：请选择 GBK 或 TrueType 字库</translation>
    </message>
    <message>
        <source>&quot;%1&quot; is cut off: make the label wider or higher</source>
        <translation>“%1”显示不全：请加宽或加高文本控件</translation>
    </message>
    <message>
        <source>it offers no Chinese characters: &quot;With GBKCode&quot; is off in the project settings</source>
        <translation>无法输入汉字：工程设置中未启用“GBK编码添加”</translation>
    </message>
    <message>
        <source>keys like %1 type nothing here: give it a page with keyCodes like 0x0031</source>
        <translation>键码类似 %1 的按键在此无法输入：请为它另设一页键盘，键码如 0x0031</translation>
    </message>
    <message>
        <source>only %1 is accepted, as input_Min and input_Max are the same</source>
        <translation>只接受 %1：输入最小值与输入最大值相同</translation>
    </message>
    <message>
        <source>no number from %1 to %2 can be typed: see integerDigit, dataType and the keys</source>
        <translation>无法输入 %1 到 %2 之间的任何数值：请检查数字整数位数、数据类型和键盘按键</translation>
    </message>
</context>
<context>
    <name>WidgetTool</name>
    <message>
        <source>Automatic variable</source>
        <translation>自动变量</translation>
    </message>
    <message>
        <source>  Ready to make a new autoVar</source>
        <translation>  准备新建自动变量</translation>
    </message>
    <message>
        <source>New autoVar id is over the maximum</source>
        <translation>自动变量控件数量已达上限</translation>
    </message>
    <message>
        <source>Bit icon</source>
        <translation>位图标</translation>
    </message>
    <message>
        <source>  Ready to make a new bitIcon</source>
        <translation>  准备新建位图标</translation>
    </message>
    <message>
        <source>New Icon id is over the maximum</source>
        <translation>位图标控件数量已达上限</translation>
    </message>
    <message>
        <source>Button</source>
        <translation>按钮</translation>
    </message>
    <message>
        <source>  Ready to make a new button</source>
        <translation>  准备新建按钮</translation>
    </message>
    <message>
        <source>New Button id is over the maximum</source>
        <translation>按钮控件数量已达上限</translation>
    </message>
    <message>
        <source>Camera</source>
        <translation>摄像头</translation>
    </message>
    <message>
        <source>  Ready to make a new UI_Camera</source>
        <translation>  准备新建摄像头</translation>
    </message>
    <message>
        <source>New camera id is over the maximum</source>
        <translation>摄像头控件数量已达上限</translation>
    </message>
    <message>
        <source>Clock</source>
        <translation>表盘时钟</translation>
    </message>
    <message>
        <source>  Ready to make a new clock</source>
        <translation>  准备新建表盘时钟</translation>
    </message>
    <message>
        <source>New Clock id is over the maximum</source>
        <translation>表盘时钟控件数量已达上限</translation>
    </message>
    <message>
        <source>Chinese keyboard</source>
        <translation>中文键盘</translation>
    </message>
    <message>
        <source>  Ready to make a new CN_KeyBoard</source>
        <translation>  准备新建中文键盘</translation>
    </message>
    <message>
        <source>New CN_KB id is over the maximum</source>
        <translation>中文键盘控件数量已达上限</translation>
    </message>
    <message>
        <source>Combo button</source>
        <translation>组合按钮</translation>
    </message>
    <message>
        <source>  Ready to make a new Combo Button</source>
        <translation>  准备新建组合按钮</translation>
    </message>
    <message>
        <source>New comboButton id is over the maximum</source>
        <translation>组合按钮控件数量已达上限</translation>
    </message>
    <message>
        <source>Curve</source>
        <translation>曲线</translation>
    </message>
    <message>
        <source>  Ready to make a new Curve</source>
        <translation>  准备新建曲线</translation>
    </message>
    <message>
        <source>New Curve id is over the maximum</source>
        <translation>曲线控件数量已达上限</translation>
    </message>
    <message>
        <source>Encoder</source>
        <translation>编码器</translation>
    </message>
    <message>
        <source>  Ready to make a new Encoder</source>
        <translation>  准备新建编码器</translation>
    </message>
    <message>
        <source>New Encoder id is over the maximum</source>
        <translation>编码器控件数量已达上限</translation>
    </message>
    <message>
        <source>English keyboard</source>
        <translation>英文键盘</translation>
    </message>
    <message>
        <source>  Ready to make a new EN_KeyBoard</source>
        <translation>  准备新建英文键盘</translation>
    </message>
    <message>
        <source>New EN_KB id is over the maximum</source>
        <translation>英文键盘控件数量已达上限</translation>
    </message>
    <message>
        <source>Copy button</source>
        <translation>赋值按钮</translation>
    </message>
    <message>
        <source>  Ready to make a new extendButton</source>
        <translation>  准备新建赋值按钮</translation>
    </message>
    <message>
        <source>New extendButton id is over the maximum</source>
        <translation>赋值按钮控件数量已达上限</translation>
    </message>
    <message>
        <source>Animation</source>
        <translation>动画</translation>
    </message>
    <message>
        <source>  Ready to make a new Gif</source>
        <translation>  准备新建动画</translation>
    </message>
    <message>
        <source>New Gif id is over the maximum</source>
        <translation>动画控件数量已达上限</translation>
    </message>
    <message>
        <source>Icon</source>
        <translation>图标</translation>
    </message>
    <message>
        <source>  Ready to make a new Icon</source>
        <translation>  准备新建图标</translation>
    </message>
    <message>
        <source>Encoder I</source>
        <translation>编码器 I</translation>
    </message>
    <message>
        <source>  Ready to make a new I-Encoder</source>
        <translation>  准备新建编码器 I</translation>
    </message>
    <message>
        <source>New I-Encoder id is over the maximum</source>
        <translation>编码器 I控件数量已达上限</translation>
    </message>
    <message>
        <source>Encoder II</source>
        <translation>编码器 II</translation>
    </message>
    <message>
        <source>  Ready to make a new II-Encoder</source>
        <translation>  准备新建编码器 II</translation>
    </message>
    <message>
        <source>New II-Encoder id is over the maximum</source>
        <translation>编码器 II控件数量已达上限</translation>
    </message>
    <message>
        <source>Keyboard key</source>
        <translation>键盘按键</translation>
    </message>
    <message>
        <source>  Ready to make a new KBkey</source>
        <translation>  准备新建键盘按键</translation>
    </message>
    <message>
        <source>New KBkey id is over the maximum</source>
        <translation>键盘按键控件数量已达上限</translation>
    </message>
    <message>
        <source>Keypad</source>
        <translation>数字键盘</translation>
    </message>
    <message>
        <source>  Ready to make a new Keypad</source>
        <translation>  准备新建数字键盘</translation>
    </message>
    <message>
        <source>New Keypad id is over the maximum</source>
        <translation>数字键盘控件数量已达上限</translation>
    </message>
    <message>
        <source>Text</source>
        <translation>文本</translation>
    </message>
    <message>
        <source>  Ready to make a new Label</source>
        <translation>  准备新建文本</translation>
    </message>
    <message>
        <source>Static text</source>
        <translation>静态文本</translation>
    </message>
    <message>
        <source>  Ready to make a new Static text</source>
        <translation>  准备新建静态文本</translation>
    </message>
    <message>
        <source>New Label id is over the maximum</source>
        <translation>文本控件数量已达上限</translation>
    </message>
    <message>
        <source>Needle gauge</source>
        <translation>指针仪表</translation>
    </message>
    <message>
        <source>  Ready to make a new needle</source>
        <translation>  准备新建指针仪表</translation>
    </message>
    <message>
        <source>New needle id is over the maximum</source>
        <translation>指针仪表控件数量已达上限</translation>
    </message>
    <message>
        <source>Number</source>
        <translation>数字</translation>
    </message>
    <message>
        <source>  Ready to make a new number</source>
        <translation>  准备新建数字</translation>
    </message>
    <message>
        <source>New Number id is over the maximum</source>
        <translation>数字控件数量已达上限</translation>
    </message>
    <message>
        <source>Picture number</source>
        <translation>图片数字</translation>
    </message>
    <message>
        <source>  Ready to make a new pngNumber</source>
        <translation>  准备新建图片数字</translation>
    </message>
    <message>
        <source>New pngNumber id is over the maximum</source>
        <translation>图片数字控件数量已达上限</translation>
    </message>
    <message>
        <source>Pop-up box</source>
        <translation>弹出框</translation>
    </message>
    <message>
        <source>  Ready to make a new PopupBox</source>
        <translation>  准备新建弹出框</translation>
    </message>
    <message>
        <source>New PopBox id is over the maximum</source>
        <translation>弹出框控件数量已达上限</translation>
    </message>
    <message>
        <source>Progress bar</source>
        <translation>进度条</translation>
    </message>
    <message>
        <source>  Ready to make a new Progress</source>
        <translation>  准备新建进度条</translation>
    </message>
    <message>
        <source>New Progress id is over the maximum</source>
        <translation>进度条控件数量已达上限</translation>
    </message>
    <message>
        <source>QR code</source>
        <translation>二维码</translation>
    </message>
    <message>
        <source>  Ready to make a new QRCode</source>
        <translation>  准备新建二维码</translation>
    </message>
    <message>
        <source>New QRCode id is over the maximum</source>
        <translation>二维码控件数量已达上限</translation>
    </message>
    <message>
        <source>Ring progress</source>
        <translation>环形进度条</translation>
    </message>
    <message>
        <source>  Ready to make a new RingProgress</source>
        <translation>  准备新建环形进度条</translation>
    </message>
    <message>
        <source>New rProgress id is over the maximum</source>
        <translation>环形进度条控件数量已达上限</translation>
    </message>
    <message>
        <source>Date and time</source>
        <translation>日期时间</translation>
    </message>
    <message>
        <source>  Ready to make a new RTC</source>
        <translation>  准备新建日期时间</translation>
    </message>
    <message>
        <source>New RTC id is over the maximum</source>
        <translation>日期时间控件数量已达上限</translation>
    </message>
    <message>
        <source>Ring touch</source>
        <translation>环形触控</translation>
    </message>
    <message>
        <source>  Ready to make a new RingTouch</source>
        <translation>  准备新建环形触控</translation>
    </message>
    <message>
        <source>New RTouch id is over the maximum</source>
        <translation>环形触控控件数量已达上限</translation>
    </message>
    <message>
        <source>Page menu</source>
        <translation>跨页滑动菜单</translation>
    </message>
    <message>
        <source>  Ready to make a new slmenuPro</source>
        <translation>  准备新建跨页滑动菜单</translation>
    </message>
    <message>
        <source>New SlMenu id is over the maximum</source>
        <translation>跨页滑动菜单控件数量已达上限</translation>
    </message>
    <message>
        <source>Slider</source>
        <translation>滑动条</translation>
    </message>
    <message>
        <source>  Ready to make a new Slider</source>
        <translation>  准备新建滑动条</translation>
    </message>
    <message>
        <source>New Slider id is over the maximum</source>
        <translation>滑动条控件数量已达上限</translation>
    </message>
    <message>
        <source>Slide menu</source>
        <translation>滑动菜单</translation>
    </message>
    <message>
        <source>  Ready to make a new SlideMenu</source>
        <translation>  准备新建滑动菜单</translation>
    </message>
    <message>
        <source>State button</source>
        <translation>状态按钮</translation>
    </message>
    <message>
        <source>  Ready to make a new stateButton</source>
        <translation>  准备新建状态按钮</translation>
    </message>
    <message>
        <source>New stateButton id is over the maximum</source>
        <translation>状态按钮控件数量已达上限</translation>
    </message>
    <message>
        <source>Scrolling text</source>
        <translation>滚动文本</translation>
    </message>
    <message>
        <source>  Ready to make a new TextRoll</source>
        <translation>  准备新建滚动文本</translation>
    </message>
    <message>
        <source>New Textroll id is over the maximum</source>
        <translation>滚动文本控件数量已达上限</translation>
    </message>
    <message>
        <source>Timer</source>
        <translation>定时器</translation>
    </message>
    <message>
        <source>  Ready to make a new UI_Timer</source>
        <translation>  准备新建定时器</translation>
    </message>
    <message>
        <source>New UITimer id is over the maximum</source>
        <translation>定时器控件数量已达上限</translation>
    </message>
    <message>
        <source>Step button</source>
        <translation>增量调节按钮</translation>
    </message>
    <message>
        <source>  Ready to make a new VarAdjust</source>
        <translation>  准备新建增量调节按钮</translation>
    </message>
    <message>
        <source>New varAdj id is over the maximum</source>
        <translation>增量调节按钮控件数量已达上限</translation>
    </message>
    <message>
        <source>Video</source>
        <translation>视频</translation>
    </message>
    <message>
        <source>  Ready to make a new UI_Video</source>
        <translation>  准备新建视频</translation>
    </message>
    <message>
        <source>New Video id is over the maximum</source>
        <translation>视频控件数量已达上限</translation>
    </message>
    <message>
        <source>Sound</source>
        <translation>音频</translation>
    </message>
    <message>
        <source>  Ready to make a new Wav</source>
        <translation>  准备新建音频</translation>
    </message>
    <message>
        <source>New Wav id is over the maximum</source>
        <translation>音频控件数量已达上限</translation>
    </message>
</context>
<context>
    <name>Build</name>
    <message>
        <source>: autoVar parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: bitIcon parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: write address is more than Max value</source>
        <translation>: 变量地址超出变量范围</translation>
    </message>
    <message>
        <source>: camera parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: Clock parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: fontlib id is more than max value</source>
        <translation>: 字库编号超出范围</translation>
    </message>
    <message>
        <source>: Curve parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: Gif parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: Icon parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: label parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>:  more than Max value</source>
        <translation>: 变量数据超出变量范围</translation>
    </message>
    <message>
        <source>: Needle parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: number parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: PngNumber parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: Progress parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: content is longer than byteLength</source>
        <translation>: 内容超过数据长度</translation>
    </message>
    <message>
        <source>: PRCode parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: RingTouch parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: RTC parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: Textroll parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: UITimer parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>: video parameterAddr + datas are more than Max value</source>
        <translation>: 参数地址超出变量范围</translation>
    </message>
    <message>
        <source>Error AutoVar index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error edit index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error button index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error Camera index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error CN_KB index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error Encoder index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error EN_KB index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error gif index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error KBKey index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error keypad index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error label index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error needle index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error Number index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error PopBox index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error Progress index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error RProg index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error RTouch index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error SlMenu index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error Slider index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error Textroll index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error varAdj index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
    <message>
        <source>Error Video index:</source>
        <translation>控件编号超出范围：</translation>
    </message>
</context>
</TS>
