#include "Global/Preference/ICryptographyManager.h"
#include "Global/Testing/ServicesTest.h"

using CryptographyManagerTest = ServicesTest;

TEST_F(CryptographyManagerTest, TellsWhatIsWrongWithItsKeys)
{
    const std::string key = "\"0a0B " + std::string(60, '7') + "\"", iv = "\"" + std::string(32, '0') + "\"";
    const struct
    {
        std::string config;
        const char* message;
    } cases[] = {
        {"{\"aesKeyHex\": " + key + ", \"ivKeyHex\": " + iv + "}", nullptr},
        {"{\"aesKeyHex\": " + iv + ", \"ivKeyHex\": " + iv + "}", "aesKeyHex must be 32 bytes"},
        {"{\"aesKeyHex\": " + key + "}", "ivKeyHex must be 16 bytes"},
        {"{\"aesKeyHex\": \"" + std::string(64, 'g') + "\", \"ivKeyHex\": " + iv + "}", "aesKeyHex must be 32 bytes"},
        {"{\"key\": 1}", "there is no such field"},
    };
    StartServices("\"CryptographyManager\"");
    auto& manager = Bean<ICryptographyManager>();
    EXPECT_EQ(manager.Decrypt(manager.Encrypt("")), "");
    EXPECT_EQ(manager.Decrypt(manager.Encrypt("\xEF\xBB\xBFmarked")), "marked");
    for (const auto& [config, message] : cases)
    {
        ContentFiles::Define("Config/SaveCipher", config);
        std::string error;
        try
        {
            manager.Init();
        }
        catch (const std::exception& exception)
        {
            error = exception.what();
        }
        if (message)
            EXPECT_NE(error.find(message), std::string::npos) << error;
        else
            EXPECT_EQ(error, "");
    }
}
