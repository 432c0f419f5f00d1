<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="zh_CN" sourcelanguage="en">
<context>
    <name>LanguageTextEditor</name>
    <message>
        <source>defaultLanguage</source>
        <translation>默认语言</translation>
    </message>
    <message>
        <source>Language</source>
        <translation>语言</translation>
    </message>
</context>
<context>
    <name>Project</name>
    <message>
        <source>This is illegal uiprj</source>
        <translation>非法的工程文件</translation>
    </message>
    <message>
        <source>This project file is empty: </source>
        <translation>该工程文件是空的：</translation>
    </message>
    <message>
        <source>Can&apos;t open this file: </source>
        <translation>无法打开文件：</translation>
    </message>
    <message>
        <source>Save the file failed</source>
        <translation>保存文件失败</translation>
    </message>
    <message>
        <source>%1 could not be read, so it is not saved</source>
        <translation>%1 无法读取，因此未保存</translation>
    </message>
    <message>
        <source>%1 has no file, so it is empty</source>
        <translation>%1 没有文件，因此是空白页面</translation>
    </message>
    <message>
        <source>This folder already holds a project: choose another one</source>
        <translation>该文件夹中已有工程，请选择其他文件夹</translation>
    </message>
    <message>
        <source>%1 is a project of the previous format. Convert it with Sarnic and open the new project</source>
        <translation>%1 是旧格式的工程。请先用 Sarnic 转换，再打开转换后的新工程</translation>
    </message>
    <message>
        <source>A project has at most %1 pages</source>
        <translation>一个工程最多有 %1 个页面</translation>
    </message>
    <message>
        <source>A project keeps its first page</source>
        <translation>工程必须保留第一个页面</translation>
    </message>
</context>
</TS>
