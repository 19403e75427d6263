#pragma once

#include "engine/base/Object.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

struct HttpRequest {
    std::string url;
    std::string method = "GET";
    std::vector<std::string> headers = {};  // "Name: value"
    std::string body = {};
    int connectMilliseconds = 10'000;
    int totalMilliseconds = 60'000;  // 0 for as long as it takes
    int patienceSeconds = 60;        // with a line that brings less than a kilobyte a second
    int64_t mostBytes = 16 << 20;    // of the answer's body, unpacked: a larger one fails
    std::string file = {};           // a full path where the answer's body goes, once all of it has come
    std::function<void(int64_t received, int64_t expected)> onProgress = {};  // expected is 0 while unknown
};

struct HttpAnswer {
    int status = 0;     // 0 when no server answered
    std::string body;   // empty when it went into a file
    std::string error;  // in words, when the exchange failed on its way
    bool timedOut = false;

    bool succeeded() const { return error.empty() && status >= 200 && status < 300; }
};

/// A text as it may stand for a value in a URL.
std::string escapeForUrl(std::string_view text);

/// Talks to web servers, with many at once, on a thread of its own. Everything is called, and calls back, on the main thread.
class HttpClient {
public:
    using RequestId = uint64_t;
    using Handler = std::function<void(const HttpAnswer&)>;

    static HttpClient& shared();
    HttpClient();
    ~HttpClient();

    /// Sends a request. `target` is kept until `handler` has been called; it may be null.
    RequestId send(HttpRequest request, Object* target, Handler handler);
    /// Forgets a request: its handler is never called.
    void cancel(RequestId id);
    /// Forgets who hears how the requests under way end. They still reach their servers.
    void forgetHandlers();
    /// Waits until all requests under way are answered, so that the answers come in the next frame however fast the line is.
    void finishRequests();

private:
    struct Waiting {
        Ref<Object> target;
        Handler handler;
        std::function<void(int64_t, int64_t)> onProgress;
    };
    class Worker;

    void progress(RequestId id, int64_t received, int64_t expected);
    void finish(RequestId id, const HttpAnswer& answer);

    RequestId m_lastId = 0;
    std::unordered_map<RequestId, Waiting> m_waiting;
    std::unique_ptr<Worker> m_worker;
    std::shared_ptr<HttpClient*> m_self;  // empty once the client is gone: late news from the worker then go nowhere
};

}  // namespace engine
