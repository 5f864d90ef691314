#pragma once

#include <string>

class ContentArchive;

// The game's data files, named by their path in Content/. A name without an ending means a .json file. Names that begin
// with "Config/", what an operator sets, or "Demos/" lie in the folder of that name beside Content/.
namespace ContentFiles
{
// Fails with a DataError when the file is missing or its name leads out of the folder.
std::string Read(const std::string& name);
bool Exists(const std::string& name);

// The path of a file on disk, for libraries that open files themselves.
std::string PathOf(const std::string& name);

// An archive's files can be read until it is closed, where there is none of that name yet. Not sounds and fonts, whose
// libraries open files themselves. Fails with a DataError when it cannot be read.
const ContentArchive& OpenArchive(const std::string& path);
void CloseArchive(const std::string& path);

// Files that exist in memory only and go before those on disk, for tests.
void Define(const std::string& name, std::string text);
void ForgetDefined();
}
