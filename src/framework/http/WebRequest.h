#pragma once

#include <cstddef>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Quorlan::Framework {

/// The status line stands among them as "STATUS".
using HttpHeaders = std::map<std::string, std::string>;

/// One request to a web server, which runs while the program does other things. Destroying it cancels it.
///
/// Whatever comes over the net comes by here, and nobody behind it has to be afraid of it: only http and
/// https, never from the second back to the first, no server without a sound certificate, no answer that
/// would fill the memory, and no JSON that nests so deeply that reading it would end the game.
class WebRequest {
  public:
    static constexpr std::size_t k_mostBytes = 1024 * 1024;

    /// By which an answer from there may send us on.
    static const char* SchemesAfter(std::string_view url);

    /// With a payload it is a POST, else a GET.
    explicit WebRequest(const std::string& url, std::optional<std::string> payload = std::nullopt);
    ~WebRequest();
    WebRequest(const WebRequest&) = delete;
    WebRequest& operator=(const WebRequest&) = delete;

    /// Has to be asked now and then, once a frame: it is what moves the request on.
    bool IsDone();

    /// These are complete once the request is done. The error is empty when the server answered with success.
    /// An answer that is refused has no body.
    const std::string& Error() const { return m_error; }
    const std::string& Body() const { return m_body; }
    const HttpHeaders& Headers() const { return m_headers; }

  private:
    struct Transfers;

    static std::size_t OnBody(char* data, std::size_t size, std::size_t count, void* request);
    static std::size_t OnHeader(char* data, std::size_t size, std::size_t count, void* request);
    void ReadHeader(const std::string& line);
    void Finish(int result);
    void Refuse(const std::string& reason);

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
