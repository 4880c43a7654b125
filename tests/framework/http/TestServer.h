#pragma once

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <stdexcept>
#include <string>
#include <thread>

/// A web server on this machine that answers one request after the other. The function gets the request as it
/// came and gives the answer as it goes, status line and all; an empty answer is never sent.
class TestServer {
  public:
    explicit TestServer(std::function<std::string(const std::string& request)> answer)
        : m_answer(std::move(answer)), m_socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        auto* generic = reinterpret_cast<sockaddr*>(&address);
        if (bind(m_socket, generic, size) != 0 || listen(m_socket, 8) != 0 ||
            getsockname(m_socket, generic, &size) != 0) {
            throw std::runtime_error("no port for the test server");
        }
        m_port = ntohs(address.sin_port);
        m_thread = std::thread([this] { Serve(); });
    }
    ~TestServer() {
        m_ends = true;
        m_thread.join();
        close(m_socket);
    }
    TestServer(const TestServer&) = delete;
    TestServer& operator=(const TestServer&) = delete;

    std::string Url(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(m_port) + path;
    }

  private:
    void Serve() {
        while (!m_ends) {
            pollfd ready{m_socket, POLLIN, 0};
            if (poll(&ready, 1, 10) <= 0) continue;
            const int client = accept(m_socket, nullptr, nullptr);
            const std::string request = ReadRequest(client);
            const std::string answer = request.empty() ? "" : m_answer(request);
            if (answer.empty()) {
                // Silent, but there, until the other side gives up.
                char byte = 0;
                while (!m_ends && recv(client, &byte, 1, MSG_DONTWAIT) != 0) usleep(1000);
                m_abandoned = !m_ends;
            } else {
                send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
            }
            close(client);
        }
    }
    /// As far as it comes, when the client or the test ends before.
    std::string ReadRequest(int client) const {
        std::string request;
        char buffer[4096];
        std::size_t length = std::string::npos;
        while (request.size() < length && !m_ends) {
            pollfd ready{client, POLLIN, 0};
            if (poll(&ready, 1, 10) <= 0) continue;
            const ssize_t count = recv(client, buffer, sizeof(buffer), 0);
            if (count <= 0) break;
            request.append(buffer, static_cast<std::size_t>(count));
            const std::size_t body = request.find("\r\n\r\n");
            if (body == std::string::npos) continue;
            const std::size_t header = request.find("Content-Length: ");
            length = body + 4 + (header == std::string::npos ? 0 : std::stoul(request.substr(header + 16)));
        }
        return request;
    }

    std::function<std::string(const std::string&)> m_answer;
    int m_socket;
    int m_port = 0;
    std::atomic<bool> m_ends = false;
    std::atomic<bool> m_abandoned = false;
    std::thread m_thread;

  public:
    /// True once a client has left without an answer.
    bool WasAbandoned() const { return m_abandoned; }
};
