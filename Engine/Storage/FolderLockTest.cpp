#include "Engine/Storage/FolderLock.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

TEST(FolderLockTest, KeepsOthersOutUntilItsProgramIsKilled)
{
    const auto folder = std::filesystem::temp_directory_path() / ("lock-" + std::to_string(getpid()));
    const pid_t first = fork();
    if (first == 0)
    {
        const FolderLock lock(folder);
        raise(SIGSTOP);
        _exit(0);
    }
    waitpid(first, nullptr, WUNTRACED);
    EXPECT_TRUE(FolderLock(folder).IsRefused());
    kill(first, SIGKILL);
    waitpid(first, nullptr, 0);
    EXPECT_FALSE(FolderLock(folder).IsRefused());
    std::filesystem::remove(folder);

    EXPECT_FALSE(FolderLock("/dev/null/Saved").IsRefused()) << "one may play where nothing can be saved";
}
