#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

namespace Quorlan::Framework {

/// The status line stands among them as "STATUS".
using HttpHeaders = std::map<std::string, std::string>;

/// One request to a web server, which runs while the program does other things. Only http and https, and no
/// server without a sound certificate. Destroying it cancels it.
class WebRequest {
  public:
    /// With a payload it is a POST, else a GET.
    explicit WebRequest(const std::string& url, std::optional<std::string> payload = std::nullopt);
    ~WebRequest();
    WebRequest(const WebRequest&) = delete;
    WebRequest& operator=(const WebRequest&) = delete;

    /// Has to be asked now and then, once a frame: it is what moves the request on.
    bool IsDone();

    /// These are complete once the request is done. The error is empty when the server answered with success.
    const std::string& Error() const { return m_error; }
    const std::string& Body() const { return m_body; }
    const HttpHeaders& Headers() const { return m_headers; }

  private:
    struct Transfers;

    static std::size_t OnBody(char* data, std::size_t size, std::size_t count, void* request);
    static std::size_t OnHeader(char* data, std::size_t size, std::size_t count, void* request);
    void ReadHeader(const std::string& line);
    void Finish(int result);

    std::shared_ptr<Transfers> m_transfers;
    void* m_handle = nullptr;
    std::optional<std::string> m_payload;
    bool m_isDone = false;
    std::string m_status;
    std::string m_error;
    std::string m_body;
    HttpHeaders m_headers;
};

}  // namespace Quorlan::Framework
