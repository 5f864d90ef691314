#include "Engine/Services/ReportPost.h"

#include "Engine/Data/Fields.h"
#include "Engine/Log/Log.h"
#include "Engine/Network/Http.h"

#include <nlohmann/json.hpp>

namespace
{
constexpr size_t MostWaitingReports = 500; // more are lost while there is no network

// Names of values that identify a player or an account end like this.
bool IsIdentifier(std::string_view name)
{
    return name.ends_with("_id") || name.ends_with("Id");
}

std::string DescribeReport(const std::string& kind, const std::string& name, const ReportPost::Values& values)
{
    std::string line = "Analytics: " + kind + " " + name;
    for (const auto& [key, value] : values)
        line += " " + key + "=" +
                (IsIdentifier(key) ? std::string("(hidden)")
                                   : std::visit([](const auto& v) { return fmt::format("{}", v); }, value));
    return line;
}
}

void ReportAddress::Describe(Fields& fields)
{
    fields("address", address)("key", key);
}

ReportPost::ReportPost(ReportAddress address) : address(std::move(address)) {}

ReportPost::~ReportPost()
{
    // Before the members that it uses.
    worker = {};
}

void ReportPost::SetConsent(bool newHasConsent)
{
    const std::lock_guard lock(mutex);
    hasConsent = newHasConsent;
    if (!hasConsent)
        waiting.clear();
}

void ReportPost::SetSender(std::string id)
{
    const std::lock_guard lock(mutex);
    sender = std::move(id);
}

void ReportPost::Send(const std::string& kind, const std::string& name, const Values& values)
{
    if (isLogged)
        Log::Info("{}", DescribeReport(kind, name, values));
    const std::lock_guard lock(mutex);
    if (!hasConsent || address.address.empty() || waiting.size() >= MostWaitingReports)
        return;
    nlohmann::ordered_json report{{"kind", kind}, {"name", name}, {"values", nlohmann::ordered_json::object()}};
    if (!sender.empty())
        report["sender"] = sender;
    for (const auto& [key, value] : values)
        std::visit([&, &key = key](const auto& v) { report["values"][key] = v; }, value);
    waiting.push_back(report.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
    if (!worker.joinable())
        worker = std::jthread([this](const std::stop_token& stop) { Work(stop); });
    changed.notify_one();
}

void ReportPost::Work(const std::stop_token& stop)
{
    HttpRequest request{.url = address.address, .isSecret = true, .stop = stop};
    if (!address.key.empty())
        request.headers["Authorization"] = "Bearer " + address.key;
    bool isReached = true;
    for (;;)
    {
        std::string report;
        {
            std::unique_lock lock(mutex);
            changed.wait(lock, stop, [this] { return !waiting.empty(); });
            if (stop.stop_requested())
                return; // what still waits is lost, so that a slow network doesn't hold up the end of the game
            report = std::move(waiting.front());
            waiting.pop_front();
        }
        const HttpAnswer answer = Http::Post(request, report);
        if (isReached && !answer.HasAnswer() && !stop.stop_requested())
            Log::Warning("Analytics can't be reached: {}", answer.error);
        isReached = answer.HasAnswer();
    }
}
