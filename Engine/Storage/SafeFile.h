#pragma once

#include <filesystem>
#include <string_view>

namespace SafeFile
{
// Replaces a file as a whole and waits until it is on disk: after an abrupt end there is the old or the new one. Makes
// missing folders. Fails with a std::filesystem::filesystem_error and leaves the old file.
void Write(const std::filesystem::path& file, std::string_view content);
}
