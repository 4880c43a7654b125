#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "tests/framework/http/TestServer.h"

/// Takes events as the real one does, and remembers them.
class AnalyticsServer {
  public:
    std::string Url(const std::string& path = "/") const { return m_server.Url(path); }
    /// "ok" takes them; an empty answer is never sent.
    void Answer(const std::string& answer) {
        const std::lock_guard lock(m_lock);
        m_answer = answer;
    }
    /// The bodies since the last call, each with its path where it isn't the root.
    std::vector<std::string> Take() {
        const std::lock_guard lock(m_lock);
        return std::exchange(m_bodies, {});
    }
    std::size_t Count() {
        const std::lock_guard lock(m_lock);
        return m_bodies.size();
    }
    bool WasAbandoned() const { return m_server.WasAbandoned(); }

  private:
    std::string Receive(const std::string& request) {
        const std::lock_guard lock(m_lock);
        const std::string path = request.substr(5, request.find(' ', 5) - 5);
        m_bodies.push_back((path == "/" ? "" : path + " ") + request.substr(request.find("\r\n\r\n") + 4));
        if (m_answer.empty()) return "";
        return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(m_answer.size()) +
               "\r\n\r\n" + m_answer;
    }

    std::mutex m_lock;
    std::string m_answer = "ok";
    std::vector<std::string> m_bodies;
    TestServer m_server{[this](const std::string& request) { return Receive(request); }};
};
