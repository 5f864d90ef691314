#pragma once

#include <filesystem>

// Keeps a folder for one program. The system holds the lock and leaves no file, so it goes with the program, however
// that ends.
class FolderLock
{
public:
    // Makes the folder if it is missing.
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

    // Somebody else has it. Not so where the folder can't be opened or its disk knows no locks.
    bool IsRefused() const { return isRefused; }

private:
    int handle = -1;
    bool isRefused = false;
};
