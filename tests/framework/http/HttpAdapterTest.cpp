/*
 * Runs the HTTP adapter against a small server on this machine and checks what its response
 * handler receives. Keep makes a handler that copies each answer into a list; Await steps frames
 * until one is there, checks that it is the only one and hands it out. Each request therefore
 * needs its own Await before the next is sent. Error payloads are parsed in a test of their own,
 * without a server.
 */
#include "framework/http/HttpAdapter.h"

#include <unistd.h>

#include "framework/http/QLApiUtils.h"
#include "tests/framework/FrameworkTest.h"
#include "tests/framework/http/TestServer.h"

using namespace Quorlan::Framework;
using testing::HasSubstr;

namespace {

struct Answer {
    std::string text;
    HttpError error = HttpError::None;
    std::string bytes;
    std::string payload;
    HttpHeaders headers;
};

std::string Reply(const std::string& status, const std::string& body) {
    return "HTTP/1.1 " + status +
           "\r\nConnection: close\r\nX-Bell: ding\r\nContent-Length: " + std::to_string(body.size()) +
           "\r\n\r\n" + body;
}

class HttpAdapterTest : public FrameworkTest {
  protected:
    HttpResponseHandler Keep() {
        return [this](const std::string& text, HttpError error, const std::string& bytes,
                      const std::string& payload, const HttpHeaders* headers) {
            // The headers pointer may be null; an empty map then takes its place.
            answers.push_back({text, error, bytes, payload, headers ? *headers : HttpHeaders{}});
        };
    }
    /// Frames until the answer is there.
    Answer Await() {
        // Each round is one frame and a real millisecond for the network, so a lost answer ends
        // the wait after 5000 rounds, about five seconds.
        for (int frame = 0; frame < 5000 && answers.empty(); ++frame) {
            Step(1, 0.001f);
            usleep(1000);
        }
        // Further frames give a repeated answer time to show up before the count is taken.
        Step(3);
        EXPECT_EQ(answers.size(), 1u) << "each request is answered once";
        const Answer answer = answers.empty() ? Answer{} : answers.front();
        answers.clear();
        return answer;
    }

    std::vector<Answer> answers;
    HttpAdapterEngineImpl http{std::make_shared<CoroutineContollerImpl>(), 15};
};

}  // namespace

TEST_F(HttpAdapterTest, AnswersComeBackWholeOnTheMainThread) {
    TestServer server([](const std::string& request) {
        if (request.starts_with("GET /moved")) {
            return std::string(
                "HTTP/1.1 302 Found\r\nX-Old: 1\r\nLocation: /here\r\nContent-Length: 0\r\n\r\n");
        }
        const bool fails = request.find("/fails") != std::string::npos;
        return Reply(fails ? "500 Broken Bell" : "200 OK",
                     request.substr(request.find("\r\n\r\n") + 4) + "!");
    });
    // Zero bytes would cut the text short if its length were lost anywhere on the way.
    const std::string payload(100000, '\0');
    http.Post(server.Url("/echo"), payload, Keep(), true);
    const Answer echo = Await();
    EXPECT_EQ(echo.error, HttpError::None);
    EXPECT_EQ(echo.text, payload + "!");
    EXPECT_EQ(echo.headers.at("X-Bell"), "ding");

    http.Get(server.Url("/moved"), Keep(), true, true);
    const Answer bytes = Await();
    EXPECT_EQ(bytes.text, "");
    EXPECT_EQ(bytes.bytes, "!");
    // The redirect was followed, and the headers of its first response are not mixed into the
    // final ones.
    EXPECT_FALSE(bytes.headers.contains("X-Old"));

    http.Post(server.Url("/fails"), "why", Keep(), false);
    const Answer failure = Await();
    EXPECT_EQ(failure.error, HttpError::Client);
    EXPECT_EQ(failure.text, "500 Broken Bell");
    EXPECT_EQ(failure.payload, "why!");
    EXPECT_TRUE(failure.headers.empty());
}

TEST_F(HttpAdapterTest, ASilentServerTimesOutEvenWhileTheGameStandsStill) {
    TestServer server([](const std::string&) { return ""; });
    Quorlan::Engine::Time::SetScale(0);
    http.Get(server.Url("/"), Keep(), false, false);
    for (int tries = 0; tries < 20; ++tries) {
        Step(1, 0.001f);
        usleep(1000);
    }
    // 149 frames of 0.1 make 14.9 seconds, and the 20 short ones before add 0.02, so the 15
    // seconds are not over yet. As the time scale is 0, the timeout must not depend on scaled
    // time.
    Step(149, 0.1f);
    EXPECT_TRUE(answers.empty());
    const Answer answer = Await();
    EXPECT_EQ(answer.error, HttpError::Timeout);
    EXPECT_EQ(answer.text + answer.payload, "TimeoutTimeout");
    // The server notices the closed connection on its own thread, hence the wait of up to about a
    // second.
    for (int tries = 0; tries < 1000 && !server.WasAbandoned(); ++tries) usleep(1000);
    EXPECT_TRUE(server.WasAbandoned()) << "the request must not run on";
}

TEST_F(HttpAdapterTest, NothingButTheWebIsReached) {
    for (const char* url : {"file:///etc/passwd", "http://127.0.0.1:1/", "no address"}) {
        http.Get(url, Keep(), false, false);
        const Answer answer = Await();
        EXPECT_EQ(answer.error, HttpError::Client) << url;
        EXPECT_NE(answer.text, "") << url;
        EXPECT_EQ(answer.bytes, "") << url;
    }
}

TEST_F(HttpAdapterTest, AnAnswerThatWouldEndTheGameIsRefused) {
    // Declared before the server, so that it outlives the thread that reads it, which the server's
    // destructor joins.
    std::string body;
    TestServer server([&](const std::string&) { return Reply("200 OK", body); });
    const std::string nested = std::string(200'000, '[') + std::string(200'000, ']');
    // The size limit is met from both sides: exactly k_mostBytes pass and one more is refused.
    // Brackets count only in JSON and outside its strings, so those behind an escaped quote pass,
    // while a byte order mark and a space in front do not hide the nesting.
    const struct {
        const char* what;
        std::string body;
        bool isRefused;
    } cases[] = {{"nested", nested, true},
                 {"nested in an object", "\xef\xbb\xbf {\"a\": [\"]\", " + nested + "]}", true},
                 {"too large", std::string(WebRequest::k_mostBytes + 1, ' '), true},
                 {"large", std::string(WebRequest::k_mostBytes, ' '), false},
                 {"a text of brackets", "{\"a\": \"\\\"" + nested + "\"}", false},
                 {"no JSON", "\x89PNG" + nested, false}};
    for (const auto& [what, text, isRefused] : cases) {
        body = text;
        http.Get(server.Url("/"), Keep(), false, false);
        const Answer answer = Await();
        EXPECT_EQ(answer.error, isRefused ? HttpError::Client : HttpError::None) << what;
        EXPECT_EQ(answer.bytes, isRefused ? "" : text) << what;
    }
    // After https only https may follow, whereas http may lead to either; the scheme is recognised
    // in capitals too.
    EXPECT_STREQ(WebRequest::SchemesAfter("HTTPS://a.example"), "https");
    EXPECT_STREQ(WebRequest::SchemesAfter("http://a.example"), "http,https");
}

TEST(QLApiUtilsTest, ErrorsKeepWhatTheServerSaid) {
    using QLApiUtils::ParseErrorResponse;
    const std::string described = R"({"status":"error","errorCode":42,"errorMessage":"nope"})";
    EXPECT_FALSE(ParseErrorResponse("", HttpError::None, described));
    EXPECT_EQ(ParseErrorResponse("text", HttpError::Client, described)->ErrorCode, 42);
    // None of these gives a usable numeric code, so the error falls back to 10000 and the text of
    // the answer.
    for (const char* payload : {"", "null", "<html>", R"({"errorCode":"forty"})"}) {
        const QLErrorAPIResponse generic = *ParseErrorResponse("text", HttpError::Client, payload);
        EXPECT_EQ(generic.ErrorCode, 10000) << payload;
        EXPECT_EQ(generic.ErrorMessage, "text") << payload;
    }
    EXPECT_EQ(ParseErrorResponse("", HttpError::Timeout, "")->ErrorMessage, "Cannot parse error response");
}
