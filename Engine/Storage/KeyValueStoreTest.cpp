#include "Engine/Storage/KeyValueStore.h"

#include "Engine/Log/Log.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
class KeyValueStoreTest : public testing::Test
{
protected:
    ~KeyValueStoreTest() override { std::filesystem::remove_all(folder); }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("store-" + std::to_string(getpid()));
    std::filesystem::path file = folder / "deeper" / "Saved.json";
};
}

TEST_F(KeyValueStoreTest, FindsItsValuesAgain)
{
    {
        KeyValueStore store(file);
        EXPECT_FALSE(store.Has("money"));
        store.SetInt("money", -5);
        store.SetText("name", "\"Zoë\"\n");
        store.SetText("gone", "x");
        store.Remove("gone");
        EXPECT_TRUE(store.SaveNow());
        store.SetInt("money", 7); // never saved
    }
    const KeyValueStore store(file);
    EXPECT_EQ(store.GetInt("money"), -5);
    EXPECT_EQ(store.GetText("name"), "\"Zoë\"\n");
    EXPECT_EQ(store.GetText("money", "none"), "none") << "an entry of the other kind counts as missing";
    EXPECT_FALSE(store.Has("gone"));
}

TEST_F(KeyValueStoreTest, ABackgroundSaveIsFinishedAtTheEnd)
{
    {
        KeyValueStore store(file);
        for (int i = 0; i <= 100; ++i)
        {
            store.SetInt("last", i);
            store.Save();
        }
    }
    EXPECT_EQ(KeyValueStore(file).GetInt("last"), 100);
}

TEST_F(KeyValueStoreTest, AnAbruptEndLeavesOneWholeState)
{
    constexpr int entries = 300;
    for (int end = 0; end < 8; ++end)
    {
        const pid_t child = fork();
        if (child == 0)
        {
            KeyValueStore store(file);
            for (int round = store.GetInt("0") + 1;; ++round)
            {
                for (int i = 0; i < entries; ++i)
                    store.SetInt(std::to_string(i), round);
                store.SaveNow();
            }
        }
        while (!std::filesystem::exists(file))
            usleep(1'000);
        usleep(10'000 + end * 1'700);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        const KeyValueStore store(file);
        for (int i = 1; i < entries; ++i)
            ASSERT_EQ(store.GetInt(std::to_string(i)), store.GetInt("0"));
    }
    EXPECT_GT(KeyValueStore(file).GetInt("0"), 0);
}

TEST_F(KeyValueStoreTest, TwoProgramsOnOneFileLeaveAWholeOne)
{
    constexpr int entries = 300;
    std::vector<pid_t> children;
    for (int program = 0; program < 2; ++program)
        if (children.push_back(fork()); children.back() == 0)
        {
            KeyValueStore store(file);
            bool isWritten = true;
            for (int round = 0; round < 150; ++round)
            {
                for (int i = 0; i < entries + program * 50; ++i) // of different length
                    store.SetInt(std::to_string(i), round);
                isWritten = store.SaveNow() && isWritten;
            }
            _exit(isWritten ? 0 : 1);
        }
    for (const pid_t child : children)
    {
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_EQ(status, 0) << "a program could not write";
    }
    EXPECT_EQ(KeyValueStore(file).GetInt("0"), 149);
    EXPECT_FALSE(std::filesystem::exists(file.string() + ".damaged1"));
}

TEST_F(KeyValueStoreTest, WhatCannotBeReadIsPutAside)
{
    std::filesystem::create_directories(file.parent_path());
    for (const std::string damage : {"{\"money\": 5", "[]", ""})
    {
        std::ofstream(file) << damage;
        KeyValueStore store(file);
        EXPECT_FALSE(store.Has("money"));
        EXPECT_TRUE(store.SaveNow());
    }
    std::string text;
    std::getline(std::ifstream(file.string() + ".damaged1"), text);
    EXPECT_EQ(text, "{\"money\": 5") << "a second damaged file doesn't replace the first one's copy";
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged3"));

    // It is there, but can't be opened as a file.
    std::filesystem::remove(file);
    std::filesystem::create_directory(file);
    std::ofstream(file / "precious") << "x";
    EXPECT_TRUE(KeyValueStore(file).SaveNow());
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged4/precious"));
}

TEST_F(KeyValueStoreTest, WhatMayNotBeOpenedStaysWhereItIs)
{
    std::filesystem::create_directories(file.parent_path());
    std::filesystem::create_symlink(file, file); // refused to the superuser, too
    int errors = 0;
    Log::SetListener([&](Log::Level, std::string_view) { return ++errors, false; });
    KeyValueStore store(file);
    Log::SetListener(nullptr);
    EXPECT_EQ(errors, 1);
    EXPECT_TRUE(store.HasFailed() && store.IsLocked());
    EXPECT_FALSE(store.SaveNow());
    EXPECT_TRUE(std::filesystem::is_symlink(file));
}

TEST_F(KeyValueStoreTest, KeepsACopyOfEachDamagedEntry)
{
    KeyValueStore store;
    for (const char* text : {"a", "a", "b"})
    {
        store.SetText("items", text);
        store.KeepCopy("items");
    }
    store.SetText("items", "fresh");
    EXPECT_EQ(store.GetText("items.damaged1"), "a");
    EXPECT_EQ(store.GetText("items.damaged2"), "b");
    EXPECT_FALSE(store.Has("items.damaged3"));
}

TEST_F(KeyValueStoreTest, AFailureToWriteIsTold)
{
    int errors = 0;
    Log::SetListener([&](Log::Level, std::string_view) { return ++errors, false; });
    KeyValueStore store("/dev/null/Saved.json");
    EXPECT_FALSE(store.SaveNow());
    Log::SetListener(nullptr);
    EXPECT_EQ(errors, 1);
}
