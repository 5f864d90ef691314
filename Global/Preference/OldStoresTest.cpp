#include "Global/Preference/ICryptographyManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/QuietAchievements.h"
#include "Global/Testing/QuietTracking.h"
#include "Global/Testing/ServicesTest.h"

namespace
{
// What older releases left on the device.
class OldStoresTest : public ServicesTest
{
protected:
    void StartGame()
    {
        StartServices(LoadSceneManager + "," + Preferences + R"(, "DatabaseManager", "SlotsManager",
            "GameStatisticsManager", "StorageManager",
            {"class": "OldPrefsConvertManager", "gemPref": "old gems"})");
    }
    int Gems() { return Bean<IStorageManager>().Gems(); }
};
}

TEST_F(OldStoresTest, APlainStoreIsEncryptedEvenAfterAnInterruption)
{
    KeyValueStore& store = KeyValueStore::Main();
    const std::vector<std::pair<std::string, std::string>> plain{
        {"Keys", R"({"$content":["level","BoughtItems","gone"],"$type":"list of text"})"},
        {"level", R"({"$content":7,"$type":"int"})"},
        {"BoughtItems", R"({"Currency/Gems":30,"$type":"map from text to int"})"},
    };
    StartGame();
    std::vector<std::string> encrypted;
    for (const auto& [key, text] : plain)
        encrypted.push_back(Bean<ICryptographyManager>().Encrypt(text));

    for (size_t done = 0; done <= plain.size(); ++done)
    {
        EndProgram();
        store.Close();
        for (size_t i = 0; i < plain.size(); ++i)
            store.SetText(plain[i].first, i < done ? encrypted[i] : plain[i].second);
        StartGame();
        EXPECT_EQ(Bean<IPreferenceManager>().LoadValue("level", 0), 7) << "interrupted after " << done;
        EXPECT_EQ(Gems(), 30);
        EXPECT_EQ(store.GetInt("version"), 3);
        for (const auto& [key, text] : plain)
            EXPECT_NE(store.GetText(key), text);
    }
}

TEST_F(OldStoresTest, OldGemsAreTakenOverOnce)
{
    const struct
    {
        const char* old;
        int gems;
    } cases[] = {{"50", 60}, {"-5", 10}, {"9999999999", INT32_MAX}, {"many", 10}, {"", 10}};
    for (const auto& [old, gems] : cases)
    {
        EndProgram();
        KeyValueStore::Main().Close();
        StartGame();
        Bean<IStorageManager>().SetGems(10);
        Bean<IPreferenceManager>().SaveValue("OldPrefsWasChecked", false);
        EndProgram();

        KeyValueStore::Main().SetText("old gems", old);
        for (int start = 1; start <= 2; ++start)
        {
            StartGame();
            EXPECT_EQ(Gems(), gems) << old << " at start " << start;
            EndProgram();
        }
    }
}
