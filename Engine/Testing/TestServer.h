#pragma once

#include <arpa/inet.h>
#include <functional>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

// Answers each connection with what a function makes of the request.
class TestServer
{
public:
    explicit TestServer(std::function<std::string(const std::string&)> answer) : answer(std::move(answer))
    {
        listener = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof(address);
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 8);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this] { Serve(); });
    }
    ~TestServer()
    {
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
    }

    std::string url;

private:
    void Serve()
    {
        for (int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client))
        {
            char buffer[4096];
            const ssize_t size = recv(client, buffer, sizeof(buffer), 0);
            const std::string text = answer(std::string(buffer, std::max<ssize_t>(size, 0)));
            send(client, text.data(), text.size(), MSG_NOSIGNAL);
        }
    }

    std::function<std::string(const std::string&)> answer;
    int listener;
    std::thread thread;
};

inline std::string Answer(const std::string& status, const std::string& body, const std::string& headers = "")
{
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" +
           headers + "\r\n" + body;
}
