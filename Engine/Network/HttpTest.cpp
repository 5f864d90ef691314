/*
 * Tests Http and HttpDownload against local servers whose handlers receive the request text and
 * return the answer. Handlers write to variables of the test by reference, so these are declared
 * before the server that uses them. The tests cover what is sent, which redirections are followed,
 * the limits for size and time, and which files a download leaves behind.
 */
#include "Engine/Network/Http.h"
#include "Engine/Testing/TestServer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <fstream>
#include <future>
#include <unistd.h>

using namespace std::chrono_literals;

TEST(HttpTest, SendsHeadersAndBody)
{
    std::string request;
    TestServer server(
        [&](const std::string& text)
        {
            // Kept so that the raw text can be checked after Post has returned.
            request = text;
            // The additional blanks and the capitals check that values are trimmed and names put
            // in lower case.
            return Answer("201 Created", "done", "X-Kind:  test \r\n");
        });
    const HttpAnswer answer = Http::Post({.url = server.url + "/save", .headers = {{"Auth-Token", "abc"}}}, "{}");
    EXPECT_EQ(answer.status, 201);
    EXPECT_EQ(answer.body, "done");
    EXPECT_EQ(answer.headers.at("x-kind"), "test");
    EXPECT_TRUE(request.starts_with("POST /save HTTP/1.1\r\n")) << request;
    EXPECT_NE(request.find("Auth-Token: abc\r\n"), std::string::npos) << request;
    EXPECT_TRUE(request.ends_with("\r\n\r\n{}")) << request;
}

TEST(HttpTest, FollowsRedirectionsWithinTheHostOnly)
{
    bool isOtherAsked = false;
    // Sets the flag before answering, so even a request whose answer is thrown away would be
    // noticed.
    TestServer other([&](const std::string&) { return isOtherAsked = true, Answer("200 OK", "stolen"); });
    TestServer server(
        [&](const std::string& request)
        {
            // This body must not turn up before "here" in the final answer.
            if (request.starts_with("GET /near"))
                return Answer("302 Found", "elsewhere", "Location: /here\r\n");
            if (request.starts_with("GET /here"))
                return Answer("200 OK", "here");
            // Only the port differs from the first server's, which is enough to make it another
            // origin.
            return Answer("302 Found", "", "Location: " + other.url + "/\r\n");
        });
    EXPECT_EQ(Http::Get({.url = server.url + "/near"}).body, "here");
    const HttpAnswer answer = Http::Get({.url = server.url + "/far"});
    EXPECT_FALSE(answer.HasAnswer());
    EXPECT_FALSE(answer.error.empty());
    EXPECT_FALSE(isOtherAsked);
}

TEST(HttpTest, RefusesWhatIsTooLargeOrTooSlow)
{
    TestServer large([](const std::string&) { return Answer("200 OK", std::string(5000, 'x')); });
    // The body has 5000 bytes: a limit of 4999 refuses it, one of 5000 just lets it pass.
    EXPECT_FALSE(Http::Get({.url = large.url, .largestAnswer = 4999}).HasAnswer());
    EXPECT_EQ(Http::Get({.url = large.url, .largestAnswer = 5000}).body.size(), 5000u);

    std::promise<void> givenUp;
    const std::future<void> end = givenUp.get_future();
    // The handler waits until the client has given up, so the answer cannot come within the 50 ms;
    // the 5 seconds only keep a failing test from hanging.
    TestServer slow([&](const std::string&) { return end.wait_for(5s), Answer("200 OK", ""); });
    EXPECT_FALSE(Http::Get({.url = slow.url, .timeoutMilliseconds = 50}).HasAnswer());
    // Lets the handler go on at once instead of waiting out its time.
    givenUp.set_value();

    EXPECT_FALSE(Http::Get({.url = "file:///etc/hostname"}).HasAnswer());
}

TEST(HttpTest, ADownloadedFileAppearsWhenCompleteAndNotTooLarge)
{
    TestServer server(
        [](const std::string& request)
        { return request.starts_with("GET /city") ? Answer("200 OK", "houses") : Answer("404 Not Found", "no"); });
    // The process number keeps test runs at the same time apart.
    const auto folder = std::filesystem::temp_directory_path() / ("http-" + std::to_string(getpid()));
    const auto finish = [](const HttpDownload& download)
    {
        while (!download.IsDone())
            std::this_thread::sleep_for(1ms);
    };

    // "houses" has 6 bytes, exactly the limit.
    HttpDownload city(server.url + "/city", folder / "city", 6);
    finish(city);
    EXPECT_FALSE(city.HasFailed()) << city.Error();
    EXPECT_EQ(city.Progress(), 1.0f);
    std::string content;
    std::getline(std::ifstream(folder / "city"), content);
    EXPECT_EQ(content, "houses");

    // One fails by its status, the other because 6 bytes exceed the limit of 5.
    HttpDownload missing(server.url + "/sea", folder / "sea", 6), large(server.url + "/city", folder / "town", 5);
    finish(missing);
    finish(large);
    EXPECT_TRUE(missing.HasFailed());
    EXPECT_TRUE(large.HasFailed());
    // Only "city" is left, so failed downloads have removed their ".part" files too.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
    std::filesystem::remove_all(folder);
}
