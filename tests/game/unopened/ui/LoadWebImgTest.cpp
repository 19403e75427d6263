/*
 * Checks that a picture given two addresses in turn ends up with the second, 45 by 45, even when
 * the slow first download finishes after it, and that the download folder stays empty.
 */
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "game/unopened/ui/pictures/LoadWebImg.h"
#include "tests/game/ui/WebPictures.h"

using namespace engine;

namespace {

using LoadWebImgTest = WebPictures;

TEST_F(LoadWebImgTest, ShowsTheLatestPictureWithoutAFile) {
    auto* picture = LoadWebImg::create();
    picture->setLoadURL(slow);
    picture->setLoadURL(server.url + "/45");
    ASSERT_TRUE(tests::runUntil([&] { return picture->getTexture() != nullptr; }));
    letGo();
    HttpClient::shared().finishRequests();
    runMainThreadTasks();
    EXPECT_EQ(picture->getContentSize(), (Size{45, 45}));
    EXPECT_TRUE(std::filesystem::is_empty(downloads()));
}

}  // namespace
