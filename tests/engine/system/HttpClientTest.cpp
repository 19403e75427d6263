/*
 * Runs HttpClient against a WebServer in the same process, whose handler turns the text of a
 * request into the raw text of the answer. Answers reach their callbacks through the main thread's
 * tasks, so a test must keep runUntil going while it waits; exchange does so for a single request.
 * The tests cover what is sent, how failures are told, limits of size and time, references to
 * targets, cancelling, and downloads into a file.
 */
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "host/server/WebServer.h"
#include "tests/engine/system/RunUntil.h"

#include <barrier>
#include <filesystem>
#include <gtest/gtest.h>
#include <thread>
#include <zlib.h>

namespace engine {

using tests::runUntil;

namespace {

// Sends one request and runs the main thread's tasks until the callback has filled the optional.
// Without an answer in ten seconds the expectation fails and an empty HttpAnswer is returned, so
// the caller's checks can still run.
HttpAnswer exchange(HttpClient& client, HttpRequest request) {
    std::optional<HttpAnswer> received;
    client.send(std::move(request), nullptr, [&](const HttpAnswer& answer) { received = answer; });
    EXPECT_TRUE(runUntil([&] { return received.has_value(); }));
    return received.value_or(HttpAnswer());
}

}  // namespace

TEST(HttpClient, SendsMethodHeadersAndBody) {
    // The request comes back as the body of the answer, so the checks below read what really went
    // over the wire.
    WebServer server([](const std::string& request) { return WebServer::page("200 OK", request); });
    HttpClient client;
    struct Case {
        const char *method, *body;
    };
    // A POST with no body must stay a POST, and a GET keeps its body even though that is unusual.
    for (auto& [method, body] :
         {Case{"GET", ""}, Case{"POST", ""}, Case{"POST", "name=w&x"}, Case{"PUT", "data"}, Case{"GET", "odd"}}) {
        auto answer = exchange(client,
                               {.url = server.url + "/a?b=1", .method = method, .headers = {"X-Player: 7"}, .body = body});
        EXPECT_TRUE(answer.succeeded()) << answer.error;
        EXPECT_TRUE(answer.body.starts_with(method + std::string(" /a?b=1 HTTP"))) << answer.body;
        EXPECT_NE(answer.body.find("X-Player: 7\r\n"), std::string::npos);
        // A blank line ends the headers, so this shows that the body follows them whole, or that
        // nothing follows when it is empty.
        EXPECT_TRUE(answer.body.ends_with(std::string("\r\n\r\n") + body)) << answer.body;
    }
}

TEST(HttpClient, TellsWhatFailed) {
    WebServer server([](const std::string& request) {
        return request.find("/slow") != std::string::npos ? "" : WebServer::page("404 Not Found", "gone");
    });
    HttpClient client;
    // An error page is a failure, yet its status and body still reach the caller.
    auto missing = exchange(client, {.url = server.url});
    EXPECT_FALSE(missing.succeeded());
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.body, "gone");
    // None of these yields an HTTP answer, so the status stays 0 and the error has to say why: a
    // page that never comes, a port without a server of ours, a scheme other than HTTP, and an
    // empty URL.
    for (auto& url :
         {server.url + "/slow", std::string("http://127.0.0.1:1/"), std::string("file:///etc/hostname"), std::string()}) {
        auto answer = exchange(client, {.url = url, .totalMilliseconds = 100});
        EXPECT_FALSE(answer.succeeded()) << url;
        EXPECT_EQ(answer.status, 0) << url;
        EXPECT_NE(answer.error, "") << url;
    }
}

TEST(HttpClient, GivesUpWhatNeverEnds) {
    // A million equal letters pack into less than 10'000 bytes, far below both limits used later,
    // so it must be the unpacked size that counts against mostBytes.
    const std::string packed = [] {
        std::string whole(1'000'000, 'z'), packed(10'000, 0);
        z_stream stream{};
        // Adding 16 to MAX_WBITS makes zlib write a gzip header and trailer, as the
        // Content-Encoding below promises.
        deflateInit2(&stream, 9, Z_DEFLATED, MAX_WBITS + 16, 9, Z_DEFAULT_STRATEGY);
        stream.next_in = reinterpret_cast<Bytef*>(whole.data());
        stream.avail_in = unsigned(whole.size());
        stream.next_out = reinterpret_cast<Bytef*>(packed.data());
        stream.avail_out = unsigned(packed.size());
        // Z_STREAM_END from a single call means that everything fitted into the output; total_out
        // is then the length to cut it to.
        EXPECT_EQ(deflate(&stream, Z_FINISH), Z_STREAM_END);
        packed.resize(stream.total_out);
        deflateEnd(&stream);
        return packed;
    }();
    WebServer server([&](const std::string&) {
        auto answer = WebServer::page("200 OK", packed);
        // The first line break ends the status line, so two characters further on is where the
        // first header begins.
        return answer.insert(answer.find("\r\n") + 2, "Content-Encoding: gzip\r\n");
    });
    HttpClient client;
    // The limit itself is still allowed: a million bytes pass at 1'000'000 and fail at 999'999.
    EXPECT_EQ(exchange(client, {.url = server.url, .mostBytes = 1'000'000}).body.size(), 1'000'000u);
    auto greedy = exchange(client, {.url = server.url, .mostBytes = 999'999});
    EXPECT_FALSE(greedy.succeeded());
    EXPECT_EQ(greedy.error, "the answer is too large");

    WebServer trickle([](const std::string&) { return WebServer::page("200 OK", std::string(1'000'000, 'z')); });
    // A byte every 20 milliseconds never leaves the line silent for a whole second, yet the
    // patience of one second has to end it. The full page would take 20'000 seconds.
    trickle.pauseBetweenBytes = std::chrono::milliseconds(20);
    auto slow = exchange(client, {.url = trickle.url, .totalMilliseconds = 0, .patienceSeconds = 1});
    EXPECT_TRUE(slow.timedOut) << slow.error;
}

TEST(HttpClient, AnswersSeveralAtOnceAndKeepsTheirTargetUntilThen) {
    constexpr int count = 5;
    std::barrier allHere(count);  // no answer before every request has come
    WebServer server([&](const std::string&) {
        // The barrier opens when five handlers wait in it together, so a client that sent its
        // requests one after another would get no answer at all.
        allHere.arrive_and_wait();
        return WebServer::page("200 OK", "x");
    });
    HttpClient client;
    auto* target = make<Object>();
    int answers = 0;
    for (int i = 0; i < count; ++i) client.send({.url = server.url}, target, [&](const HttpAnswer&) { ++answers; });
    // Each waiting request holds its target once: one reference from make and five from the
    // requests. Every answer gives one back.
    EXPECT_EQ(target->referenceCount(), 1u + count);
    EXPECT_TRUE(runUntil([&] { return answers == count; }));
    EXPECT_EQ(target->referenceCount(), 1u);
}

TEST(HttpClient, ForgetsACancelledRequest) {
    WebServer server([](const std::string&) { return ""; });
    HttpClient client;
    auto* target = make<Object>();
    auto id = client.send({.url = server.url}, target, [](const HttpAnswer&) { FAIL(); });
    // Gives the request time to get under way, so that a running one is cancelled.
    runUntil([] { return false; }, std::chrono::milliseconds(50));
    client.cancel(id);
    // The target is released by cancel itself, before any more tasks run. The wait that follows
    // gives a late answer its chance to reach FAIL.
    EXPECT_EQ(target->referenceCount(), 1u);
    runUntil([] { return false; }, std::chrono::milliseconds(50));
}

TEST(HttpClient, DownloadsIntoAFileAllOrNothing) {
    const std::string content(3'000'000, 'z');
    WebServer server([&](const std::string& request) {
        // Breaks off after 2'000'000 bytes, short of the 3'000'000 of the content.
        if (request.find("/cut") != std::string::npos) return WebServer::page("200 OK", content).substr(0, 2'000'000);
        return request.find("/all") != std::string::npos ? WebServer::page("200 OK", content)
                                                         : WebServer::page("500 Broken", "sorry");
    });
    auto file = testing::TempDir() + "download";
    writeFile(file, "old");
    HttpClient client;
    // Neither a transfer that was cut nor the page of an error may touch the file that was there
    // before.
    for (auto* path : {"/cut", "/broken"}) {
        EXPECT_FALSE(exchange(client, {.url = server.url + path, .file = file}).succeeded());
        EXPECT_EQ(readFile(file), "old");
    }
    int64_t received = 0, expected = 0;
    auto answer = exchange(client, {.url = server.url + "/all", .file = file, .onProgress = [&](int64_t now, int64_t all) {
                                        // Progress may repeat a number but never falls back; at
                                        // the end both numbers equal the full size.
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
