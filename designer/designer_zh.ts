<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>MainWindow</name>
    <message>
        <source>%1 cannot be started: it is missing in %2</source>
        <translation>无法启动 %1：在 %2 中找不到它</translation>
    </message>
    <message>
        <source>Recent projects</source>
        <translation>最近的工程</translation>
    </message>
    <message>
        <source>Language</source>
        <translation>语言</translation>
    </message>
    <message>
        <source>Tool bar</source>
        <translation>工具栏</translation>
    </message>
    <message>
        <source>New project...</source>
        <translation>新建工程...</translation>
    </message>
    <message>
        <source>New</source>
        <translation>新建</translation>
    </message>
    <message>
        <source>Open project...</source>
        <translation>打开工程...</translation>
    </message>
    <message>
        <source>Open</source>
        <translation>打开</translation>
    </message>
    <message>
        <source>Save all</source>
        <translation>全部保存</translation>
    </message>
    <message>
        <source>Save</source>
        <translation>保存</translation>
    </message>
    <message>
        <source>Save current page</source>
        <translation>保存当前页面</translation>
    </message>
    <message>
        <source>Close project</source>
        <translation>关闭工程</translation>
    </message>
    <message>
        <source>Close</source>
        <translation>关闭</translation>
    </message>
    <message>
        <source>Project settings...</source>
        <translation>工程设置...</translation>
    </message>
    <message>
        <source>Settings</source>
        <translation>设置</translation>
    </message>
    <message>
        <source>Exit</source>
        <translation>退出</translation>
    </message>
    <message>
        <source>Load previous step</source>
        <translation>载入上一步</translation>
    </message>
    <message>
        <source>Undo</source>
        <translation>上一步</translation>
    </message>
    <message>
        <source>Load next step</source>
        <translation>载入下一步</translation>
    </message>
    <message>
        <source>Redo</source>
        <translation>下一步</translation>
    </message>
    <message>
        <source>Load latest page cfg</source>
        <translation>载入最近保存的页面</translation>
    </message>
    <message>
        <source>Copy</source>
        <translation>复制</translation>
    </message>
    <message>
        <source>Paste</source>
        <translation>粘贴</translation>
    </message>
    <message>
        <source>Clone</source>
        <translation>克隆</translation>
    </message>
    <message>
        <source>Delete</source>
        <translation>删除</translation>
    </message>
    <message>
        <source>Lock</source>
        <translation>锁定</translation>
    </message>
    <message>
        <source>Unlock</source>
        <translation>解锁</translation>
    </message>
    <message>
        <source>Align left</source>
        <translation>左对齐</translation>
    </message>
    <message>
        <source>Align right</source>
        <translation>右对齐</translation>
    </message>
    <message>
        <source>Align top</source>
        <translation>顶端对齐</translation>
    </message>
    <message>
        <source>Align bottom</source>
        <translation>底端对齐</translation>
    </message>
    <message>
        <source>Same width</source>
        <translation>等宽</translation>
    </message>
    <message>
        <source>Same height</source>
        <translation>等高</translation>
    </message>
    <message>
        <source>Same size</source>
        <translation>大小一致</translation>
    </message>
    <message>
        <source>Space horizontally</source>
        <translation>水平等间距</translation>
    </message>
    <message>
        <source>Space vertically</source>
        <translation>垂直等间距</translation>
    </message>
    <message>
        <source>Zoom in</source>
        <translation>放大</translation>
    </message>
    <message>
        <source>Zoom out</source>
        <translation>缩小</translation>
    </message>
    <message>
        <source>Original size</source>
        <translation>原始大小</translation>
    </message>
    <message>
        <source>Captions in tool bars</source>
        <translation>工具栏显示文字</translation>
    </message>
    <message>
        <source>Emulator</source>
        <translation>模拟器</translation>
    </message>
    <message>
        <source>Command debugger</source>
        <translation>指令调试工具</translation>
    </message>
    <message>
        <source>Debugger</source>
        <translation>调试</translation>
    </message>
    <message>
        <source>Font generator</source>
        <translation>字库生成工具</translation>
    </message>
    <message>
        <source>Sound converter</source>
        <translation>音频转换工具</translation>
    </message>
    <message>
        <source>Picture numbering</source>
        <translation>图片编号工具</translation>
    </message>
    <message>
        <source>About</source>
        <translation>关于</translation>
    </message>
    <message>
        <source>Warning</source>
        <translation>警告</translation>
    </message>
    <message>
        <source>New project</source>
        <translation>新建工程</translation>
    </message>
    <message>
        <source>Open project</source>
        <translation>打开工程</translation>
    </message>
    <message>
        <source>Resolution: %1*%2      </source>
        <translation>分辨率: %1*%2      </translation>
    </message>
    <message>
        <source>UI Page: %1%  </source>
        <translation>设计界面: %1%  </translation>
    </message>
    <message>
        <source>Auto save</source>
        <translation>自动保存</translation>
    </message>
    <message>
        <source>Check project</source>
        <translation>检查工程</translation>
    </message>
    <message>
        <source>Clear project</source>
        <translation>清理工程</translation>
    </message>
    <message>
        <source>  The project has no faults</source>
        <translation>  工程没有问题</translation>
    </message>
    <message>
        <source>  The project has faults: see the log</source>
        <translation>  工程有问题，请查看日志</translation>
    </message>
    <message>
        <source>What is unsaved in the data windows is not checked: save it and check again</source>
        <translation>数据窗口中未保存的内容未经检查：请保存后重新检查</translation>
    </message>
    <message>
        <source>Clean project - Done</source>
        <translation>清理工程完成</translation>
    </message>
    <message>
        <source>Build project</source>
        <translation>编译工程</translation>
    </message>
    <message>
        <source>Build</source>
        <translation>编译</translation>
    </message>
    <message>
        <source>  Building...</source>
        <translation>  正在编译...</translation>
    </message>
    <message>
        <source>  Building, then closing...</source>
        <translation>  正在编译，完成后关闭...</translation>
    </message>
    <message>
        <source>  The build reads these texts: edit them when it is done</source>
        <translation>  编译正在读取这些文本，请在编译完成后编辑</translation>
    </message>
    <message>
        <source>%1 more in Make_error_info.txt</source>
        <translation>其余 %1 项见 Make_error_info.txt</translation>
    </message>
    <message>
        <source>This project has no flash image yet: build it first</source>
        <translation>该工程还没有 Flash 镜像，请先编译</translation>
    </message>
    <message>
        <source>The emulator does not get this flash image: %1 cannot be written</source>
        <translation>模拟器无法获得此 Flash 镜像：无法写入 %1</translation>
    </message>
    <message>
        <source>The flash image is older than the project: build it, and the emulator runs what you see here</source>
        <translation>Flash 镜像早于当前工程：编译后，模拟器将运行您在此看到的内容</translation>
    </message>
    <message>
        <source>The flash image is made, but has faults</source>
        <translation>Flash 镜像已生成，但存在问题</translation>
    </message>
    <message>
        <source>The flash image is ready</source>
        <translation>Flash 镜像已生成</translation>
    </message>
    <message>
        <source>The flash image was not made</source>
        <translation>Flash 镜像未生成</translation>
    </message>
    <message>
        <source>Static texts...</source>
        <translation>固定文本...</translation>
    </message>
    <message>
        <source>Variable association list...</source>
        <translation>变量批处理...</translation>
    </message>
    <message>
        <source>Variable initial values...</source>
        <translation>变量初始值...</translation>
    </message>
    <message>
        <source>Write addresses...</source>
        <translation>变量地址分配...</translation>
    </message>
    <message>
        <source>Modbus commands...</source>
        <translation>Modbus命令...</translation>
    </message>
    <message>
        <source>OTA Update Addr Setting...</source>
        <translation>OTA升级地址设置...</translation>
    </message>
    <message>
        <source>File timestamp...</source>
        <translation>编译时间设定...</translation>
    </message>
    <message>
        <source>&amp;File</source>
        <translation>文件(&amp;F)</translation>
    </message>
    <message>
        <source>&amp;Edit</source>
        <translation>编辑(&amp;E)</translation>
    </message>
    <message>
        <source>&amp;Page</source>
        <translation>页面(&amp;P)</translation>
    </message>
    <message>
        <source>&amp;Arrange</source>
        <translation>排列(&amp;A)</translation>
    </message>
    <message>
        <source>&amp;Data</source>
        <translation>数据(&amp;D)</translation>
    </message>
    <message>
        <source>&amp;View</source>
        <translation>视图(&amp;V)</translation>
    </message>
    <message>
        <source>&amp;Tools</source>
        <translation>工具(&amp;T)</translation>
    </message>
    <message>
        <source>&amp;Help</source>
        <translation>帮助(&amp;H)</translation>
    </message>
</context>
<context>
    <name>PageTable</name>
    <message>
        <source>Do you want to clean these pages?</source>
        <translation>确定要清空这些页面吗？</translation>
    </message>
    <message>
        <source>Do you want to clean the page?</source>
        <translation>确定要清空该页面吗？</translation>
    </message>
    <message>
        <source>Message</source>
        <translation>提示</translation>
    </message>
    <message>
        <source>Do you want to delete the page? Undo cannot bring it back</source>
        <translation>确定要删除该页面吗？删除后无法撤销</translation>
    </message>
    <message>
        <source>Warning</source>
        <translation>警告</translation>
    </message>
    <message>
        <source>Page</source>
        <translation>页码</translation>
    </message>
    <message>
        <source>Name</source>
        <translation>名称</translation>
    </message>
    <message>
        <source>NewPage</source>
        <translation>新建页面</translation>
    </message>
    <message>
        <source>ClonePage</source>
        <translation>克隆页面</translation>
    </message>
    <message>
        <source>CleanPage</source>
        <translation>清空页面</translation>
    </message>
    <message>
        <source>DeletePage</source>
        <translation>删除页面</translation>
    </message>
</context>
<context>
    <name>ProjectDialogs</name>
    <message>
        <source>Warning</source>
        <translation>警告</translation>
    </message>
</context>
<context>
    <name>Session</name>
    <message>
        <source>Last abnormal exit, need to restore the last state?</source>
        <translation>上次异常退出，是否恢复到上次的状态？</translation>
    </message>
    <message>
        <source>Message</source>
        <translation>提示</translation>
    </message>
    <message>
        <source>%1 is open in another window</source>
        <translation>%1 已在另一个窗口中打开</translation>
    </message>
    <message>
        <source>%1 may still be open on the computer %2. Open it all the same?</source>
        <translation>%1 可能仍在计算机 %2 上打开。仍要打开吗？</translation>
    </message>
    <message>
        <source>Another program changed these files since they were opened:
%1
Replace them?</source>
        <translation>以下文件打开后已被其他程序更改：
%1
要替换它们吗？</translation>
    </message>
    <message>
        <source>Auto Save %1</source>
        <translation>自动保存 %1</translation>
    </message>
    <message>
        <source>Saved %1</source>
        <translation>已保存 %1</translation>
    </message>
    <message>
        <source>Save the changes to %1?</source>
        <translation>是否保存对 %1 的修改？</translation>
    </message>
    <message>
        <source>Warning</source>
        <translation>警告</translation>
    </message>
    <message>
        <source>%1 is open on the computer %2. If it is not, delete the file %3</source>
        <translation>%1 已在计算机 %2 上打开。如果没有打开，请删除文件 %3</translation>
    </message>
    <message>
        <source>The last state could not be restored. It is kept: open the project again to restore it</source>
        <translation>无法恢复上次的状态。该状态已保留：请重新打开工程进行恢复</translation>
    </message>
    <message>
        <source>There is no settings file %1, so the project has default settings now. Look for its settings under another name</source>
        <translation>没有设置文件 %1，工程现在使用默认设置。请查找以其他名称保存的设置</translation>
    </message>
</context>
<context>
    <name>StartPage</name>
    <message>
        <source>New project...</source>
        <translation>新建工程...</translation>
    </message>
    <message>
        <source>Open project...</source>
        <translation>打开工程...</translation>
    </message>
    <message>
        <source>Recent projects</source>
        <translation>最近的工程</translation>
    </message>
</context>
<context>
    <name>ToolPalette</name>
    <message>
        <source>Text</source>
        <translation>文本</translation>
    </message>
    <message>
        <source>Pictures</source>
        <translation>图形</translation>
    </message>
    <message>
        <source>Buttons</source>
        <translation>按钮</translation>
    </message>
    <message>
        <source>Input</source>
        <translation>输入</translation>
    </message>
    <message>
        <source>Menus</source>
        <translation>菜单</translation>
    </message>
    <message>
        <source>More</source>
        <translation>其他</translation>
    </message>
    <message>
        <source>With another controller (Project settings): %1</source>
        <translation>更换控制器后可用（工程设置）：%1</translation>
    </message>
</context>
<context>
    <name>WidgetTable</name>
    <message>
        <source>Page</source>
        <translation>页面</translation>
    </message>
    <message>
        <source>Widget</source>
        <translation>控件</translation>
    </message>
    <message>
        <source>Name</source>
        <translation>名称</translation>
    </message>
</context>
</TS>
