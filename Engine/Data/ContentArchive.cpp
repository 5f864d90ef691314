#include "Engine/Data/ContentArchive.h"

#include "Engine/Data/DataReader.h"

#include <fstream>
#include <sstream>

// The archive is a row of headers, each followed by its file, both filled up to whole blocks.
namespace
{
constexpr size_t Block = 512;

std::string TextAt(const std::string& data, size_t place, size_t length)
{
    const std::string text = data.substr(place, length);
    return text.substr(0, text.find('\0'));
}

// Numbers are octal.
size_t NumberAt(const std::string& data, size_t place, size_t length)
{
    size_t number = 0;
    for (const char digit : TextAt(data, place, length))
        if (digit >= '0' && digit <= '7')
            number = number * 8 + static_cast<size_t>(digit - '0');
    return number;
}
}

ContentArchive::ContentArchive(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    if (!file || !(text << file.rdbuf()))
        throw DataError("There is no archive '" + path + "'");
    const std::string data = std::move(text).str();

    for (size_t header = 0; header + Block <= data.size() && data[header] != '\0';)
    {
        if (data.compare(header + 257, 5, "ustar") != 0)
            throw DataError("The archive '" + path + "' is damaged");
        const size_t size = NumberAt(data, header + 124, 12), start = header + Block;
        if (size > data.size() - start)
            throw DataError("The archive '" + path + "' is cut off");
        const std::string folder = TextAt(data, header + 345, 155);
        std::string name = (folder.empty() ? "" : folder + "/") + TextAt(data, header, 100);
        if (name.starts_with("./"))
            name.erase(0, 2);
        const char kind = data[header + 156];
        if (kind == '0' || kind == '\0')
            files[name] = data.substr(start, size);
        header = start + (size + Block - 1) / Block * Block;
    }
}
