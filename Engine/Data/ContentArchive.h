#pragma once

#include <map>
#include <string>

// Data files in one file, as `tar --format=ustar` packs them.
class ContentArchive
{
public:
    // Fails with a DataError for a file that is missing or damaged.
    explicit ContentArchive(const std::string& path);

    // By their names in Content/, with endings.
    const std::map<std::string, std::string>& Files() const { return files; }

private:
    std::map<std::string, std::string> files;
};
