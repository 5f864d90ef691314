/*
 * Runs HTTP exchanges with libcurl, either blocking with the answer kept in memory or on a thread
 * of its own with the body written to a file. Both ways go through Exchange, which sets up a curl
 * handle, follows redirections itself and hands the body part by part to a receiver. Options,
 * headers and the timeout must be set before Run, which does the transfers. Meanwhile curl calls
 * back for headers, body parts and progress; a refusal from the receiver or the progress function
 * ends the transfer and comes back as an error with status 0.
 */
#include "Engine/Network/Http.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <arpa/inet.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <functional>
#include <memory>

namespace
{
constexpr int MostRedirections = 5;
constexpr long SlowestBytesPerSecond = 100; // a download below this for half a minute has stalled
constexpr long StallSeconds = 30;
constexpr long ConnectMilliseconds = 15000;

// Takes a part of the body. False ends the exchange.
using HttpReceiver = std::function<bool(std::string_view)>;

// One exchange with all rules that hold for each of them.
class Exchange
{
public:
    explicit Exchange(const std::string& url) : url(url), curl(curl_easy_init(), curl_easy_cleanup)
    {
        // A local static is initialised once, even when several threads make their first exchange
        // together.
        static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
        if (isReady != CURLE_OK || !curl)
            throw std::runtime_error("HTTP is not available");
        // Curl must not use signals for its timeouts, because exchanges run on several threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        // A URL with another scheme, such as file, fails in Run.
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_SSL_VERIFYPEER, 1L);
        Set(CURLOPT_SSL_VERIFYHOST, 2L);
        Set(CURLOPT_CONNECTTIMEOUT_MS, ConnectMilliseconds);
        Set(CURLOPT_ACCEPT_ENCODING, "");
        Set(CURLOPT_WRITEFUNCTION, ReceiveBody);
        // Curl keeps this address for its callbacks, so the object must stay where it is until Run
        // is over.
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_HEADERFUNCTION, ReceiveHeader);
        Set(CURLOPT_HEADERDATA, this);
    }

    template <class Value>
    void Set(CURLoption option, Value value)
    {
        curl_easy_setopt(curl.get(), option, value);
    }

    void SetHeaders(const std::map<std::string, std::string>& headers)
    {
        curl_slist* list = nullptr;
        for (const auto& [name, value] : headers)
            list = curl_slist_append(list, (name + ": " + value).c_str());
        // Curl does not copy the list, so it has to live as long as the transfers that send it.
        headerList.reset(list);
        Set(CURLOPT_HTTPHEADER, list);
    }

    // Nobody on the way can read it.
    bool IsPrivate() const
    {
        // Testing the first URL is enough, since Run refuses to go on to another scheme, host or
        // port.
        const std::string scheme = Part(url, CURLUPART_SCHEME), host = Part(url, CURLUPART_HOST);
        in_addr address;
        // In host order the first number of an IPv4 address is in the top eight bits, so each
        // address that begins with 127 counts as this machine.
        const bool isLoopback = host == "localhost" || host == "[::1]" ||
                                (inet_pton(AF_INET, host.c_str(), &address) == 1 && ntohl(address.s_addr) >> 24 == 127);
        return scheme == "https" || isLoopback;
    }

    // For all of it, redirections included. 0 is no limit.
    void SetTimeout(int newMilliseconds) { milliseconds = newMilliseconds; }

    // Follows redirections within the host.
    HttpAnswer Run(const HttpReceiver& bodyReceiver, int mostRedirections)
    {
        receiver = &bodyReceiver;
        const auto start = std::chrono::steady_clock::now();
        // With 5 redirections allowed there are up to 6 requests; if the sixth is redirected too,
        // the exchange fails.
        for (int redirections = 0;; ++redirections)
        {
            // Headers of a redirection must not mix with those of the answer that follows it.
            answer = {};
            if (milliseconds > 0)
            {
                // Each request gets only what is left of the whole time: with 10000 ms allowed and
                // 4000 gone, the next one has 6000. At least 1 is passed, because 0 would mean no
                // limit to curl.
                const auto gone = std::chrono::steady_clock::now() - start;
                const auto left = milliseconds - std::chrono::duration_cast<std::chrono::milliseconds>(gone).count();
                Set(CURLOPT_TIMEOUT_MS, std::max(1L, static_cast<long>(left)));
            }
            Set(CURLOPT_URL, url.c_str());
            if (const CURLcode result = curl_easy_perform(curl.get()); result != CURLE_OK)
                return Failure(curl_easy_strerror(result));
            answer.status = Status();

            // Curl only tells the target here and leaves the next request to this loop, so the
            // origin can be checked before anything is sent there.
            const char* next = nullptr;
            curl_easy_getinfo(curl.get(), CURLINFO_REDIRECT_URL, &next);
            if (!next || mostRedirections == 0)
                return std::move(answer);
            // The scheme is part of the origin, so a step from https to http on the same host is
            // refused too.
            if (Origin(next) != Origin(url))
                return Failure("The server redirects to another host");
            if (redirections == mostRedirections)
                return Failure("The server redirects without end");
            // The text behind next belongs to the curl handle and is gone with the next transfer,
            // so it is copied.
            url = next;
        }
    }

private:
    static size_t ReceiveBody(char* data, size_t, size_t size, void* exchange)
    {
        const Exchange& self = *static_cast<Exchange*>(exchange);
        // The status is known by now, as headers come before the body. The body of a redirection
        // is skipped, so it never reaches the receiver; returning less than size makes curl fail
        // the transfer.
        const bool isRedirection = self.Status() / 100 == 3;
        return isRedirection || (*self.receiver)({data, size}) ? size : 0;
    }

    static size_t ReceiveHeader(char* data, size_t, size_t size, void* exchange)
    {
        const std::string_view line(data, size);
        const size_t colon = line.find(':');
        // The status line and the empty line at the end have no colon.
        if (colon == std::string_view::npos)
            return size;
        std::string name(line.substr(0, colon));
        std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
        std::string_view value = line.substr(colon + 1);
        // A value of nothing but blanks becomes empty: the first search finds nothing and all is
        // cut, then npos + 1 is 0.
        value.remove_prefix(std::min(value.find_first_not_of(" \t\r\n"), value.size()));
        value = value.substr(0, value.find_last_not_of(" \t\r\n") + 1);
        // When a name comes twice, the last value stays.
        static_cast<Exchange*>(exchange)->answer.headers[name] = value;
        return size;
    }

    int Status() const
    {
        long status = 0;
        curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
        return static_cast<int>(status);
    }

    static HttpAnswer Failure(std::string error)
    {
        // A fresh answer has status 0, so HasAnswer() is false even if a status and headers had
        // already arrived.
        HttpAnswer failure;
        failure.error = std::move(error);
        return failure;
    }

    // Scheme, host and port.
    static std::string Origin(const std::string& url)
    {
        return Part(url, CURLUPART_SCHEME) + ' ' + Part(url, CURLUPART_HOST) + ' ' + Part(url, CURLUPART_PORT);
    }

    static std::string Part(const std::string& url, CURLUPart part)
    {
        const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
        char* text = nullptr;
        curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0);
        // A missing port is filled in from the scheme, so an https URL without a port and one with
        // 443 have the same origin.
        curl_url_get(parts.get(), part, &text, CURLU_DEFAULT_PORT);
        const std::string result = text ? text : "";
        curl_free(text);
        return result;
    }

    std::string url;
    std::unique_ptr<CURL, void (*)(CURL*)> curl;
    std::unique_ptr<curl_slist, void (*)(curl_slist*)> headerList{nullptr, curl_slist_free_all};
    int milliseconds = 0;
    // Points to the argument of Run and is valid only during that call.
    const HttpReceiver* receiver = nullptr;
    HttpAnswer answer;
};

int ReportProgress(void* stop, curl_off_t, curl_off_t, curl_off_t, curl_off_t)
{
    // Anything but 0 makes curl end the transfer.
    return static_cast<const std::stop_token*>(stop)->stop_requested();
}

HttpAnswer Ask(Exchange& exchange, const HttpRequest& request, int mostRedirections)
{
    if (request.isSecret && !exchange.IsPrivate())
        return {.error = "A secret is sent over HTTPS only"};
    // Curl calls the progress function only when this is 0.
    exchange.Set(CURLOPT_NOPROGRESS, 0L);
    exchange.Set(CURLOPT_XFERINFODATA, &request.stop);
    exchange.Set(CURLOPT_XFERINFOFUNCTION, ReportProgress);
    std::string body;
    bool isTooLarge = false;
    exchange.SetTimeout(request.timeoutMilliseconds);
    HttpAnswer answer = exchange.Run(
        [&](std::string_view part)
        {
            // Tested before the part is added, so the body never grows beyond the limit; exactly
            // largestAnswer bytes are still allowed.
            isTooLarge = body.size() + part.size() > request.largestAnswer;
            if (!isTooLarge)
                body += part;
            return !isTooLarge;
        },
        mostRedirections);
    // Run has failed with curl's general write error by then; this names the real reason.
    if (isTooLarge)
        answer.error = "The answer is too large";
    else if (answer.HasAnswer())
        answer.body = std::move(body);
    return answer;
}
}

HttpAnswer Http::Get(const HttpRequest& request)
{
    Exchange exchange(request.url);
    exchange.SetHeaders(request.headers);
    return Ask(exchange, request, MostRedirections);
}

HttpAnswer Http::Post(const HttpRequest& request, const std::string& body, const std::string& contentType)
{
    Exchange exchange(request.url);
    auto headers = request.headers;
    // Takes the place of a Content-Type among the request's headers.
    headers["Content-Type"] = contentType;
    exchange.SetHeaders(headers);
    // With the size given, the body may contain zero bytes. Curl does not copy it, so it must
    // outlive Ask.
    exchange.Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
    exchange.Set(CURLOPT_POSTFIELDS, body.c_str());
    // No redirection is followed, so a 3xx status goes to the caller and the body is not sent a
    // second time.
    return Ask(exchange, request, 0);
}

HttpDownload::HttpDownload(std::string url, std::filesystem::path file, size_t largestFile)
    : url(std::move(url)), file(std::move(file)), largestFile(largestFile)
{
    // Started in the constructor's body, when the members that the thread uses are initialised.
    thread = std::thread(
        [this]
        {
            try
            {
                Run();
            }
            catch (const std::exception& failure)
            {
                // An exception that left the thread would end the program.
                error = failure.what();
            }
            // Set last: others read the error only after they have seen done.
            done = true;
        });
}

HttpDownload::~HttpDownload()
{
    // The progress function sees this and ends the transfer; the join keeps the members alive
    // until the thread has finished with them.
    isCancelled = true;
    thread.join();
}

void HttpDownload::Run()
{
    // In the same folder as the file, so that the rename at the end need not copy between file
    // systems.
    const std::filesystem::path unfinished = file.string() + ".part";
    if (file.has_parent_path())
        std::filesystem::create_directories(file.parent_path());
    std::ofstream stream(unfinished, std::ios::binary);

    Exchange exchange(url);
    exchange.Set(CURLOPT_FAILONERROR, 1L);
    // There is no limit for the whole time, as a large file may take long; only a stalled transfer
    // is ended.
    exchange.Set(CURLOPT_LOW_SPEED_LIMIT, SlowestBytesPerSecond);
    exchange.Set(CURLOPT_LOW_SPEED_TIME, StallSeconds);
    exchange.Set(CURLOPT_NOPROGRESS, 0L);
    exchange.Set(CURLOPT_XFERINFODATA, this);
    exchange.Set(
        CURLOPT_XFERINFOFUNCTION,
        +[](void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t)
        {
            auto& download = *static_cast<HttpDownload*>(self);
            // The total is 0 as long as the size is unknown, and progress then stays as it is.
            if (total > 0)
                download.progress = static_cast<float>(static_cast<double>(now) / static_cast<double>(total));
            return download.isCancelled ? 1 : 0;
        });
    size_t size = 0;
    const auto write = [&](std::string_view part)
    {
        // Counted here rather than taken from the server's headers, which may name no size.
        size += part.size();
        return size <= largestFile && stream.write(part.data(), part.size());
    };
    error = exchange.Run(write, MostRedirections).error;
    if (size > largestFile)
        error = "The file is too large";

    // Closing writes what is still buffered, so a full disk may show only now.
    stream.close();
    if (error.empty() && !stream)
        error = "The file cannot be written";
    if (error.empty())
    {
        std::filesystem::rename(unfinished, file);
        progress = 1.0f;
    }
    else
        std::filesystem::remove(unfinished);
}
