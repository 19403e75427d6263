#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "game/unopened/ui/pictures/LoadWebImg.h"
#include "host/server/WebServer.h"
#include "tests/engine/system/RunUntil.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <mutex>

using namespace engine;

namespace {

std::string pictureFile(int size) {
    auto path = testing::TempDir() + "square.png";
    Image{size, size, std::vector<uint8_t>(size_t(size * size * 4), 255)}.savePng(path);
    auto content = *readFile(path);
    std::filesystem::remove(path);
    return content;
}

TEST(LoadWebImgTest, ShowsTheLatestPictureWithoutAFile) {
    const std::string small = pictureFile(45), large = pictureFile(80);
    std::mutex gate;
    std::unique_lock closed(gate);
    WebServer server([&](const std::string& request) {
        bool isLate = request.starts_with("GET /late");
        if (isLate) std::lock_guard waits(gate);
        return WebServer::page("200 OK", isLate ? large : small);
    });
    auto folder = Files::shared().getWritablePath();
    auto before = std::distance(std::filesystem::directory_iterator(folder), {});
    auto* friendly = LoadWebImg::create();
    friendly->setLoadURL(server.url + "/late");
    friendly->setLoadURL(server.url + "/soon");
    closed.unlock();
    HttpClient::shared().finishRequests();
    ASSERT_TRUE(tests::runUntil([&] { return friendly->getTexture() != nullptr; }));
    EXPECT_EQ(friendly->getContentSize(), (Size{45, 45}));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), before);
}

}  // namespace
