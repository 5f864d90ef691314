#pragma once

#include <string>

// The SHA-256 digest of a file as 64 small hexadecimal digits; empty when it cannot be read.
std::string DigestOfFile(const std::string& path);
