/*
 * Makes web requests with libcurl's multi interface, without a thread of its own. The constructor
 * sets up an easy handle and adds it to the one shared multi handle; after that, transfers move on
 * only while somebody calls IsDone. One such call advances all running requests: curl feeds OnBody
 * and OnHeader, and Finish records the result of each request that has ended. The object's address
 * is stored in curl, so it must stay in place until the destructor has taken the handle out again.
 */
#include "framework/http/WebRequest.h"

#include <curl/curl.h>

#include <algorithm>
#include <cctype>
#include <stdexcept>
#include <string_view>

#include "framework/JsonNesting.h"

namespace Quorlan::Framework {

/// All running requests share one, so that they share connections too.
struct WebRequest::Transfers {
    Transfers() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        if (!multi) throw std::runtime_error("no web requests can be made: out of memory");
    }
    ~Transfers() { curl_multi_cleanup(multi); }
    Transfers(const Transfers&) = delete;
    Transfers& operator=(const Transfers&) = delete;

    static std::shared_ptr<Transfers> Get() {
        // Each request holds a copy of this pointer, so the multi handle outlives even a request
        // that is destroyed after this static at the program's end.
        static const std::shared_ptr<Transfers> transfers = std::make_shared<Transfers>();
        return transfers;
    }

    void Advance() {
        int running = 0;
        curl_multi_perform(multi, &running);
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            void* request = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
            // The message may concern another request than the one that asked, so the pointer set
            // with CURLOPT_PRIVATE leads to its owner.
            static_cast<WebRequest*>(request)->Finish(message->data.result);
        }
    }

    CURLM* multi = nullptr;
};

const char* WebRequest::SchemesAfter(std::string_view url) {
    constexpr std::string_view k_secure = "https:";
    const bool isSecure = std::ranges::equal(url.substr(0, k_secure.size()), k_secure,
                                             [](unsigned char a, char b) { return std::tolower(a) == b; });
    return isSecure ? "https" : "http,https";
}

WebRequest::WebRequest(const std::string& url, std::optional<std::string> payload)
    : m_transfers(Transfers::Get()), m_handle(curl_easy_init()), m_payload(std::move(payload)) {
    if (!m_handle) throw std::runtime_error("no web request can be made: out of memory");
    curl_easy_setopt(m_handle, CURLOPT_URL, url.c_str());
    curl_easy_setopt(m_handle, CURLOPT_PROTOCOLS_STR, "http,https");
    // Separate from the schemes allowed for the first address: a request that starts with https
    // may only be redirected to https.
    curl_easy_setopt(m_handle, CURLOPT_REDIR_PROTOCOLS_STR, SchemesAfter(url));
    curl_easy_setopt(m_handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(m_handle, CURLOPT_MAXREDIRS, 10L);
    // Keeps libcurl from using signals, which would reach the whole program.
    curl_easy_setopt(m_handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(m_handle, CURLOPT_PRIVATE, this);
    curl_easy_setopt(m_handle, CURLOPT_WRITEFUNCTION, &WebRequest::OnBody);
    curl_easy_setopt(m_handle, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(m_handle, CURLOPT_HEADERFUNCTION, &WebRequest::OnHeader);
    curl_easy_setopt(m_handle, CURLOPT_HEADERDATA, this);
    if (m_payload) {
        curl_easy_setopt(m_handle, CURLOPT_POST, 1L);
        // The explicit size lets a payload contain zero bytes; without it curl would measure the
        // data with strlen.
        curl_easy_setopt(m_handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(m_payload->size()));
        // curl keeps only the pointer, so the bytes have to live in m_payload for as long as the
        // transfer runs.
        curl_easy_setopt(m_handle, CURLOPT_POSTFIELDS, m_payload->data());
    }
    curl_multi_add_handle(m_transfers->multi, m_handle);
}

WebRequest::~WebRequest() {
    // libcurl wants an easy handle out of its multi handle before it is cleaned up. This also ends
    // a transfer that is still running.
    curl_multi_remove_handle(m_transfers->multi, m_handle);
    curl_easy_cleanup(m_handle);
}

bool WebRequest::IsDone() {
    if (!m_isDone) m_transfers->Advance();
    return m_isDone;
}

std::size_t WebRequest::OnBody(char* data, std::size_t size, std::size_t count, void* request) {
    std::string& body = static_cast<WebRequest*>(request)->m_body;
    // Taking fewer bytes than offered makes curl end the transfer with CURLE_WRITE_ERROR, which
    // Finish reports as too large. A body of exactly k_mostBytes still passes.
    if (body.size() + size * count > k_mostBytes) return 0;
    body.append(data, size * count);
    return size * count;
}

std::size_t WebRequest::OnHeader(char* data, std::size_t size, std::size_t count, void* request) {
    static_cast<WebRequest*>(request)->ReadHeader(std::string(data, size * count));
    return size * count;
}

void WebRequest::ReadHeader(const std::string& line) {
    // The blank line that ends the headers becomes empty here, as find_last_not_of gives npos and
    // adding 1 wraps to 0; having no colon, it is then ignored.
    const std::string text = line.substr(0, line.find_last_not_of("\r\n") + 1);
    if (text.starts_with("HTTP/")) {
        // A new answer, perhaps after a redirect: what the one before said no longer counts.
        m_headers.clear();
        m_headers["STATUS"] = text;
        // "HTTP/1.1 404 Not Found" leaves "404 Not Found". A line without a space is kept whole,
        // since npos + 1 is 0.
        m_status = text.substr(std::min(text.find(' ') + 1, text.size()));
        return;
    }
    const std::size_t colon = text.find(':');
    if (colon == std::string::npos) return;
    const std::size_t value = text.find_first_not_of(" \t", colon + 1);
    // The name keeps the case in which it was sent, and a later header of the same name replaces
    // the earlier one.
    m_headers[text.substr(0, colon)] = value == std::string::npos ? "" : text.substr(value);
}

void WebRequest::Finish(int result) {
    m_isDone = true;
    // To curl, an answer with status 404 is a successful transfer, so the status has to be asked
    // for separately.
    long status = 0;
    curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &status);
    if (result == CURLE_WRITE_ERROR) {
        Refuse("The answer is larger than " + std::to_string(k_mostBytes) + " bytes");
    } else if (result != CURLE_OK) {
        m_error = curl_easy_strerror(static_cast<CURLcode>(result));
    } else if (NestsTooDeeply(m_body)) {
        Refuse("The answer nests too deeply");
    } else if (status >= 400) {
        // The body stays, because the server may describe the error in it.
        m_error = m_status.empty() ? std::to_string(status) : m_status;
    }
}

void WebRequest::Refuse(const std::string& reason) {
    m_error = reason;
    m_body.clear();
}

}  // namespace Quorlan::Framework
