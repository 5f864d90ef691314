#pragma once

#include <stdexcept>

// The last download of a bundle has failed. Asking again starts another one.
class DownloadErrorException final : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};
