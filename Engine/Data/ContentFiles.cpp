#include "Engine/Data/ContentFiles.h"

#include "Engine/Data/ContentArchive.h"
#include "Engine/Data/DataReader.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

namespace
{
const std::string folder = "Content"; // below the working folder
std::map<std::string, std::string> defined;
std::map<std::string, ContentArchive> archives; // by their paths

std::string WithEnding(const std::string& name)
{
    return std::filesystem::path(name).has_extension() ? name : name + ".json";
}

const std::string* FindInArchives(const std::string& name)
{
    for (const auto& [path, archive] : archives)
        if (const auto found = archive.Files().find(WithEnding(name)); found != archive.Files().end())
            return &found->second;
    return nullptr;
}

bool LeadsOut(const std::string& name)
{
    const std::filesystem::path path(name);
    return path.is_absolute() || std::find(path.begin(), path.end(), "..") != path.end();
}
}

std::string ContentFiles::PathOf(const std::string& name)
{
    if (LeadsOut(name))
        throw DataError("File name '" + name + "' leads out of the content");
    const bool isBeside = name.starts_with("Config/") || name.starts_with("Demos/");
    return folder + (isBeside ? "/../" : "/") + WithEnding(name);
}

std::string ContentFiles::Read(const std::string& name)
{
    if (const auto found = defined.find(WithEnding(name)); found != defined.end())
        return found->second;
    std::ifstream file(PathOf(name), std::ios::binary);
    if (const std::string* packed = file ? nullptr : FindInArchives(name))
        return *packed;
    if (!file)
        throw DataError("There is no file '" + name + "'");
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
}

bool ContentFiles::Exists(const std::string& name)
{
    return defined.contains(WithEnding(name)) || FindInArchives(name) ||
           (!LeadsOut(name) && std::filesystem::is_regular_file(PathOf(name)));
}

const ContentArchive& ContentFiles::OpenArchive(const std::string& path)
{
    return archives.try_emplace(path, path).first->second;
}

void ContentFiles::CloseArchive(const std::string& path)
{
    archives.erase(path);
}

void ContentFiles::Define(const std::string& name, std::string text)
{
    defined[WithEnding(name)] = std::move(text);
}

void ContentFiles::ForgetDefined()
{
    defined.clear();
}
