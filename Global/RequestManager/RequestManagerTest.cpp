#include "Common/Logger/MainThreadLogger.h"
#include "Engine/Testing/TestServer.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/RequestManager/BaseRequest.h"
#include "Global/RequestManager/IRequestManager.h"
#include "Global/RequestManager/RequestSpamChecker.h"
#include "Global/Testing/QuietAnalytics.h"
#include "Global/Testing/ServicesTest.h"

#include <optional>

using namespace std::chrono_literals;

namespace
{
class RequestManagerTest : public ServicesTest
{
protected:
    void StartGame(const std::string& address, const std::string& retryTimeouts, const std::string& token = "secret")
    {
        ContentFiles::Define("Config/TimeService", R"({"address": ")" + address + "\"}");
        ContentFiles::Define("Config/RemoteConfig", R"({"TimeServiceAccessToken": ")" + token + "\"}");
        StartAsConfigured(retryTimeouts);
    }

    void StartAsConfigured(const std::string& retryTimeouts = "[100]")
    {
        StartServices(LoadSceneManager + R"(, "MainThreadExecutor", "ExternalThreadExecuter", "JSONSerializer",
            "SharedPreferencesManager", "PrimaryAnalyticsManager", "FileRemoteConfigService", "RemoteConfigManager",
            {"class": "RequestManager", "retryTimeouts": )" +
                      retryTimeouts + "}");
        world.RunFrame(0.0f);
    }

    GetTimeResponse Ask()
    {
        std::optional<GetTimeResponse> answer;
        Bean<IRequestManager>().GetServerTimeRequest([&](const GetTimeResponse& response) { answer = response; },
                                                     EventContextType::Global);
        const auto start = std::chrono::steady_clock::now();
        while (!answer && std::chrono::steady_clock::now() - start < 20s)
        {
            world.RunFrame(0.0f);
            std::this_thread::sleep_for(1ms);
        }
        EXPECT_TRUE(answer) << "no callback";
        return answer.value_or(GetTimeResponse());
    }
};

class PostingRequest final : public BaseRequest<GetTimeResponse>
{
public:
    PostingRequest(const std::string& url, const RequestBaseParams& params) : BaseRequest(params) { request.url = url; }

private:
    std::string_view GetName() const override { return "PostingRequest"; }
    GetTimeResponse PerformRequest(int, const std::stop_token&) override { return Post(request, R"({"zone": 2})"); }

    HttpRequest request;
};
}

TEST_F(RequestManagerTest, AsShippedTheDeviceTellsTheTime)
{
    ContentFiles::ForgetDefined();
    StartAsConfigured();
    SimulatedClock::Start(DateTime(2031, 2, 3, 4));
    const GetTimeResponse response = Ask();
    SimulatedClock::Stop();
    EXPECT_TRUE(response.IsOk());
    EXPECT_EQ(response.DateTimeUTC(), DateTime(2031, 2, 3, 4));
}

TEST_F(RequestManagerTest, ARequestMayPostAText)
{
    const TestServer server(
        [](const std::string& request)
        {
            EXPECT_TRUE(request.starts_with("POST ") && request.ends_with(R"({"zone": 2})")) << request;
            return Answer("200 OK", R"({"message": 7})");
        });
    StartAsConfigured();
    RequestSpamChecker checker;
    MainThreadLogger logger;
    const RequestBaseParams params{{5000}, Bean<IJSONSerializer>(), checker, logger};
    const GetTimeResponse response = PostingRequest(server.url, params).PerformReliableRequest({});
    EXPECT_TRUE(response.IsOk());
    EXPECT_EQ(response.message, 7);
}

TEST_F(RequestManagerTest, TheLogNamesTheRequestAndItsFailure)
{
    class LastError final : public ILogger
    {
    public:
        void Log(std::string_view) override {}
        void LogWarning(std::string_view) override {}
        void LogError(std::string_view message) override { text = message; }
        std::string text;
    } logger;
    const TestServer server([](const std::string&) { return Answer("415 Unsupported Media Type", ""); });
    StartAsConfigured();
    RequestSpamChecker checker;
    const RequestBaseParams params{{5000}, Bean<IJSONSerializer>(), checker, logger};
    PostingRequest(server.url, params).PerformReliableRequest({});
    EXPECT_EQ(logger.text, "PostingRequest error. HTTP code: UnsupportedMediaType, ");
}

TEST_F(RequestManagerTest, UnderstandsOnlyGoodAnswers)
{
    std::atomic<int> askedElsewhere = 0;
    const TestServer elsewhere(
        [&](const std::string&)
        {
            ++askedElsewhere;
            return Answer("200 OK", R"({"message": 1700000000000})");
        });

    const std::string good = R"({"message": 1700000000000, "zone": "UTC"})";
    const struct
    {
        const char* name;
        std::string reply;
        int milliseconds;
        int attempts;
        bool isOk;
        int httpCode;
    } cases[] = {
        {"good", Answer("200 OK", good), 0, 1, true, 200},
        {"failure", Answer("500 Internal Server Error", good), 0, 2, false, 500},
        {"slow", Answer("200 OK", good), 400, 2, false, 0},
        {"huge", Answer("200 OK", good + std::string(100'000, ' ')), 0, 2, false, 0},
        {"redirection", Answer("302 Found", "", "Location: " + elsewhere.url + "/getTime_1_0\r\n"), 0, 2, false, 0},
        {"garbage", Answer("200 OK", "<html>"), 0, 1, false, 200},
        {"no object", Answer("200 OK", "1700000000000"), 0, 1, false, 200},
        {"a text", Answer("200 OK", R"({"message": "1700000000000"})"), 0, 1, false, 200},
        {"before all time", Answer("200 OK", R"({"message": -5})"), 0, 1, false, 200},
        {"after all time", Answer("200 OK", R"({"message": 9000000000000000000})"), 0, 1, false, 200},
        {"nothing", Answer("200 OK", ""), 0, 1, false, 200},
    };
    for (const auto& test : cases)
    {
        std::atomic<int> asked = 0;
        const TestServer server(
            [&](const std::string& request)
            {
                ++asked;
                EXPECT_TRUE(request.starts_with("GET /getTime_1_0 ")) << request;
                EXPECT_NE(request.find("Auth-Token: secret\r\n"), std::string::npos);
                std::this_thread::sleep_for(std::chrono::milliseconds(test.milliseconds));
                return test.reply;
            });
        const bool isSlow = test.milliseconds > 0;
        StartGame(server.url, isSlow ? "[50, 50]" : "[5000, 5000]");
        const GetTimeResponse response = Ask();
        if (!isSlow) // else it may not have seen them all
        {
            EXPECT_EQ(asked, test.attempts) << test.name;
        }
        EXPECT_EQ(response.IsOk(), test.isOk) << test.name;
        EXPECT_EQ(response.httpCode, test.httpCode) << test.name;
        if (test.isOk)
        {
            EXPECT_EQ(response.DateTimeUTC(), DateTime(2023, 11, 14, 22, 13, 20));
        }
        EndProgram();
    }
    EXPECT_EQ(askedElsewhere, 0) << "the token went to a stranger";
}

TEST_F(RequestManagerTest, AnswersWithoutATokenOrAttempts)
{
    StartGame("http://127.0.0.1:1", "[100]", "");
    std::string message;
    Bean<IRequestManager>().GetServerTimeRequest(
        [&](const GetTimeResponse& response) { message = response.GetErrorMessage(); }, EventContextType::Global);
    EXPECT_EQ(message, "HTTP code: 0, No access token") << "at once";
    EXPECT_FALSE(Bean<IRequestManager>().IsInitialized());

    EndProgram();
    StartGame("http://127.0.0.1:1", "[]");
    EXPECT_FALSE(Ask().IsOk());
}

TEST_F(RequestManagerTest, TheEleventhRequestInAMinuteIsRefused)
{
    const RequestSpamChecker::Moment start{};
    RequestSpamChecker checker;
    for (int i = 0; i < 10; ++i)
        EXPECT_TRUE(checker.TrySend(start + i * 1s));
    EXPECT_FALSE(checker.TrySend(start + 60s));
    EXPECT_TRUE(checker.TrySend(start + 60s + 1ms));
    EXPECT_FALSE(checker.TrySend(start + 61s));

    StartGame("http://127.0.0.1:1", "[50, 50, 50, 50, 50, 50, 50, 50, 50, 50, 50]");
    EXPECT_EQ(Ask().errorMessage, "Too many requests. Ignoring GetTimeResponse");
}
