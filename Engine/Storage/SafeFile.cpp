#include "Engine/Storage/SafeFile.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace
{
using std::filesystem::path;

class OpenFile
{
public:
    OpenFile(const path& file, int flags) : file(file), handle(open(file.c_str(), flags | O_CLOEXEC, 0600))
    {
        if (handle < 0)
            Fail("cannot open");
    }
    ~OpenFile() { close(handle); }

    // Waits until no other program writes to the file. False when it has got another name meanwhile.
    bool Lock()
    {
        while (flock(handle, LOCK_EX) != 0)
            if (errno != EINTR)
                Fail("cannot lock");
        struct stat opened, named;
        return fstat(handle, &opened) == 0 && stat(file.c_str(), &named) == 0 && opened.st_dev == named.st_dev &&
               opened.st_ino == named.st_ino;
    }

    void Write(std::string_view content)
    {
        if (ftruncate(handle, 0) != 0)
            Fail("cannot empty");
        while (!content.empty())
        {
            const ssize_t written = write(handle, content.data(), content.size());
            if (written >= 0)
                content.remove_prefix(written);
            else if (errno != EINTR)
                Fail("cannot write");
        }
    }

    void Flush()
    {
        if (fsync(handle) != 0)
            Fail("cannot flush");
    }

private:
    [[noreturn]] void Fail(const char* what) const
    {
        throw std::filesystem::filesystem_error(what, file, {errno, std::generic_category()});
    }

    path file;
    int handle;
};
}

void SafeFile::Write(const path& file, std::string_view content)
{
    const path folder = file.has_parent_path() ? file.parent_path() : path(".");
    std::filesystem::create_directories(folder);
    const path fresh = file.string() + ".new";
    for (bool isWritten = false; !isWritten;)
    {
        OpenFile stream(fresh, O_WRONLY | O_CREAT);
        if (!stream.Lock())
            continue;
        stream.Write(content);
        stream.Flush();
        std::filesystem::rename(fresh, file); // while it is locked: nobody else writes to what has this name
        isWritten = true;
    }
    OpenFile(folder, O_RDONLY).Flush(); // the new name, too
}
