#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <variant>
#include <vector>

class Fields;

// Where reports go.
struct ReportAddress
{
    std::string address; // over HTTPS; with none, reports stay on the device
    std::string key;     // of the game at the service

    void Describe(Fields& fields);
};

// Posts reports of the game in the background, in their order, as JSON. Without the player's consent or an address none
// leaves the device. May be called from any thread.
class ReportPost
{
public:
    using Values = std::vector<std::pair<std::string, std::variant<std::string, int64_t, double, bool>>>;

    // What --log-analytics asks for: a line in the log for every report, sent or not. Values that identify the player
    // are left out.
    static inline bool isLogged = false;

    explicit ReportPost(ReportAddress address);
    ~ReportPost();

    void SetConsent(bool hasConsent);

    // Who or what the following reports are about; sent along with them.
    void SetSender(std::string id);

    void Send(const std::string& kind, const std::string& name, const Values& values);

private:
    void Work(const std::stop_token& stop);

    const ReportAddress address;

    std::mutex mutex; // guards all below
    std::condition_variable_any changed;
    std::deque<std::string> waiting;
    std::string sender;
    bool hasConsent = false;
    std::jthread worker; // only while there was something to send
};
