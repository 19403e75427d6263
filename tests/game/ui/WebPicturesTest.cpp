/*
 * Checks the picture cache and the head pictures built on it against the fixture's local web
 * server. Loads finish later than the call that starts them, so the tests let runUntil() wait for
 * a callback, a vanished loader or a new child before they look. The request count shows whether
 * something came from the web or from a file, and file times are set back to make files look old.
 */
#include "engine/base/Values.h"
#include "engine/draw/GraphicsContext.h"
#include "engine/scene/Director.h"
#include "engine/system/Tasks.h"
#include "game/base/Settings.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/ui/pictures/VqHeadImgNode.h"
#include "tests/game/screens/Screenshot.h"
#include "tests/game/ui/WebPictures.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using tests::runUntil;
namespace fs = std::filesystem;

namespace {

constexpr int threeDays = 3 * 24 * 3600;

/// Writes down what it is told.
struct Asker : Object {
    std::vector<std::string> paths;
    // The Asker is the callback's target, and it is by this target that cancelImageLoad() finds
    // the one to drop. A null path is written down as "none".
    Callback* callback() {
        return Callback::create(this, std::function<void(Object*)>([this](Object* path) {
                                    paths.push_back(path ? dynamic_cast<TextValue&>(*path).text() : "none");
                                }));
    }
};

void makeOlder(const std::string& path, int seconds) {
    fs::last_write_time(path, fs::file_time_type::clock::now() - std::chrono::seconds(seconds));
}

TEST_F(WebPictures, FetchesOnceForAllWhoAsk) {
    auto *first = make<Asker>(), *second = make<Asker>(), *third = make<Asker>();
    // The gate is still closed, so all three ask while the same load is under way, and the second
    // can cancel before any answer comes.
    for (auto* asker : {first, second, third}) cache()->loadImageAsync(slow, asker->callback());
    cache()->cancelImageLoad(slow, second);
    letGo();
    ASSERT_TRUE(runUntil([&] { return !third->paths.empty(); }));
    auto path = VqUrlImageCache::getCachePath(slow);
    EXPECT_THAT(first->paths, ElementsAre(path));
    EXPECT_THAT(third->paths, ElementsAre(path));
    EXPECT_TRUE(second->paths.empty());
    EXPECT_TRUE(fs::exists(path));

    // The file is there now, so the callback runs within the call and no request is added.
    cache()->loadImageAsync(slow, second->callback());
    EXPECT_THAT(second->paths, ElementsAre(path)) << "at once";
    EXPECT_EQ(requests, 1);
}

TEST_F(WebPictures, TellsOfFailuresAndTriesAgain) {
    for (auto* name : {"/gone", "/broken"}) {
        auto* asker = make<Asker>();
        // The second round shows that a failure is not remembered: each attempt asks the server
        // again, so two names asked twice make four requests.
        for (size_t times = 1; times <= 2; ++times) {
            cache()->loadImageAsync(server.url + name, asker->callback());
            ASSERT_TRUE(runUntil([&] { return asker->paths.size() == times; }));
            EXPECT_EQ(asker->paths.back(), "none");
        }
        EXPECT_FALSE(fs::exists(VqUrlImageCache::getCachePath(server.url + name)));
    }
    EXPECT_EQ(requests, 4);
    auto* asker = make<Asker>();
    // An empty address is answered within the call, without waiting for anything.
    cache()->loadImageAsync("", asker->callback());
    EXPECT_THAT(asker->paths, ElementsAre("none"));
}

TEST_F(WebPictures, KeepsFilesForThreeDaysInItsFolder) {
    // The dots in the address must not lead out of the download folder, so the file's name is made
    // of hexadecimal digits and not of the address.
    auto url = server.url + "/../../80";
    auto path = VqUrlImageCache::getCachePath(url);
    EXPECT_EQ(fs::path(path).parent_path(), fs::path(downloads()).parent_path());
    EXPECT_THAT(fs::path(path).filename().string(), testing::MatchesRegex("cache_[0-9a-f]+"));

    cache()->downHeadImage(url);
    ASSERT_TRUE(runUntil([&] { return !cache()->getLoader(url); }));
    // Ten seconds on either side of the limit: the younger file still counts, the older one does
    // not and is fetched again, which makes the second request.
    makeOlder(path, threeDays - 10);
    EXPECT_TRUE(cache()->initWithCache(url));
    makeOlder(path, threeDays + 10);
    EXPECT_FALSE(cache()->initWithCache(url));
    auto* asker = make<Asker>();
    cache()->loadImageAsync(url, asker->callback());
    ASSERT_TRUE(runUntil([&] { return !asker->paths.empty(); }));
    EXPECT_EQ(requests, 2);
    EXPECT_TRUE(cache()->initWithCache(url));
}

TEST_F(WebPictures, OldFilesGoWhenTheCacheBegins) {
    auto fresh = VqUrlImageCache::getCachePath("fresh"), old = VqUrlImageCache::getCachePath("old");
    // Shares the "cache_" beginning, but what follows is not hexadecimal, so the cache must leave
    // it alone even though it is just as old as the file that goes.
    auto foreign = fs::path(old).replace_filename("cache_of_another").string();
    for (auto& path : {fresh, old, foreign}) ASSERT_TRUE(writeFile(path, "picture"));
    for (auto& path : {old, foreign}) makeOlder(path, threeDays + 10);
    // The first call creates the cache, and that starts the clearing in the background. The files
    // therefore have to be in place before it, and the work finished before the checks.
    cache();
    finishBackgroundWork();
    EXPECT_FALSE(fs::exists(old));
    EXPECT_TRUE(fs::exists(fresh) && fs::exists(foreign));
}

TEST_F(WebPictures, ShowsOnlyTheLatestPlayersHead) {
    auto *parent = Node::create(), *old = Node::create();
    parent->addChild(old);
    auto* head = VqHeadImgNode::create();
    // This load is held at the gate while the second address is asked for. Its picture must not
    // appear when it comes in at last.
    head->initHeadImgUrl2(parent, slow, 1, 60, true, {5, 6});
    head->initHeadImgUrl2(parent, server.url + "/45", 1, 60, true, {5, 6});
    letGo();
    ASSERT_TRUE(runUntil([&] { return !cache()->getLoader(slow) && !cache()->getLoader(server.url + "/45"); }));
    ASSERT_EQ(parent->getChildrenCount(), 1u);
    auto* picture = parent->getChildren().front().get();
    EXPECT_EQ(picture->getContentSize(), (Size{45, 45}));
    // The picture is fitted to a size of 60, so one that is 45 wide is enlarged by 60 / 45.
    EXPECT_FLOAT_EQ(picture->getScale(), 60 / 45.f);
    EXPECT_EQ(picture->getPosition(), (Vec2{5, 6}));

    // With uploaded pictures switched off the call leaves the picture that is shown in place.
    uploads().setUploadImageFlag(0);
    head->initHeadImgUrl2(parent, slow, 1, 60, true, {});
    EXPECT_EQ(parent->getChildren().front(), picture);
}

TEST_F(WebPictures, ForgetsAPictureWhenThePlaceGoesToAPlayerWithoutOne) {
    auto* picture = Sprite::create(Texture::create(Image{10, 10, std::vector<uint8_t>(400)}));
    auto* head = VqHeadImgNode::create();
    head->initHeadImgUrl(picture, slow, 1);
    // This player has no picture, so the call has to drop the load that the line before began, or
    // the late answer would replace the frame.
    head->initHeadImgUrl(picture, *make<PlayerInfo>(), 1);
    auto* shown = picture->getFrame();
    letGo();
    ASSERT_TRUE(runUntil([&] { return !cache()->getLoader(slow); }));
    EXPECT_EQ(picture->getFrame(), shown);
}

TEST_F(WebPictures, FetchesPlayersPicturesFromTheirAddress) {
    auto* player = make<PlayerInfo>();
    player->uid = "12345";
    player->picVer = 3;
    // Whatever is appended to this address, the server reads the first number in the path, 80, and
    // sends that picture.
    Settings::shared().pictureAddress = server.url + "/80/";
    auto* picture = Sprite::create();
    picture->setScale(2);
    auto* head = VqHeadImgNode::create();
    // The second round guards against growing: the result must again be 2 * 90 / 80 = 2.25, worked
    // out from the sprite's first scale and not from the one set the round before.
    for (int time = 0; time < 2; ++time) {
        head->initHeadImgUrl(picture, *player, 1);
        ASSERT_TRUE(runUntil([&] { return picture->getContentSize() == Size{80, 80}; }));
        EXPECT_FLOAT_EQ(picture->getScale(), 2 * 90 / 80.f);
    }
    Settings::shared().pictureAddress.clear();
}

TEST_F(WebPictures, ReplacesDamagedFiles) {
    auto url = server.url + "/80", path = VqUrlImageCache::getCachePath(url);
    // A file that exists but cannot be read as a picture has to be fetched anew, which is the
    // single request counted below.
    writeFile(path, "not a picture");
    auto* parent = Node::create();
    VqHeadImgNode::create()->initHeadImgUrl2(parent, url, 0.5f, 0, false, {});
    ASSERT_TRUE(runUntil([&] { return parent->getChildrenCount() == 1; }));
    EXPECT_EQ(parent->getChildren().front()->getScale(), 0.5f);
    EXPECT_EQ(requests, 1);
}

TEST_F(WebPictures, AreSeenAlsoWhenFileAndGraphicsContextAreGone) {
    auto url = server.url + "/80";
    auto* parent = Node::create();
    auto* scene = Scene::create();
    scene->addChild(parent);
    VqHeadImgNode::create()->initHeadImgUrl2(parent, url, 1, 0, false, {100, 100});
    ASSERT_TRUE(runUntil([&] { return parent->getChildrenCount() == 1; }));
    Director::shared().runScene(scene);
    auto brightness = [] {
        Image seen = screenshot();
        // Image rows run from the top and positions from the bottom, so the row is height less
        // 100. Four bytes make a pixel, and the first of them is 255 in the white test picture.
        return int(seen.pixels.at((size_t(seen.height - 100) * size_t(seen.width) + 100) * 4));
    };
    EXPECT_EQ(brightness(), 255);
    fs::remove(VqUrlImageCache::getCachePath(url));  // the phone needs room
    // Acts as if the graphics context had been made anew. With the file removed too, the picture
    // can only be drawn again from what is still in memory.
    GraphicsContext::made();
    EXPECT_EQ(brightness(), 255);
    Director::shared().runScene(Scene::create());
    Director::shared().step();
}

}  // namespace
