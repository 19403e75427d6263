/*
 * Follows requests by id until a callback hears their answer, either from the background worker or
 * from a local web server. The fixture's request() also lets the worker finish and then runs the
 * main thread's tasks, so a test sees settled results. The heard list keeps the order of the
 * replies, each marked with its asker.
 */
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "game/castle/CrazyHttp.h"
#include "host/server/WebServer.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

struct CrazyHttpTest : testing::Test {
    void request(int id, const std::string& asker, const std::string& url = "") {
        client->httpRequest(url, "[7]", id,
                            [this, asker](std::string_view reply) { heard.push_back(asker + std::string(reply)); });
        finishBackgroundWork();
        runMainThreadTasks();
    }

    Ref<CrazyHttp> client = make<CrazyHttp>();
    std::vector<std::string> heard;
};

TEST_F(CrazyHttpTest, TheWorkerAnswersTheOldestRequest) {
    EXPECT_EQ(client->getHttpStatus(1), CrazyHttp::Unknown);
    request(1, "first");
    request(1, "again");
    request(2, "other");
    // Request 2 sets the worker going a third time, but it answers the oldest entry, id 1, whose
    // callback is by now "again". So "other" is not heard and id 2 keeps waiting.
    EXPECT_THAT(heard, ElementsAre("first{}", "again{}", "again{}"));
    EXPECT_EQ(client->getHttpStatus(1), CrazyHttp::Answered);
    EXPECT_EQ(client->getHttpStatus(2), CrazyHttp::Waiting);
}

TEST_F(CrazyHttpTest, APostWaitsUntilTheServerAgrees) {
    WebServer server([](const std::string& request) {
        return WebServer::page(request.starts_with("POST /open") && request.ends_with("[7]") ? "200 OK" : "404 Not Found", "[8]");
    });
    for (auto [path, status] : {std::pair{"/closed", CrazyHttp::Waiting}, {"/open", CrazyHttp::Unknown}}) {
        request(1, "", server.url + path);
        client->threadRunPost();
        HttpClient::shared().finishRequests();
        runMainThreadTasks();
        EXPECT_EQ(client->getHttpStatus(1), status);
    }
    // Each request() call brings one "{}" from the worker. The refused post adds nothing, the
    // accepted one adds the server's "[8]" and its id is forgotten.
    EXPECT_THAT(heard, ElementsAre("{}", "{}", "[8]"));
}

}  // namespace
