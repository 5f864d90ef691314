#include "Engine/Storage/SafeFile.h"

#include <cerrno>
#include <fcntl.h>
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

    void Write(std::string_view content)
    {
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
    {
        OpenFile stream(fresh, O_WRONLY | O_CREAT | O_TRUNC);
        stream.Write(content);
        stream.Flush();
    }
    std::filesystem::rename(fresh, file);
    OpenFile(folder, O_RDONLY).Flush(); // the new name, too
}
