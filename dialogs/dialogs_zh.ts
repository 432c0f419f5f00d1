<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>DataDialog</name>
    <message>
        <source>Quit</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Save the file failed</source>
        <translation>保存文件失败</translation>
    </message>
    <message>
        <source>Read fail,please check the path!</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Warning</source>
        <translation>警告</translation>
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
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Click</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Rotation</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Combo</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Please select a sub-function before setting para</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>New</source>
        <translation>新建</translation>
    </message>
    <message>
        <source>Clear</source>
        <translation type="unfinished"></translation>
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
    <name>LanguageTextEditor</name>
    <message>
        <source>Do you need to save to the project?</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LanguageTextEditor Page</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Name</source>
        <translation>名称</translation>
    </message>
    <message>
        <source>WriteAddr</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>WordLength</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>WidgetAdjustment</name>
    <message>
        <source>X:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Y:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>W:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>H:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Cen-X:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Cen-Y:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Widget adjustment</source>
        <translation type="unfinished"></translation>
    </message>
</context>
</TS>
