/*
 * Runs the manager against a test server and checks downloads, scenes with their content, and
 * failures. Archive builds small tar files in memory, and SetUp lists them for the manager with
 * their digests. The tests then run the world frame by frame until the answers are in. The flag
 * isOut makes the server fail, and requests counts what reached it.
 */
#include "Engine/Data/Assets.h"
#include "Engine/Device/Application.h"
#include "Engine/Security/Digest.h"
#include "Engine/Testing/TestServer.h"
#include "Global/NetworkResources/DownloadErrorException.h"
#include "Global/NetworkResources/NetworkResourcesManager.h"
#include "Global/Testing/ServicesTest.h"

#include <atomic>
#include <chrono>
#include <filesystem>
#include <fstream>

namespace
{
// A note that comes with a bundle.
class BundledNote final : public Asset
{
public:
    void Describe(Fields& fields) override { fields("text", text); }
    std::string text;
};
const AssetClass<BundledNote> noteClass{"BundledNote"};

std::string Archive(const std::string& name, const std::string& content)
{
    std::string header(512, '\0');
    header.replace(0, name.size(), name);
    // The size is written as eleven octal digits: the 41 bytes of the note become "00000000051".
    header.replace(124, 11, fmt::format("{:011o}", content.size()));
    header[156] = '0';
    header.replace(257, 5, "ustar");
    std::string archive = header + content;
    // Fills the last block up to 512 bytes and adds two empty blocks as the end mark. For the
    // note, 512 + 41 = 553 bytes round up to 1024, and the archive has 2048.
    archive.resize((archive.size() + 511) / 512 * 512 + 1024);
    return archive;
}

const std::string notes = Archive("Note.json", R"({"class": "BundledNote", "text": "Hello"})");
// The path starts with "./" while the manager looks for "Scenes/", so reading the archive has to
// drop that prefix.
const std::string island = Archive("./Scenes/Island.json", R"({"objects": [{"name": "Palm"}]})");

class NetworkResourcesTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        // Bundles on the disk outlast a test and would count as downloaded in the next one.
        NetworkResourcesManager::ClearDownloadedBundles();
        // Doubled braces are literal ones for fmt. "Changed" is served the notes but lists the
        // digest of the island, so its check has to fail.
        StartServices(fmt::format(
            R"({{"class": "NetworkResourcesManager",
                "ContentBundles": [{{"BundleName": "Notes", "BundleURL": "{0}/notes", "Digest": "{1}"}},
                                   {{"BundleName": "Changed", "BundleURL": "{0}/notes", "Digest": "{2}"}}],
                "SceneBundles": [{{"BundleName": "Island", "BundleURL": "{0}/island", "Digest": "{2}",
                                   "ContentBundlesNames": ["Notes"]}}]}})",
            server.url, DigestOf(notes), DigestOf(island)));
    }

    static std::string DigestOf(const std::string& content)
    {
        const std::string file = Application::DataFolder() + "/Digest";
        // The unnamed stream closes at the end of this statement, so the file is complete before
        // it is read again.
        std::ofstream(file, std::ios::binary) << content;
        return DigestOfFile(file);
    }

    INetworkResourcesManager& Resources() { return Bean<INetworkResourcesManager>(); }

    // Asks until it is there.
    template <class Ask>
    void WaitFor(Ask ask)
    {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!ask() && std::chrono::steady_clock::now() < end)
        {
            // The pause gives the server real time to answer, and the frame lets the waiting
            // download go on.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            world.RunFrame(0.01f);
        }
        // Asks once more after success, so the answer must stay true when repeated.
        EXPECT_TRUE(ask());
    }

    // Both stand before the server because its handler uses them: members are built in this order
    // and destroyed in reverse.
    std::atomic<bool> isOut = false;
    std::atomic<int> requests = 0;
    TestServer server{[this](const std::string& request)
                      {
                          ++requests;
                          return isOut ? Answer("404 Not Found", "gone")
                                       : Answer("200 OK", request.starts_with("GET /notes") ? notes : island);
                      }};
};
}

TEST_F(NetworkResourcesTest, ThingsComeOutOfBundles)
{
    EXPECT_FALSE(Resources().GetContentBundleDownloadedStatus("Notes", false));
    world.Run(0.1f);
    EXPECT_EQ(requests, 0);
    // Null as the bundle is not there yet, but this call starts the download, so the wait below
    // need not.
    EXPECT_EQ(Resources().GetObjectFromBundle<BundledNote>("Notes", "Note"), nullptr);
    WaitFor([&] { return Resources().GetContentBundleDownloadedStatus("Notes", false); });
    EXPECT_EQ(Resources().GetObjectFromBundle<BundledNote>("Notes", "Note")->text, "Hello");
    EXPECT_THROW(Resources().GetObjectFromBundle<BundledNote>("Notes", "Other"), std::invalid_argument);
    EXPECT_THROW(Resources().GetContentBundleDownloadedStatus("Nothing", true), std::invalid_argument);
}

TEST_F(NetworkResourcesTest, ScenesComeWithWhatTheyNeed)
{
    WaitFor([&] { return Resources().GetContentBundleDownloadedStatus("Notes", true); });
    float progress;
    EXPECT_FALSE(Resources().GetSceneBundleDownloadedStatus("Island", progress, false));
    // The notes count 1 and the island 0, which makes half.
    EXPECT_FLOAT_EQ(progress, 0.5f);
    EXPECT_EQ(Resources().GetSceneFromBundle("Island"), "");
    WaitFor([&] { return Resources().GetSceneBundleDownloadedStatus("Island", false); });
    // The second round shows that the archives can be opened again after they were closed. The
    // note can be found only between handing out the scene and loading it.
    for (int i = 0; i < 2; ++i)
    {
        EXPECT_EQ(Resources().GetSceneFromBundle("Island"), "Island");
        EXPECT_TRUE(ContentFiles::Exists("Note"));
        world.LoadScene("Island");
        EXPECT_TRUE(Scenes::FindObject("Palm"));
        EXPECT_FALSE(ContentFiles::Exists("Note"));
    }
}

TEST_F(NetworkResourcesTest, FailuresAreToldOnceAndLeaveNothing)
{
    // Also true if the bundle arrives after all. For "Changed" the count of files at the end would
    // reveal that.
    const auto fails = [&](const char* bundle)
    {
        try
        {
            return Resources().GetContentBundleDownloadedStatus(bundle, true);
        }
        catch (const DownloadErrorException&)
        {
            return true;
        }
    };
    isOut = true;
    // The error is thrown just once, so isDone remembers it. Without that, the last question of
    // WaitFor would start a new download and get false.
    WaitFor([&, isDone = false]() mutable { return isDone = isDone || fails("Notes"); });
    isOut = false;
    WaitFor([&] { return Resources().GetContentBundleDownloadedStatus("Notes", true); });

    WaitFor([&, isDone = false]() mutable { return isDone = isDone || fails("Changed"); });
    int files = 0;
    for ([[maybe_unused]] const auto& file :
         std::filesystem::directory_iterator(NetworkResourcesManager::GetBundleDirectory()))
        ++files;
    // Only "Notes" is left: neither "Changed" nor an unfinished file remains.
    EXPECT_EQ(files, 1);
}
