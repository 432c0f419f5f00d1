<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>Constanttextedit</name>
    <message>
        <source>Do you need to save ?</source>
        <translation>是否保存？</translation>
    </message>
    <message>
        <source>Static Text Settings</source>
        <translation>固定文本设置</translation>
    </message>
    <message>
        <source>ADD</source>
        <translation>添加</translation>
    </message>
    <message>
        <source>DEL</source>
        <translation>删除</translation>
    </message>
    <message>
        <source>Constant Num</source>
        <translation>编号</translation>
    </message>
    <message>
        <source>Text</source>
        <translation>文本</translation>
    </message>
    <message>
        <source>Color</source>
        <translation>颜色</translation>
    </message>
    <message>
        <source>Font</source>
        <translation>字库</translation>
    </message>
    <message>
        <source>language</source>
        <translation>语言</translation>
    </message>
    <message>
        <source>These static texts show what you delete:
%1
They will show the first text instead. Delete it?</source>
        <translation>以下固定文本正在显示要删除的内容：
%1
删除后它们将改为显示第一条文本。是否删除？</translation>
    </message>
    <message>
        <source>Message</source>
        <translation>提示</translation>
    </message>
</context>
<context>
    <name>DataDialog</name>
    <message>
        <source>Quit</source>
        <translation>退出</translation>
    </message>
    <message>
        <source>Read fail,please check the path!</source>
        <translation>读取失败，请检查路径！</translation>
    </message>
    <message>
        <source>Warning</source>
        <translation>警告</translation>
    </message>
</context>
<context>
    <name>DataTable</name>
    <message>
        <source>%1 is no number that fits here</source>
        <translation>%1 不是此处可用的数字</translation>
    </message>
</context>
<context>
    <name>DialogAbout</name>
    <message>
        <source>About</source>
        <translation>关于</translation>
    </message>
    <message>
        <source>Designs the user interface of serial display modules</source>
        <translation>串口屏人机界面设计软件</translation>
    </message>
</context>
<context>
    <name>DialogList</name>
    <message>
        <source>Encoder function</source>
        <translation>编码器功能</translation>
    </message>
    <message>
        <source>Click</source>
        <translation>单击</translation>
    </message>
    <message>
        <source>Rotation</source>
        <translation>旋转</translation>
    </message>
    <message>
        <source>Combo</source>
        <translation>组合</translation>
    </message>
    <message>
        <source>Please select a sub-function before setting para</source>
        <translation>请先选择子功能，再设置参数</translation>
    </message>
    <message>
        <source>New</source>
        <translation>新建</translation>
    </message>
    <message>
        <source>Clear</source>
        <translation>清除</translation>
    </message>
</context>
<context>
    <name>DialogModbus</name>
    <message>
        <source>Address</source>
        <translation>设备地址</translation>
    </message>
    <message>
        <source>Function</source>
        <translation>功能码</translation>
    </message>
    <message>
        <source>Register</source>
        <translation>寄存器</translation>
    </message>
    <message>
        <source>WriteAddr</source>
        <translation>变量地址</translation>
    </message>
    <message>
        <source>Quantity</source>
        <translation>数量</translation>
    </message>
    <message>
        <source>Operation</source>
        <translation>操作</translation>
    </message>
    <message>
        <source>Parameter</source>
        <translation>参数</translation>
    </message>
    <message>
        <source>Repeat</source>
        <translation>重复</translation>
    </message>
    <message>
        <source>Response(ms)</source>
        <translation>响应(ms)</translation>
    </message>
    <message>
        <source>Do you need to save command.list?</source>
        <translation>是否保存command.list？</translation>
    </message>
    <message>
        <source>Modbus</source>
        <translation>Modbus</translation>
    </message>
    <message>
        <source>Select</source>
        <translation>选择</translation>
    </message>
    <message>
        <source>Description</source>
        <translation>说明</translation>
    </message>
    <message>
        <source>Load...</source>
        <translation>载入...</translation>
    </message>
    <message>
        <source>Save as...</source>
        <translation>另存为...</translation>
    </message>
    <message>
        <source>insert</source>
        <translation>插入</translation>
    </message>
    <message>
        <source>clone</source>
        <translation>复制</translation>
    </message>
    <message>
        <source>up</source>
        <translation>上移</translation>
    </message>
    <message>
        <source>down</source>
        <translation>下移</translation>
    </message>
    <message>
        <source>delete</source>
        <translation>删除</translation>
    </message>
    <message>
        <source>Row %1 is incomplete. Fill in its empty cells or delete it.</source>
        <translation>第%1行不完整，请填写空白单元格或删除该行。</translation>
    </message>
    <message>
        <source>Select command txt files</source>
        <translation>选择命令文件</translation>
    </message>
    <message>
        <source>file(*.list)</source>
        <translation>文件(*.list)</translation>
    </message>
    <message>
        <source>Save command txt files</source>
        <translation>保存命令文件</translation>
    </message>
</context>
<context>
    <name>DialogProjectSetting</name>
    <message>
        <source>Project Settings</source>
        <translation>工程设置</translation>
    </message>
    <message>
        <source>General</source>
        <translation>基础设置</translation>
    </message>
    <message>
        <source>MCU Type</source>
        <translation>芯片型号</translation>
    </message>
    <message>
        <source>Flash Type</source>
        <translation>Flash 类型</translation>
    </message>
    <message>
        <source>Flash Size</source>
        <translation>Flash 空间大小</translation>
    </message>
    <message>
        <source>Rotate</source>
        <translation>旋转角度</translation>
    </message>
    <message>
        <source>Num of Language</source>
        <translation>语言数量</translation>
    </message>
    <message>
        <source>Backlight</source>
        <translation>背光</translation>
    </message>
    <message>
        <source>Auto Dimming</source>
        <translation>自动背光</translation>
    </message>
    <message>
        <source>Normal (10~63)</source>
        <translation>工作亮度 (10~63)</translation>
    </message>
    <message>
        <source>Hold time (s)</source>
        <translation>进入待机时间 (秒)</translation>
    </message>
    <message>
        <source>Sleep (0~63)</source>
        <translation>待机亮度 (0~63)</translation>
    </message>
    <message>
        <source>Application</source>
        <translation>应用程序设置</translation>
    </message>
    <message>
        <source>RGB Format</source>
        <translation>图片数据格式</translation>
    </message>
    <message>
        <source>RGB Interface panels</source>
        <translation>RGB接口面板</translation>
    </message>
    <message>
        <source>Startup Page</source>
        <translation>开机页面</translation>
    </message>
    <message>
        <source>Needle data type</source>
        <translation>指针图片格式</translation>
    </message>
    <message>
        <source>Gesture data</source>
        <translation>滑动判断距离</translation>
    </message>
    <message>
        <source>Volume (0~16)</source>
        <translation>初始音量 (0~16)</translation>
    </message>
    <message>
        <source>Key with beep</source>
        <translation>蜂鸣器使能</translation>
    </message>
    <message>
        <source>Initialize variable</source>
        <translation>变量初始化</translation>
    </message>
    <message>
        <source>With GBKCode</source>
        <translation>GBK编码添加</translation>
    </message>
    <message>
        <source>aRGB Png</source>
        <translation>aRGB Png</translation>
    </message>
    <message>
        <source>Kept with the project only: the flash image is the same with it and without it</source>
        <translation>仅随工程保存：勾选与否，生成的 Flash 镜像都相同</translation>
    </message>
    <message>
        <source>Page Image Zip</source>
        <translation>页面底图压缩</translation>
    </message>
    <message>
        <source>Byte Swap</source>
        <translation>大端模式(高位在前)</translation>
    </message>
    <message>
        <source>Communication</source>
        <translation>通信参数设置</translation>
    </message>
    <message>
        <source>Baudrate</source>
        <translation>波特率</translation>
    </message>
    <message>
        <source>Parity</source>
        <translation>校验方式</translation>
    </message>
    <message>
        <source>No reply</source>
        <translation>通信无返回值</translation>
    </message>
    <message>
        <source>No CRC padding</source>
        <translation>CRC校验禁用</translation>
    </message>
    <message>
        <source>User defined CMD header</source>
        <translation>用户自定义窗口通讯帧头</translation>
    </message>
    <message>
        <source>Master mode</source>
        <translation>主机模式</translation>
    </message>
    <message>
        <source>Device Addr</source>
        <translation>设备地址</translation>
    </message>
    <message>
        <source>Device Num</source>
        <translation>设备数量</translation>
    </message>
    <message>
        <source>User Information</source>
        <translation>用户信息</translation>
    </message>
    <message>
        <source>User ID</source>
        <translation>用户ID</translation>
    </message>
    <message>
        <source>Version</source>
        <translation>软件版本</translation>
    </message>
    <message>
        <source>TFT panel</source>
        <translation>TFT设置</translation>
    </message>
    <message>
        <source>Horizontal</source>
        <translation>水平</translation>
    </message>
    <message>
        <source>Pixel</source>
        <translation>像素</translation>
    </message>
    <message>
        <source>Vertical</source>
        <translation>垂直</translation>
    </message>
    <message>
        <source>Signal polarity</source>
        <translation>信号极性</translation>
    </message>
    <message>
        <source>Message</source>
        <translation>提示</translation>
    </message>
    <message>
        <source>Modifying the resolution may cause the page to be distorted, are you sure to modify it?</source>
        <translation>修改分辨率可能导致页面变形，确定要修改吗？</translation>
    </message>
</context>
<context>
    <name>DialogTime</name>
    <message>
        <source>Fixed Timestamp</source>
        <translation>指定时间</translation>
    </message>
    <message>
        <source>File Timestamp</source>
        <translation>编译时间设定</translation>
    </message>
</context>
<context>
    <name>DialogVariableInit</name>
    <message>
        <source>Do you need to save ?</source>
        <translation>是否保存？</translation>
    </message>
    <message>
        <source>Variable Initialize</source>
        <translation>变量初始化</translation>
    </message>
    <message>
        <source>Variable initial values</source>
        <translation>变量初始值</translation>
    </message>
    <message>
        <source>Variable address</source>
        <translation>变量地址</translation>
    </message>
    <message>
        <source>Value</source>
        <translation>赋值</translation>
    </message>
    <message>
        <source>edit</source>
        <translation>编辑</translation>
    </message>
    <message>
        <source>delete</source>
        <translation>删除</translation>
    </message>
    <message>
        <source>%1 cannot be read. Type bytes, as in 05 DC, or a text in double quotes.</source>
        <translation>无法识别 %1。请输入字节（如 05 DC），或用双引号括起的文本。</translation>
    </message>
    <message>
        <source>As a number</source>
        <translation>十进制数值</translation>
    </message>
</context>
<context>
    <name>DialogVariablecontrol</name>
    <message>
        <source>Do you need to save ?</source>
        <translation>是否保存？</translation>
    </message>
    <message>
        <source>Variable Association List</source>
        <translation>变量批处理</translation>
    </message>
    <message>
        <source>Number</source>
        <translation>编号</translation>
    </message>
    <message>
        <source>Length</source>
        <translation>长度</translation>
    </message>
    <message>
        <source>Variable address</source>
        <translation>变量地址</translation>
    </message>
    <message>
        <source>Value</source>
        <translation>赋值</translation>
    </message>
    <message>
        <source>ADD</source>
        <translation>添加</translation>
    </message>
    <message>
        <source>DELETE</source>
        <translation>删除</translation>
    </message>
    <message>
        <source>Current page: </source>
        <translation>当前页面:</translation>
    </message>
    <message>
        <source>Current number: </source>
        <translation>当前编号:</translation>
    </message>
</context>
<context>
    <name>DialogWdgVar</name>
    <message>
        <source>WriteAddr Setting</source>
        <translation>变量地址自动分配地址</translation>
    </message>
    <message>
        <source>Paste Auto Address: </source>
        <translation>控件拷贝自动分配地址: </translation>
    </message>
    <message>
        <source>New WriteAddr:</source>
        <translation>自动分配起始地址:</translation>
    </message>
</context>
<context>
    <name>Dialogmaterialaddr</name>
    <message>
        <source>OTA Update Addr</source>
        <translation>OTA升级地址</translation>
    </message>
    <message>
        <source>OTA Update Addr Setting</source>
        <translation>OTA升级地址设置</translation>
    </message>
    <message>
        <source>Start Addr</source>
        <translation>起始地址</translation>
    </message>
    <message>
        <source>Current Material Length</source>
        <translation>当前素材长度</translation>
    </message>
    <message>
        <source>Reserved Length</source>
        <translation>预留长度</translation>
    </message>
    <message>
        <source>Font</source>
        <translation>字库</translation>
    </message>
    <message>
        <source>MultiLanguage</source>
        <translation>多国语言</translation>
    </message>
    <message>
        <source>WAV</source>
        <translation>音频</translation>
    </message>
    <message>
        <source>GIF</source>
        <translation>动画</translation>
    </message>
    <message>
        <source>Image</source>
        <translation>图片</translation>
    </message>
    <message>
        <source>Icon</source>
        <translation>图标</translation>
    </message>
    <message>
        <source>Static Text</source>
        <translation>固定文本</translation>
    </message>
</context>
<context>
    <name>LanguageTextEditor</name>
    <message>
        <source>Do you need to save to the project?</source>
        <translation>是否保存到工程？</translation>
    </message>
    <message>
        <source>LanguageTextEditor Page</source>
        <translation>多语言文本编辑 页面</translation>
    </message>
    <message>
        <source>Name</source>
        <translation>名称</translation>
    </message>
    <message>
        <source>WriteAddr</source>
        <translation>变量地址</translation>
    </message>
    <message>
        <source>WordLength</source>
        <translation>数据长度(word)</translation>
    </message>
</context>
<context>
    <name>WidgetAdjustment</name>
    <message>
        <source>X:</source>
        <translation>X：</translation>
    </message>
    <message>
        <source>Y:</source>
        <translation>Y：</translation>
    </message>
    <message>
        <source>W:</source>
        <translation>宽：</translation>
    </message>
    <message>
        <source>H:</source>
        <translation>高：</translation>
    </message>
    <message>
        <source>Cen-X:</source>
        <translation>中心X：</translation>
    </message>
    <message>
        <source>Cen-Y:</source>
        <translation>中心Y：</translation>
    </message>
    <message>
        <source>Widget adjustment</source>
        <translation>控件调整</translation>
    </message>
</context>
</TS>
