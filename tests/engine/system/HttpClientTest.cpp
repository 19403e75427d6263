#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <barrier>
#include <filesystem>
#include <thread>

namespace engine {

namespace {

/// A web server on a free port of this machine. It answers each connection once, on a thread of its own.
class TinyServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;  // "" keeps the client waiting

    explicit TinyServer(Answer answer) : m_answer(std::move(answer)) {
        m_socket = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(m_socket, 16);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        m_listener = std::jthread([this] {
            for (int client; (client = accept(m_socket, nullptr, nullptr)) >= 0;)
                m_clients.emplace_back([this, client] { serve(client); });
        });
    }
    ~TinyServer() {
        shutdown(m_socket, SHUT_RDWR);
        m_listener.join();
        m_clients.clear();
        close(m_socket);
    }

    std::string url;

private:
    void serve(int client) {
        std::string request;
        char buffer[4096];
        size_t needed = std::string::npos;
        while (request.size() < needed) {
            auto count = recv(client, buffer, sizeof buffer, 0);
            if (count <= 0) break;
            request.append(buffer, size_t(count));
            auto end = request.find("\r\n\r\n");
            auto length = request.find("Content-Length: ");
            if (end != std::string::npos) needed = end + 4 + (length < end ? std::stoul(request.substr(length + 16)) : 0);
        }
        auto answer = m_answer(request);
        if (answer.empty()) recv(client, buffer, sizeof buffer, 0);  // until the client has had enough
        send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
        close(client);
    }

    Answer m_answer;
    int m_socket;
    std::jthread m_listener;
    std::vector<std::jthread> m_clients;
};

std::string page(const std::string& status, const std::string& body) {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\nConnection: close\r\n\r\n" + body;
}

bool runUntil(const std::function<bool()>& isDone, std::chrono::milliseconds longest = std::chrono::seconds(10)) {
    for (auto end = std::chrono::steady_clock::now() + longest; !isDone() && std::chrono::steady_clock::now() < end;) {
        runMainThreadTasks();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isDone();
}

HttpAnswer exchange(HttpClient& client, HttpRequest request) {
    std::optional<HttpAnswer> received;
    client.send(std::move(request), nullptr, [&](const HttpAnswer& answer) { received = answer; });
    EXPECT_TRUE(runUntil([&] { return received.has_value(); }));
    return received.value_or(HttpAnswer());
}

}  // namespace

TEST(HttpClient, SendsMethodHeadersAndBody) {
    TinyServer server([](const std::string& request) { return page("200 OK", request); });
    HttpClient client;
    struct Case {
        const char *method, *body;
    };
    for (auto& [method, body] : {Case{"GET", ""}, Case{"POST", ""}, Case{"POST", "name=w&x"}, Case{"PUT", "data"}, Case{"GET", "odd"}}) {
        auto answer = exchange(client, {.url = server.url + "/a?b=1", .method = method, .headers = {"X-Player: 7"}, .body = body});
        EXPECT_TRUE(answer.succeeded()) << answer.error;
        EXPECT_TRUE(answer.body.starts_with(method + std::string(" /a?b=1 HTTP"))) << answer.body;
        EXPECT_NE(answer.body.find("X-Player: 7\r\n"), std::string::npos);
        EXPECT_TRUE(answer.body.ends_with(std::string("\r\n\r\n") + body)) << answer.body;
    }
}

TEST(HttpClient, TellsWhatFailed) {
    TinyServer server([](const std::string& request) {
        return request.find("/slow") != std::string::npos ? "" : page("404 Not Found", "gone");
    });
    HttpClient client;
    auto missing = exchange(client, {.url = server.url});
    EXPECT_FALSE(missing.succeeded());
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.body, "gone");
    for (auto& url : {server.url + "/slow", std::string("http://127.0.0.1:1/"), std::string("file:///etc/hostname"), std::string()}) {
        auto answer = exchange(client, {.url = url, .totalMilliseconds = 100});
        EXPECT_FALSE(answer.succeeded()) << url;
        EXPECT_EQ(answer.status, 0) << url;
        EXPECT_NE(answer.error, "") << url;
    }
}

TEST(HttpClient, KeepsTheTargetUntilItAnswersSeveralAtOnce) {
    constexpr int count = 5;
    std::barrier allHere(count);  // no answer before every request has come
    TinyServer server([&](const std::string&) {
        allHere.arrive_and_wait();
        return page("200 OK", "x");
    });
    HttpClient client;
    auto* target = make<Object>();
    int answers = 0;
    for (int i = 0; i < count; ++i) client.send({.url = server.url}, target, [&](const HttpAnswer&) { ++answers; });
    EXPECT_EQ(target->referenceCount(), 1u + count);
    EXPECT_TRUE(runUntil([&] { return answers == count; }));
    EXPECT_EQ(target->referenceCount(), 1u);
}

TEST(HttpClient, ForgetsACancelledRequest) {
    TinyServer server([](const std::string&) { return ""; });
    HttpClient client;
    auto* target = make<Object>();
    auto id = client.send({.url = server.url}, target, [](const HttpAnswer&) { FAIL(); });
    runUntil([] { return false; }, std::chrono::milliseconds(50));
    client.cancel(id);
    EXPECT_EQ(target->referenceCount(), 1u);
    runUntil([] { return false; }, std::chrono::milliseconds(50));
}

TEST(HttpClient, DownloadsIntoAFileAllOrNothing) {
    const std::string content(3'000'000, 'z');
    TinyServer server([&](const std::string& request) {
        if (request.find("/cut") != std::string::npos) return page("200 OK", content).substr(0, 2'000'000);
        return request.find("/all") != std::string::npos ? page("200 OK", content) : page("500 Broken", "sorry");
    });
    auto file = testing::TempDir() + "download" + std::to_string(getpid());
    writeFile(file, "old");
    HttpClient client;
    for (auto* path : {"/cut", "/broken"}) {
        EXPECT_FALSE(exchange(client, {.url = server.url + path, .file = file}).succeeded());
        EXPECT_EQ(readFile(file), "old");
    }
    int64_t received = 0, expected = 0;
    auto answer = exchange(client, {.url = server.url + "/all", .file = file, .onProgress = [&](int64_t now, int64_t all) {
                                        EXPECT_GE(now, received);
                                        received = now;
                                        expected = all;
                                    }});
    EXPECT_TRUE(answer.succeeded()) << answer.error;
    EXPECT_EQ(readFile(file), content);
    EXPECT_EQ(received, int64_t(content.size()));
    EXPECT_EQ(expected, int64_t(content.size()));
    EXPECT_FALSE(std::filesystem::exists(file + ".part"));
    std::filesystem::remove(file);
}

}  // namespace engine
