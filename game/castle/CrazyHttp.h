#pragma once

#include "engine/base/Object.h"

#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct HttpAnswer;
}

/// For developers: stands in for a server that runs on the device itself. Replies are heard on the main thread.
class CrazyHttp : public engine::Object {
public:
    enum Status { Waiting = 0, Answered = 2, Unknown = 4 };
    using Listener = std::function<void(std::string_view reply)>;

    static CrazyHttp* getInstance();

    /// Notes a request, in place of an earlier one with its id. No server is asked: a worker answers the oldest request with an
    /// empty object.
    void httpRequest(std::string_view url, std::string_view body, int id, Listener listener);

    // Nothing in the game calls these.
    Status getHttpStatus(int id) const;
    /// Sends the last request to its server, which `httpRequest` does not. It is forgotten once it is answered, and goes on
    /// waiting when that fails.
    void threadRunPost();

private:
    struct Request {
        int id = 0;
        Status status = Waiting;
        Listener listener;
    };

    void note(const Request& request);
    void threadRunPostFake();
    void httpPostCallback(int id, const engine::HttpAnswer& answer);

    std::string m_url, m_body;
    Request m_last;
    mutable std::mutex m_mutex;  // workers share the list
    std::vector<Request> m_pending;
};
