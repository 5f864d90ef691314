#include "Engine/Time/DateTime.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/ICryptographyManager.h"
#include "Global/Preference/IJSONSerializer.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/Threads/IMainThreadExecutor.h"

#include <fstream>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

NAMED_ENUM(TestColour, Red = 1, Green = 5)

struct TestWeapon
{
    int level = 0;
    std::vector<std::string> mods;

    void Describe(Fields& fields) { fields("level", level)("mods", mods); }
    bool operator==(const TestWeapon&) const = default;
};

namespace
{
using Counts = std::map<std::string, int>;

class PreferenceManagerTest : public ServicesTest
{
protected:
    void StartGame()
    {
        StartServices(LoadSceneManager +
                      R"(, "MainThreadExecutor", "JSONSerializer", "CryptographyManager",
            {"class": "SerializationKeyBuilder", "prefix": "game.", "postfix": "keys"}, "PreferenceVersionManager",
            "PreferenceManager")");
        names = "game." + Bean<ICryptographyManager>().Encrypt("names");
    }

    IPreferenceManager& Preferences() { return Bean<IPreferenceManager>(); }

    void Play(float seconds)
    {
        for (float time = 0.0f; time < seconds; time += 0.1f)
            world.RunFrame(0.1f);
    }

    // Whether a write that has begun brings this text. The store's own thread takes its time.
    bool Arrives(const std::string& key, const std::string& text)
    {
        for (int i = 0; i < 10'000; ++i)
        {
            world.RunFrame(0.0f);
            if (OnDevice(key).find(text) != std::string::npos)
                return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return false;
    }

    std::string OnDevice(const std::string& key)
    {
        return Bean<ICryptographyManager>().Decrypt(KeyValueStore::Main().GetText(names + key));
    }

    std::string names; // begin those of all entries
};
}

TEST_F(PreferenceManagerTest, ValuesOfAllTypesComeBack)
{
    for (const bool isSaving : {true, false})
    {
        StartGame();
        const auto check = [&](const char* key, const auto& value)
        {
            if (isSaving)
                Preferences().SaveValue(key, value);
            else
                EXPECT_EQ(Preferences().LoadValue(key, std::decay_t<decltype(value)>{}), value) << key;
        };
        check("bool", true);
        check("int", INT32_MIN);
        check("long", int64_t{1} << 62);
        check("float", 0.1f);
        check("text", std::string("\"Zoë\"\n$type"));
        check("date", DateTime(2024, 2, 29, 23, 59, 59, DateTime::Zone::Utc));
        check("enum", TestColour::Green);
        check("list", std::vector<std::string>{"a", "", "b"});
        check("bools", std::vector<bool>{true, false});
        check("set", std::set<std::string>{"x", "y"});
        check("map", Counts{{"Ammo/9mm", 30}, {"", -1}});
        check("empty map", Counts{});
        check("dates", std::map<std::string, DateTime>{{"chest", DateTime(2024, 1, 1)}});
        check("enum map", std::map<TestColour, int>{{TestColour::Red, 3}});
        check("record", TestWeapon{3, {"scope"}});
        check("records", std::map<std::string, TestWeapon>{{"Weapon/Pistol", {1, {}}}});
        EndProgram();
    }
}

TEST_F(PreferenceManagerTest, EntriesAreEncryptedTextsWithTheirTypes)
{
    StartGame();
    Preferences().SaveValue("count", 5);
    Preferences().SaveValue("items", Counts{{"a", 1}});
    Preferences().LoadValue<Counts>("nothing");
    Preferences().EmergencySave();
    EXPECT_EQ(OnDevice("count"), R"({"$content":5,"$type":"int"})");
    EXPECT_EQ(OnDevice("items"), R"({"a":1,"$type":"map from text to int"})");
    EXPECT_EQ(OnDevice("nothing"), "null");
    EXPECT_EQ(OnDevice("keys"), R"({"$content":["count","items","nothing"],"$type":"list of text"})");
}

TEST_F(PreferenceManagerTest, WhatPlayersHaveSavedStaysReadable)
{
    constexpr const char* examples[] = {
        R"({"$content":true,"$type":"bool"})",
        R"({"$content":5,"$type":"int"})",
        R"({"$content":0.5,"$type":"float"})",
        R"({"$content":"Quests/Rosa","$type":"text"})",
        R"({"$content":"2024-02-29T23:59:59.0000000Z","$type":"DateTime"})",
        R"({"$content":"En","$type":"LanguageType"})",
        R"({"$content":"Buttons","$type":"UIVehicleControlType"})",
        R"({"$content":"Joystick","$type":"UIVehicleControlType"})",
        R"({"rewardName":"Currency/Money","count":500,"$type":"Reward"})",
        R"({"rewardExp":100,"rewards":[{"rewardName":"Currency/Money","count":500}],"$type":"RewardContainer"})",
        R"({"$content":[1,0],"$type":"list of int"})",
        R"({"$content":["Kick",""],"$type":"list of text"})",
        R"({"$content":["Weapon/Melee/Fist"],"$type":"set of text"})",
        R"({"Ammo/9mm":45,"$type":"map from text to int"})",
        R"({"Pistol":0.5,"$type":"map from text to float"})",
        R"({"Hotel":"2024-02-29T23:59:59.0000000Z","$type":"map from text to DateTime"})",
        R"({"Weapon/Pistol/G71":{"totalExp":340,"achievedLevel":2,"additionalPoints":0,"spendPoints":1},"$type":"map from text to WeaponProgressionInfo"})",
        R"({"Car":{"ActorParam":"CarActor","Time":60},"$type":"map from text to GameplayTrackingManager::ActorTrack"})",
        R"({"PlayerDied":3,"$type":"map from TrackingId to int"})",
        // Only tests store these.
        R"({"$content":[true],"$type":"list of bool"})",
        R"({"$content":4611686018427387904,"$type":"long int"})",
    };
    StartGame();
    const auto& serializer = Bean<IJSONSerializer>();
    std::set<std::string> types;
    for (const char* saved : examples)
    {
        const StoredValue value = serializer.Deserialize(saved);
        EXPECT_EQ(serializer.Serialize(value), saved);
        types.insert(value.Type()->Name());
    }
    for (const auto& [name, type] : StoredType::All())
        EXPECT_TRUE(types.contains(name) || name.find("Test") != std::string::npos)
            << "An example of each stored type belongs above, and stays. None is there for: " << name;
}

TEST_F(PreferenceManagerTest, NumbersConvertAndOtherTypesDoNot)
{
    StartGame();
    IPreferenceManager& preferences = Preferences();
    preferences.SaveValue("half", 2.5f);
    preferences.SaveValue("more", 3.5f);
    preferences.SaveValue("items", Counts{{"a", 1}});
    EXPECT_EQ(preferences.LoadValue("half", 0), 2);
    EXPECT_EQ(preferences.LoadValue("more", 0), 4);
    EXPECT_EQ(preferences.LoadValue("half", false), true);
    KeyValueStore::Main().SetText(
        names + "new", Bean<ICryptographyManager>().Encrypt(R"({"level":3,"colour":"red","$type":"TestWeapon"})"));
    EXPECT_EQ(preferences.LoadValue("new", TestWeapon{}).level, 3) << "a later version may know more fields";
    using OtherOrder = std::map<std::string, int, std::less<>>;
    EXPECT_EQ(preferences.LoadValue("items", OtherOrder{}), (OtherOrder{{"a", 1}}));
    EXPECT_EQ(preferences.LoadValue("half", "default"), "default");
    EXPECT_EQ(preferences.LoadValue("items", 3), 3);
    EXPECT_EQ(preferences.LoadValue("items", 0), 3);
}

TEST_F(PreferenceManagerTest, WritesOftenEvenInAPausedGame)
{
    StartGame();
    Time::SetScale(0.0f);
    Preferences().SaveValue("level", 1);
    Play(0.1f);
    EXPECT_TRUE(Arrives("level", ":1,"));
    Preferences().SaveValue("level", 2);
    Play(1.5f);
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    world.RunFrame(0.0f);
    EXPECT_NE(OnDevice("level").find(":1,"), std::string::npos);
    Play(1.0f);
    EXPECT_TRUE(Arrives("level", ":2,"));

    Preferences().SaveValue("level", 3);
    World::SetApplicationPaused(true);
    EXPECT_NE(OnDevice("level").find(":3,"), std::string::npos) << "the game may end in the background";
}

TEST_F(PreferenceManagerTest, WritesBeforeASceneLoads)
{
    ContentFiles::Define("Scenes/LocationA", R"({"objects": []})");
    StartGame();
    Play(0.1f);
    Bean<ILoadSceneManager>().LoadScene("LocationA", SceneLoadMode::Additive, false);
    Play(1.3f);
    Preferences().SaveValue("level", 1);
    Play(0.3f);
    EXPECT_NE(OnDevice("level").find(":1,"), std::string::npos);
}

TEST_F(PreferenceManagerTest, ALateWriteNeverReplacesANewerOne)
{
    StartGame();
    Preferences().SaveValue("money", 1);
    world.RunFrame(0.1f);
    std::this_thread::sleep_for(std::chrono::milliseconds(50)); // the write of 1 is ready but has not run
    Preferences().SaveValue("money", 2);
    Preferences().SaveValue("gems", 3);
    Preferences().EmergencySave();
    Play(1.0f);
    EXPECT_NE(OnDevice("money").find(":2,"), std::string::npos);
    EXPECT_NE(OnDevice("keys").find("gems"), std::string::npos);
}

TEST_F(PreferenceManagerTest, AValueInPlaceIsReadWhenItIsWritten)
{
    Counts items{{"a", 1}};
    StartGame();
    Preferences().SaveInPlace("items", items);
    items["a"] = 2;
    EXPECT_EQ(Preferences().LoadValue("items", Counts{}), items);
    EndProgram();
    StartGame();
    EXPECT_EQ(Preferences().LoadValue("items", Counts{}), items);
}

TEST_F(PreferenceManagerTest, OneValueThatCannotBeWrittenLeavesTheOthersAlone)
{
    StartGame();
    Preferences().SaveValue("broken", std::string("\xff"));
    Preferences().SaveValue("whole", 1);
    Play(0.1f);
    EXPECT_TRUE(Arrives("whole", ":1,"));
    ExpectError("cannot be written");
}

TEST_F(PreferenceManagerTest, DamageCostsOnlyWhatIsDamaged)
{
    StartGame();
    Preferences().SaveValue("a", 1);
    Preferences().SaveValue("b", 2);
    EndProgram();

    KeyValueStore::Main().SetText(names + "a", "rubbish");
    StartGame();
    EXPECT_TRUE(Preferences().HasValue("a"));
    EXPECT_EQ(Preferences().LoadValue("a", 7), 7);
    EXPECT_EQ(KeyValueStore::Main().GetText(names + "a.damaged1"), "rubbish");
    EXPECT_EQ(Preferences().LoadValue("b", 7), 2);
    const std::string b = KeyValueStore::Main().GetText(names + "b");
    EXPECT_EQ(Preferences().LoadValue("b", "text"), "text") << "it holds another type";
    EXPECT_EQ(KeyValueStore::Main().GetText(names + "b.damaged1"), b);
    EndProgram();

    KeyValueStore::Main().SetText(names + "b", b);
    KeyValueStore::Main().SetText(names + "keys", "cnViYmlzaA==");
    StartGame();
    EXPECT_TRUE(Preferences().HasValue("b"));
    EXPECT_EQ(Preferences().LoadValue("b", 7), 2);
    EXPECT_EQ(Preferences().LoadValue("c", 9), 9);
    EndProgram();

    KeyValueStore::Main().SetInt(names + "b", 5);
    StartGame();
    EXPECT_EQ(Preferences().LoadValue("b", 7), 7) << "a bare number is none of ours";
    EXPECT_EQ(KeyValueStore::Main().GetInt(names + "b.damaged2"), 5);
}

TEST_F(PreferenceManagerTest, EachCipherHasAGameOfItsOwn)
{
    const auto cipher = [](char lastOfIv, char key)
    {
        return R"({"ivKeyHex": ")" + std::string(31, '1') + lastOfIv + R"(", "aesKeyHex": ")" + std::string(64, key) +
               "\"}";
    };
    const std::string right = cipher('1', '2');
    const auto play = [this](const std::string& cipher, int money)
    {
        ContentFiles::Define("Config/SaveCipher", cipher);
        StartGame();
        const int saved = Preferences().LoadValue("money", 0);
        Preferences().SaveValue("money", money);
        EndProgram();
        return saved;
    };
    for (const std::string& wrong : {cipher('2', '2'), cipher('1', '3')})
    {
        KeyValueStore& store = KeyValueStore::Main();
        store.Close();
        EXPECT_EQ(play(right, 100), 0);
        EXPECT_EQ(play(wrong, 5), 0);
        EXPECT_EQ(play(right, 200), 100);
        EXPECT_EQ(play(wrong, 6), 5);
        EXPECT_EQ(play(right, 300), 200);

        // As an older release left it
        const std::string list = store.GetText(names + "keys"), money = store.GetText(names + "money");
        store.Close();
        store.SetText("game.keys", list);
        store.SetText("game.money", money);
        play(wrong, 7);
        EXPECT_EQ(play(right, 400), 300);
        EXPECT_EQ(play(wrong, 8), 7);
        store.SetText(names + "money", "rubbish");
        EXPECT_EQ(play(wrong, 9), 0) << "an older value came back";
        EXPECT_EQ(play(right, 500), 400);
    }
}

// Somebody goes back to it, plays on there and returns.
TEST_F(PreferenceManagerTest, AnOlderGameIsTakenOverAsAWhole)
{
    KeyValueStore& store = KeyValueStore::Main();
    const auto playOlderRelease = [&](int count)
    {
        const auto write = [&](const std::string& key, const std::string& json)
        { store.SetText("game." + key, Bean<ICryptographyManager>().Encrypt(json)); };
        const std::string value = R"({"$content":)" + std::to_string(count) + R"(,"$type":"int"})";
        write("keys", R"({"$content":["money","quests"],"$type":"list of text"})");
        write("money", value);
        write("quests", value);
        if (count > 1)
            write("record", value);
        EndProgram();
    };
    const auto expectGame = [&](int money, int quests)
    {
        StartGame();
        EXPECT_EQ(Preferences().LoadValue("money", 0), money);
        EXPECT_EQ(Preferences().LoadValue("quests", 0), quests);
    };
    StartGame();
    playOlderRelease(1);
    expectGame(1, 1);
    Preferences().SaveValue("money", 10);
    playOlderRelease(2);
    expectGame(10, 1);
    EXPECT_EQ(Preferences().LoadValue("record", 0), 0);

    // As one release left it, which took over only what changed
    EndProgram();
    store.Remove(names + "quests");
    expectGame(10, 2);
    playOlderRelease(3);
    expectGame(10, 2);
}

TEST_F(PreferenceManagerTest, WhatTheDiskRefusedIsWrittenOnceThereIsRoom)
{
    const auto folder = std::filesystem::temp_directory_path() / ("full-" + std::to_string(getpid()));
    std::ofstream(folder) << "in the way";
    KeyValueStore& store = KeyValueStore::Main();
    store.Open(folder / "Saved.json");
    StartGame();
    Preferences().SaveValue("count", 5);
    const auto playUntil = [&](bool hasFailed)
    {
        for (int i = 0; i < 10'000 && store.HasFailed() != hasFailed; ++i)
        {
            world.RunFrame(0.1f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    playUntil(true);
    ExpectError("Saved data");
    Play(10.0f);

    std::filesystem::remove(folder);
    playUntil(false);
    EXPECT_EQ(KeyValueStore(folder / "Saved.json").GetText(names + "count"), store.GetText(names + "count"));
    EndProgram();
    store.Close();
    std::filesystem::remove_all(folder);
}

TEST_F(PreferenceManagerTest, AKillAtTrueSpeedLosesThreeSecondsAtMost)
{
    using Clock = std::chrono::steady_clock;
    const auto folder = std::filesystem::temp_directory_path() / ("ended-" + std::to_string(getpid()));
    const auto sinceStart = [start = Clock::now()]
    { return std::chrono::duration<float>(Clock::now() - start).count(); };
    const pid_t child = fork();
    if (child == 0)
    {
        KeyValueStore::Main().Open(folder / "Saved.json");
        StartGame();
        Time::SetScale(0.0f);
        for (float last = sinceStart();;)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
            const float now = sinceStart();
            Preferences().SaveValue("time", now);
            world.RunFrame(now - std::exchange(last, now));
        }
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(6500));
    const float end = sinceStart();
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);

    KeyValueStore::Main().Open(folder / "Saved.json");
    StartGame();
    EXPECT_GT(Preferences().LoadValue("time", 0.0f), end - 3.0f);
    EndProgram();
    KeyValueStore::Main().Close();
    std::filesystem::remove_all(folder);
}

// Kills a playing program again and again at random moments. Each run goes on where the last one was cut off.
TEST_F(PreferenceManagerTest, AKilledProgramLosesOnlyTheLastSeconds)
{
    constexpr int flushFrames = 20; // of 0.1 s
    constexpr int writeFrames = 5;  // for a flush to reach the disk, below
    constexpr int values = 20;
    const auto folder = std::filesystem::temp_directory_path() / ("killed-" + std::to_string(getpid()));
    const auto file = folder / "Saved.json";

    struct Progress
    {
        int frame;
        int bought; // saved at once
    };
    const auto frameOnDisk = [&]
    {
        const std::string text = KeyValueStore(file).GetText(names + "value0");
        return text.empty() ? 0 : Bean<IJSONSerializer>().Deserialize<int>(Bean<ICryptographyManager>().Decrypt(text));
    };
    const auto play = [&](int pipe)
    {
        KeyValueStore::Main().Open(file);
        StartGame();
        Progress now{Preferences().LoadValue("value0", 0), Preferences().LoadValue("bought", 0)};
        for (int frames = 1;; ++frames)
        {
            ++now.frame;
            for (int i = 0; i < values; ++i)
                Preferences().SaveValue("value" + std::to_string(i), now.frame);
            if (frames % 100 == 20)
            {
                Preferences().SaveValue("bought", now.bought + 1);
                Preferences().EmergencySave();
                ++now.bought;
            }
            world.RunFrame(0.1f);
            [[maybe_unused]] const auto size = write(pipe, &now, sizeof(now));

            // Frames are much shorter here than in a game, the disk isn't faster.
            const auto start = std::chrono::steady_clock::now();
            while (frames % flushFrames == writeFrames && frameOnDisk() < now.frame - writeFrames)
            {
                world.RunFrame(0.0f);
                if (std::chrono::steady_clock::now() - start > std::chrono::seconds(10))
                    _exit(1);
            }
        }
    };

    std::srand(1);
    Progress last{};
    for (int round = 0; round < 40; ++round)
    {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        const pid_t child = fork();
        if (child == 0)
            play(pipe[1]);
        close(pipe[1]);
        for (int frames = std::rand() % 80; frames >= 0; --frames)
            ASSERT_GT(read(pipe[0], &last, sizeof(last)), 0) << "nothing was written in time";
        usleep(std::rand() % 2'000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(pipe[0], &last, sizeof(last)) == sizeof(last))
        {
        }
        close(pipe[0]);

        KeyValueStore::Main().Open(file);
        StartGame();
        EXPECT_GE(Preferences().LoadValue("bought", 0), last.bought);
        for (int i = 0; i < values; ++i)
            EXPECT_GE(Preferences().LoadValue("value" + std::to_string(i), 0), last.frame - flushFrames - writeFrames);
        EndProgram();
        KeyValueStore::Main().Close();
    }
    EXPECT_GT(last.frame, 100);
    std::filesystem::remove_all(folder);
}
