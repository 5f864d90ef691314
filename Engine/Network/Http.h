#pragma once

#include <atomic>
#include <filesystem>
#include <map>
#include <stop_token>
#include <string>
#include <thread>

// Requests over HTTP and HTTPS. Certificates are checked, answers have a largest size, and a redirection to another
// host is refused, so that headers with keys reach nobody else. Headers and bodies are never logged.

struct HttpRequest
{
    std::string url;
    std::map<std::string, std::string> headers;
    int timeoutMilliseconds = 10000; // for the whole exchange
    size_t largestAnswer = 4 << 20;  // bytes
    bool isSecret = false;           // goes over HTTPS only, or stays on this machine
    std::stop_token stop;            // ends the exchange within a second
};

struct HttpAnswer
{
    int status = 0;                             // 0: there was no answer
    std::map<std::string, std::string> headers; // names in lower case
    std::string body;
    std::string error; // why there was no answer

    bool HasAnswer() const { return status != 0; }
};

// These wait for the answer: for worker threads.
namespace Http
{
HttpAnswer Get(const HttpRequest& request);
HttpAnswer Post(const HttpRequest& request, const std::string& body,
                const std::string& contentType = "application/json");
}

// Fetches a file in the background. The file appears when it is complete. A status of 400 or above is a failure, and so
// is a file of more bytes than allowed. Going out of scope ends the transfer.
class HttpDownload
{
public:
    HttpDownload(std::string url, std::filesystem::path file, size_t largestFile);
    ~HttpDownload();
    HttpDownload(const HttpDownload&) = delete;

    bool IsDone() const { return done; }
    bool HasFailed() const { return done && !error.empty(); }

    // Once done; empty without a failure.
    std::string Error() const { return done ? error : std::string(); }

    // 0..1.
    float Progress() const { return progress; }

private:
    void Run();

    std::string url;
    std::filesystem::path file;
    size_t largestFile;
    std::string error;
    std::atomic<float> progress = 0.0f;
    std::atomic<bool> done = false;
    std::atomic<bool> isCancelled = false;
    std::thread thread;
};
