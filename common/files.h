// Reading and writing whole files, and listing the folders of a project.
#pragma once

#include <QByteArray>
#include <QStringList>
#include <QTemporaryFile>
#include <optional>

// What reading a file gave. That it is not there and that it cannot be read are two answers: whoever writes
// or deletes afterwards may take only the first for an empty file.
template <class Content> class FileRead
{
public:
    FileRead(std::optional<Content> content, bool isMissing)
        : content(std::move(content))
        , missing(isMissing)
    {
    }

    explicit operator bool() const { return content.has_value(); }
    const Content &operator*() const { return *content; }
    const Content *operator->() const { return &*content; }
    bool operator==(const FileRead &) const = default;
    bool operator==(const Content &other) const { return content == other; }

    bool isMissing() const { return missing; }
    std::optional<Content> emptyIfMissing() const { return missing ? Content() : content; }
    Content emptyIfUnread() const { return content.value_or(Content()); } // for whoever only looks

private:
    std::optional<Content> content;
    bool missing;
};

bool isFileMissing(const QString &path); // not where nobody can tell

// What is no file cannot be read: a pipe could keep the program waiting for ever.
FileRead<QByteArray> readFile(const QString &path);
qint64 fileSizeOf(const QString &path); // 0 for a missing file

bool syncFile(const QString &path); // waits until the disk has its bytes

// Written whole or not at all; false leaves the old file untouched. All that write here replace a link
// instead of the file that it leads to: in a project from somebody else that can be any file of the user.
bool writeFile(const QString &path, const QByteArray &bytes);
// The same without waiting for the disk, for what can be made again. It outlives the program's end at any
// moment; only a power failure can lose it.
bool writeFileUnsynced(const QString &path, const QByteArray &bytes);
// The same for each step of the user: on ext4 and XFS a power failure leaves it whole.
bool writeWorkingCopy(const QString &path, const QByteArray &bytes);
// The same for what nothing could replace: other disks are waited for.
bool writeLastingCopy(const QString &path, const QByteArray &bytes);
bool renameLastingCopy(const QString &from, const QString &to);

bool removeFile(const QString &path); // for good, as `writeFile` writes

bool copyFile(const QString &from, const QString &to);

class UnsyncedFile : public QTemporaryFile // for writing in pieces; nothing is there before `commit`
{
public:
    explicit UnsyncedFile(const QString &path);
    void expect(qint64 size); // taking the room at once makes writing faster
    bool commit();

private:
    const QString path;
    bool expects = false; // what is not filled is given back
};

enum class LineEnd { Lf, CrLf };
enum class ByteOrderMark { No, Yes };

// UTF-8, else the whole file as GBK; carriage returns dropped; a final line end makes no empty line.
FileRead<QStringList> readTextLines(const QString &path);
QStringList textLines(const QByteArray &bytes);
bool writeText(const QString &path, const QString &text, ByteOrderMark mark, LineEnd end = LineEnd::Lf);

// All listings are sorted by name without regard to case: of files with one number the first counts.
QStringList listFolderEntries(const QString &folder);
QStringList listPictureFilesWithPng(const QString &folder); // names of *.jpeg, *.jpg, *.bmp and *.png
QStringList listFontFiles(const QString &folder);           // paths below the folder: "03_Font16.bin"
QStringList listWavBins(const QString &folder);
bool isWavBin(const QString &name);  // else that listing leaves it out
bool isWavFile(const QString &path); // by its content, whatever it is called

// Files in a folder and below it as paths relative to it, "2.png" before "10.png".
QStringList listFilesBelow(const QString &folder, const QStringList &patterns);
void sortNaturally(QStringList &names);

bool isLinkedFolder(const QString &path); // what it holds may be another project's

// The file itself, or the one whose name differs only in case; the path as given when there is neither.
QString findFile(const QString &path);

// Where the programs share their small files: their own folder when it can be written, else the user's.
QString applicationFolder(); // ends in "/"

// Small files of that folder in which a program leaves a path, for its next start or for another program.
QString rememberedPath(const QString &fileName);                 // empty without one
bool rememberPath(const QString &fileName, const QString &path); // else none: an old one would mislead
inline const QString emulatedImageFile = QStringLiteral("currentbin_path.ini"); // what the emulator shall run

// A folder of the project that the designer opened last or started a tool for: "FontBin/", or "" for the
// project's own. Empty when there is none that can be written.
QString folderOfLastProject(const QString &name);
