/*
 * Plays the download of picture packs, sounds, skins and text tables against a local web server
 * that the tests fill with good or spoilt answers. The pack tests offer archives, hand the
 * server's versions or checksums to resourcePacks(), ask for a pack and let requests and game time
 * run on until it is unpacked. Purging the controller stands for a restart: what lives in memory
 * goes, while files and deviceStore() stay. The table tests drive an UpdateManager in the same way
 * and collect what it reports to its delegate.
 */
#include "engine/draw/SpriteFrame.h"
#include "engine/draw/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/login/DynamicResourceController.h"
#include "game/login/packages/UpdateManager.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Scenes.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/model/WorldGeometry.h"
#include "game/world/WorldMapView.h"
#include "host/server/WebServer.h"
#include "tests/game/login/Downloading.h"
#include "tests/game/ui/Reading.h"

#include <future>

using namespace engine;
using namespace std::string_view_literals;
using testing::Contains;
using testing::ElementsAre;

namespace {

// Posted once for each pack that has been unpacked, with the pack's name as its Value; a failed
// pack posts nothing.
constexpr auto arrival = "msg.dynamic.download.finish";

class ResourcePackTest : public Downloading {
protected:
    // The controller outlives a single test, so what an earlier one left in it has to go first.
    ResourcePackTest() { DynamicResourceController::purgeData(); }

    static Downloads::Files sheet(const std::string& name) { return Downloads::packFiles(name, "downloads/ckf_map"); }
    // Requests have to be finished before the scheduler moves on. The 2.1 seconds also count
    // towards the pauses after a failure, which the tests on repeated requests reckon with.
    static void finishPack() {
        finishDownloads();
        Scheduler::shared().step(2.1f);
    }
    /// The next start of the game, up to the server's list of common packs.
    void startAnew() {
        // The purge comes first, as it would also drop a list given before it. Files and stored
        // versions survive it, so the list is compared with what earlier starts have fetched.
        DynamicResourceController::purgeData();
        resourcePacks().initCommonInfo(downloads.commonPacks());
        finishPack();
    }
    static void enterFight() {
        scenes().gotoScene({.id = SceneController::World, .target = 1, .mapType = MapType::KingdomFight});
    }
    // Tells whether the pack as now listed is there, not whether anything can be shown: an older
    // pack that still serves while its successor fails gives false.
    static bool isInUse(const char* commonPack) { return resourcePacks().checkCommonResource(commonPack); }

    // Which pause applies depends on the failure: the short one after an answer that is no archive
    // at all, the long one after an archive with the wrong contents.
    static constexpr float shortPause = 11, longPause = 601;  // until what has failed is fetched again
    const std::string goods = "/gameservice/getfile?drVersion=goods2.0_android";
};

TEST_F(ResourcePackTest, TheDownloadedMapOfAFightCanBeEntered) {
    downloads.offerAll();
    logIn();
    resourcePacks().checkServerFightResource();
    finishPack();
    enterFight();
    // Has to be an ASSERT, since the next line uses the instance.
    ASSERT_TRUE(passUntil([] { return WorldMapView::instance() != nullptr; }));
    EXPECT_EQ(WorldMapView::instance()->getViewCenterTilePoint(), Vec2{});
}

TEST_F(ResourcePackTest, AMapThatIsSlowToComeHoldsNobodyUp) {
    auto files = sheet("ckf_map");
    // The fight needs the map itself besides the pictures, so it is added to the sheet's files.
    files["dresource/ServerFight.tmx"] = *Files::shared().read("downloads/ServerFight.tmx");
    downloads.offerPack("ckf_map", "1.0.0", files);
    // Keeps the server's answer back until set_value() below, so the test decides when the slow
    // download ends.
    std::promise<void> end;
    // Replaces the plain answer that offerPack has just set up for this address, and so must come
    // after it. The future is shared because the handler has to be copyable, which a plain future
    // is not.
    downloads.show("/gameservice/getfile?drVersion=ckf_map1.0.0_android",
                   [pack = WebServer::page("200 OK", Downloads::zip(files)), held = end.get_future().share()](auto&) {
                       held.wait();
                       return pack;
                   });
    logIn();
    // The scene carries a child with this tag as long as the player is waiting for the map.
    auto isOnTheWay = [] { return Director::shared().getRunningScene()->getChildByTag(3479) != nullptr; };
    enterFight();
    // The wait is still on after 28 and over after 28 + 4 = 32, so its limit lies between the two.
    // The player is then back in the city with a message.
    hurry(28);
    EXPECT_TRUE(isOnTheWay());
    hurry(4);
    EXPECT_FALSE(isOnTheWay());
    EXPECT_TRUE(isInCity());
    EXPECT_THAT(textsOn(Director::shared().getRunningScene()), Contains(textFor(Text::mapDownloadFailed)));

    // Giving up the wait does not spoil the pack: once the answer is let go, the next try enters
    // the map.
    end.set_value();
    finishPack();
    enterFight();
    EXPECT_TRUE(passUntil([] { return WorldMapView::instance() != nullptr; }));
}

TEST_F(ResourcePackTest, WhoWantsToGoToWarNeedNotWaitOutALongPause) {
    auto address = "/gameservice/getfile?drVersion=ckf_map1.0.0_android";
    downloads.offerPack("ckf_map", "1.0.0", sheet("ckf_map"));
    // The text begins with the letters of a zip archive, so it passes for one at first and fails
    // when it is unpacked.
    spoil(address, WebServer::page("200 OK", "PK, and no archive"));
    logIn();
    finishPack();
    EXPECT_EQ(downloads.requestsFor(address), 1);
    // Three tries add a single request to the first one: the wish to enter overrides the pause
    // once, but tapping again and again does not load the server.
    for (int tap = 0; tap < 3; ++tap) {
        enterFight();
        finishPack();
        hurry(4);
    }
    EXPECT_EQ(downloads.requestsFor(address), 2);
}

TEST_F(ResourcePackTest, PicturesComeAsSoonAsTheGuestHasLoggedInAtHisHotel) {
    downloads.offerPack("goods", "2.0", sheet("goods"));
    resourcePacks().readLoginReply(announcement());
    // A login page comes with status 200 as well, so the status alone does not prove that a pack
    // has arrived. Such a page must not stay behind as the pack's archive.
    spoil(goods, WebServer::page("200 OK", "<html>Welcome! Your room number, please</html>"));
    resourcePacks().checkGoodsResource();
    finishPack();
    EXPECT_FALSE(std::filesystem::exists(stored("tmpZR_goods.zip")));
    // Offering the pack again puts the good answer back in place of the spoilt one. Eleven seconds
    // are then enough for a new request.
    downloads.offerPack("goods", "2.0", sheet("goods"));
    Scheduler::shared().step(shortPause);
    resourcePacks().checkGoodsResource();
    finishPack();
    EXPECT_TRUE(resourcePacks().checkGoodsResource());
}

TEST_F(ResourcePackTest, AnOldPackServesUntilTheNewerOneHasComeOrItIsWithdrawn) {
    constexpr auto common = "Common_505";  // the app has no such sheet
    const auto broken = WebServer::page("500 Internal Server Error", "");
    // Loads the sheet, looks whether it came from the downloaded list, and releases it again, so
    // that each call judges the files as they are then.
    auto isShown = [&] {
        CCLoadSprite::doResourceByCommonIndex(505, true);
        bool isLoaded = FrameCache::shared().isSheetLoaded(stored("dresource/Common_505.plist"));
        CCLoadSprite::doResourceByCommonIndex(505, false);
        return isLoaded;
    };
    // The login reply has to follow startAnew(), whose purge would drop the versions it brings.
    // Version 2.0 is spoilt after it has been offered, because the offer sets the good answer.
    auto startWithGoods = [&](const char* version) {
        startAnew();
        downloads.offerPack("goods", version, Downloads::packFiles("goods", "downloads/scripted"));
        if (version == "2.0"sv) spoil(goods, broken);
        resourcePacks().readLoginReply(announcement());
        resourcePacks().checkGoodsResource();
        finishPack();
    };
    logInWithoutScene();
    downloads.offerNamedPack(common, sheet(common));
    startWithGoods("1.0");
    EXPECT_TRUE(isShown());

    // The additional file changes the archive and with it the checksum, so the pack counts as
    // newer although its sheet is the same.
    auto newer = sheet(common);
    newer["dresource/more"] = "more";
    downloads.offerNamedPack(common, newer);
    spoil("/gameservice/getfile?drVersion=Common_505_android", broken);
    startWithGoods("2.0");
    // Neither newer pack has come, so both checks say no, yet the sheet and the picture of the
    // older packs are still found.
    EXPECT_FALSE(isInUse(common) || resourcePacks().checkGoodsResource());
    EXPECT_TRUE(isShown());
    CCLoadSprite::createSprite("scripted_chest.png", true, CCLoadSpriteType::Goods);
    EXPECT_TRUE(CCLoadSprite::getSF("scripted_chest.png"));

    // A common pack is withdrawn by its absence from the list, a versioned one such as goods by
    // the version 0.0.0.
    downloads.commonPacks()->clear();
    startWithGoods("0.0.0");
    EXPECT_FALSE(isShown() || resourcePacks().hasSomeVersion("goods"));
    // No list is given after this purge, so the answer can rest just on what the device has kept.
    DynamicResourceController::purgeData();
    EXPECT_FALSE(isShown()) << "the next start knows it before the server says it again";
}

TEST_F(ResourcePackTest, ANewerPacksPicturesAreShownAsSoonAsItHasCome) {
    logInWithoutScene();
    auto show = [&](const char* version, const char* art, const char* picture) {
        downloads.offerPack("goods", version, Downloads::packFiles("goods", art));
        resourcePacks().readLoginReply(announcement());
        // The first round finds no current pack and sets off the download, which finishPack()
        // completes; the second makes the sprite from the new sheet.
        for (int time = 0; time < 2; ++time) {
            CCLoadSprite::createSprite(picture, true, CCLoadSpriteType::Goods);
            finishPack();
        }
        return CCLoadSprite::getSF(picture) != nullptr;
    };
    EXPECT_TRUE(show("1.0", "downloads/scripted", "scripted_chest.png"));
    // The second version holds a different picture under the same pack name, so a sheet kept in
    // memory from version 1.0 would not pass.
    EXPECT_TRUE(show("2.0", "downloads/ckf_map", "ckf_map_emblem.png"));
}

TEST_F(ResourcePackTest, TheLogInBringsTheMapBetweenKingdoms) {
    downloads.offerAll();
    logInWithoutScene();
    EXPECT_FALSE(resourcePacks().checkServerFightResource());
    EXPECT_TRUE(resourcePacks().isServerFightResourceLoading());
    finishPack();
    EXPECT_TRUE(resourcePacks().checkServerFightResource());
    EXPECT_FALSE(resourcePacks().isServerFightResourceLoading());
    ASSERT_EQ(posted.count(arrival), 1);
    EXPECT_EQ(static_cast<Value*>(posted.last(arrival))->text(), "ckf_map");
    // The archive is removed once its files are in place.
    EXPECT_FALSE(Files::shared().exists(stored("tmpZR_ckf_map.zip")));
    // Here false comes before the picture is used and true ends the use, the reverse of
    // doResourceByCommonIndex.
    resourcePacks().loadNameTypeResource("ckf_map", false);
    EXPECT_TRUE(CCLoadSprite::loadResource("ckf_map_emblem.png"));
    resourcePacks().loadNameTypeResource("ckf_map", true);
}

TEST_F(ResourcePackTest, GoodsComeWhenAskedForAndAgainAfterAFailure) {
    // Version 0.0.0 means that the server has no such pack, so the check fails without anything to
    // fetch.
    downloads.offerPack("monster", "0.0.0", sheet("World_3"));
    downloads.offerPack("goods", "2.0", sheet("goods"));
    resourcePacks().readLoginReply(announcement());
    // A sound archive, but without the sheet of goods: it must be refused as a whole, with neither
    // a message nor a file left from it.
    spoil(goods, WebServer::page("200 OK", Downloads::zip(sheet("others"))));
    EXPECT_FALSE(resourcePacks().checkMonsterResource());
    finishPack();
    EXPECT_EQ(downloads.requestsFor(goods), 0);

    // The second question falls into the pause after the failure, hence one request for two
    // questions.
    for (int question = 0; question < 2; ++question) {
        EXPECT_FALSE(resourcePacks().checkGoodsResource());
        finishPack();
    }
    EXPECT_EQ(downloads.requestsFor(goods), 1);
    EXPECT_EQ(posted.count(arrival), 0);
    EXPECT_FALSE(Files::shared().exists(stored("dresource/others.plist")));

    downloads.offerPack("goods", "2.0", sheet("goods"));
    Scheduler::shared().step(longPause);
    resourcePacks().checkGoodsResource();
    finishPack();
    EXPECT_TRUE(resourcePacks().checkGoodsResource());
    // The version is noted on the device, where the next start finds it.
    EXPECT_EQ(deviceStore().text("DRVersion_client_goods"), "2.0");

    downloads.offerPack("goods", "0.0.0", sheet("goods"));
    resourcePacks().readLoginReply(announcement());
    EXPECT_FALSE(resourcePacks().checkGoodsResource()) << "the server has withdrawn it";
}

TEST_F(ResourcePackTest, AWaitingArchiveNeedsNoDownload) {
    downloads.offerPack("goods", "2.0", sheet("goods"));
    resourcePacks().readLoginReply(announcement());
    // The archive and its noted version together are the state between download and unpacking, as
    // when the game ends in that moment. The version equals the announced 2.0, so the archive can
    // be used.
    writeFile(stored("tmpZR_goods.zip"), Downloads::zip(sheet("goods")));
    deviceStore().set("DRVersion_download_goods", "2.0");
    // Still false, as the check just sets the unpacking going; afterwards the note of the waiting
    // archive is cleared.
    EXPECT_FALSE(resourcePacks().checkGoodsResource());
    finishDownloads();
    EXPECT_TRUE(resourcePacks().checkGoodsResource());
    EXPECT_EQ(downloads.requestsFor(goods), 0);
    EXPECT_EQ(deviceStore().text("DRVersion_download_goods"), "");
}

TEST_F(ResourcePackTest, CommonSheetsAndSoundsComeOneAfterTheOther) {
    auto checksum = downloads.offerNamedPack("Common_500", sheet("Common_500"));
    downloads.offerNamedPack("Common_9", sheet("Common_9"));  // which `SmallCommonList` does not name
    downloads.offerNamedPack("bgsound", {{"sounds/background/m_city.ogg", "1"}, {"sounds/background/m_field.ogg", "2"}});
    logInWithoutScene();
    CCLoadSprite::doLoadCommonResourceAsync();
    ASSERT_TRUE(passUntil([] { return resourcePacks().getInitedCommon(); }));
    EXPECT_FALSE(resourcePacks().checkCommonResource("Common_500"));
    // One call for each of the two packs, since the second is fetched after the first is done.
    // Common_9 adds no third arrival.
    finishPack();
    finishPack();
    EXPECT_EQ(posted.count(arrival), 2);
    EXPECT_EQ(readFile(stored("sounds/background/m_field.ogg")), "2");
    EXPECT_EQ(readEntries(stored("dresource/dynamicmd5version.bin"))["Common_500"], checksum);

    // Without a new list, the checksum in dynamicmd5version.bin is enough for the pack to count.
    DynamicResourceController::purgeData();
    EXPECT_TRUE(resourcePacks().checkCommonResource("Common_500"));
    // With another value under this key the pack no longer counts, though its files and checksum
    // are still there.
    deviceStore().set("dr_common_oldv", "0000000000");
    EXPECT_FALSE(resourcePacks().checkCommonResource("Common_500"));
}

TEST_F(ResourcePackTest, AWithdrawnCommonPackGivesWayToTheAppsOwnSheet) {
    downloads.offerNamedPack("Common_500", sheet("Common_500"));
    logInWithoutScene();
    startAnew();
    // The second start meets a pack that is already stored and must keep it.
    startAnew();
    EXPECT_TRUE(isInUse("Common_500"));

    downloads.commonPacks()->clear();
    startAnew();
    EXPECT_FALSE(isInUse("Common_500"));
    DynamicResourceController::purgeData();
    EXPECT_FALSE(isInUse("Common_500")) << "the next start knows it before the server says it again";
    // The same pack listed again counts at once, with no download between: withdrawal has not made
    // its files useless.
    downloads.offerNamedPack("Common_500", sheet("Common_500"));
    resourcePacks().initCommonInfo(downloads.commonPacks());
    EXPECT_TRUE(isInUse("Common_500"));
}

TEST_F(ResourcePackTest, TheCityLearnsWhichPacksAreWithdrawn) {
    downloads.offerNamedPack("Common_500", sheet("Common_500"));
    logInWithoutScene();
    startAnew();
    EXPECT_TRUE(isInUse("Common_500"));
    downloads.commonPacks()->clear();
    // This time the list is not handed over by the test; it has to come by way of the login and
    // the city.
    DynamicResourceController::purgeData();
    logIn();
    EXPECT_TRUE(passUntil([] { return !isInUse("Common_500"); }));
}

TEST_F(ResourcePackTest, ANewerAppShowsItsOwnSheetsUntilTheServerHasANewerPack) {
    downloads.offerNamedPack("Common_500", sheet("Common_500"));
    logInWithoutScene();
    startAnew();
    // Stands for an update of the app. Packs fetched under the old version then step back behind
    // the app's own sheets, until the server's list confirms them.
    server.part<Device>().versionName = "1.0.1";
    DynamicResourceController::purgeData();
    EXPECT_FALSE(isInUse("Common_500"));
    startAnew();
    EXPECT_TRUE(isInUse("Common_500"));
    // The confirmation is kept: the pack counts after a further start even before the list has
    // come.
    DynamicResourceController::purgeData();
    EXPECT_TRUE(isInUse("Common_500"));
}

TEST_F(ResourcePackTest, TheAppsOwnSheetStandsInForAPackWithoutAPicture) {
    auto files = sheet("Common_500");
    // The file exists but cannot be read as a picture. The pack therefore counts as in use, and
    // the fault shows just when the sheet is loaded.
    files["dresource/_alpha_Common_500.pkm"] = "no picture";
    downloads.offerNamedPack("Common_500", files);
    logInWithoutScene();
    startAnew();
    EXPECT_TRUE(isInUse("Common_500"));
    // Releases the sheet if the start has loaded it, so that the next call really reads it anew.
    CCLoadSprite::doResourceByCommonIndex(500, false);
    CCLoadSprite::doResourceByCommonIndex(500, true);
    EXPECT_TRUE(FrameCache::shared().isSheetLoaded("Common/Common_500.plist"));
    CCLoadSprite::doResourceByCommonIndex(500, false);
}

TEST_F(ResourcePackTest, ANewerPackBringsItsListAndItsPictureTogether) {
    logInWithoutScene();
    auto bring = [&](const std::string& art) {
        downloads.offerNamedPack("Common_500", Downloads::packFiles("Common_500", art));
        startAnew();
    };
    bring("downloads/ckf_map");
    CCLoadSprite::doResourceByCommonIndex(500, true);
    // The reference keeps the old sprite, and with it the old texture, alive while the pack is
    // replaced. The new frames must not be laid over that texture.
    Ref onScreen = CCLoadSprite::createSprite("ckf_map_emblem.png");
    bring("downloads/scripted");
    CCLoadSprite::doResourceByCommonIndex(500, false);
    CCLoadSprite::doResourceByCommonIndex(500, true);
    auto* fresh = CCLoadSprite::getSF("scripted_chest.png");
    ASSERT_TRUE(fresh);
    // The size tells the two pictures apart: it must equal that of the new art and differ from
    // that of the sprite still held.
    EXPECT_EQ(fresh->texture->getSize(), TextureCache::shared().get("downloads/scripted.png")->getSize());
    EXPECT_NE(fresh->texture->getSize(), onScreen->getTexture()->getSize());
    CCLoadSprite::doResourceByCommonIndex(500, false);
}

TEST_F(ResourcePackTest, WhatFailsIsFetchedLessAndLessOften) {
    struct Case {
        const char* name;
        std::string answer;
        int mostRequests;  // in ten minutes
    };
    // An archive with the wrong contents waits out the long pause, so 590 seconds see one request.
    // A cut answer is tried again sooner, but at growing distances. Both numbers must be met
    // exactly.
    const Case cases[] = {
        {"goods", WebServer::page("200 OK", Downloads::zip(sheet("others"))), 1},
        {"monster", cutAnswer, 6},
    };
    for (auto& [name, answer, most] : cases) {
        auto address = fmt::format("/gameservice/getfile?drVersion={}2.0_android", name);
        downloads.offerPack(name, "2.0", sheet(name));
        spoil(address, answer);
        resourcePacks().readLoginReply(announcement());
        // Each of the 59 rounds takes 2.1 seconds in finishPack() and 7.9 here, ten in all. A
        // steady pause of ten seconds would give up to 59 requests instead of six.
        for (int time = 0; time < 590; time += 10) {
            name == "goods"sv ? resourcePacks().checkGoodsResource() : resourcePacks().checkMonsterResource();
            finishPack();
            Scheduler::shared().step(7.9f);
        }
        EXPECT_EQ(downloads.requestsFor(address), most) << name;
    }
}

TEST_F(ResourcePackTest, WhatAPowerCutHasEmptiedIsFetchedAgain) {
    downloads.offerPack("goods", "2.0", sheet("goods"));
    resourcePacks().readLoginReply(announcement());
    int fetched = 0;
    // The empty name stands for the first fetch, with nothing damaged. After that the list and the
    // picture are emptied in turn, and each must cost exactly one more request, although the
    // stored version is still right.
    for (auto* file : {"", "dresource/goods.plist", "dresource/_alpha_goods.pkm"}) {
        if (*file) writeFile(stored(file), "");
        EXPECT_FALSE(resourcePacks().checkGoodsResource()) << file;
        finishPack();
        EXPECT_TRUE(resourcePacks().checkGoodsResource()) << file;
        EXPECT_EQ(downloads.requestsFor(goods), ++fetched);
        // Moves past any pause, so that the next fetch is not held back by the one before.
        Scheduler::shared().step(longPause);
    }
}

TEST_F(ResourcePackTest, ASkinComesByItsPlainName) {
    auto files = sheet("skin_1");
    // Covers a Windows line end, which must not become part of the value, and a line without an
    // equals sign, which is skipped.
    files["dresource/skinparticle/skin_1.config"] = "count=3\r\nno entry\n";
    // These would land outside the places meant for a skin, the last one by stepping out of its
    // folder. They are left out while the rest of the pack is still taken.
    for (auto* harm : {"lua/main.lua", "settings.json", "dresource/../database.local.xml"}) files[harm] = "harm";
    auto checksum = downloads.offerNamedPack("skin_1", files);
    // A name that holds a path is refused even with the right checksum.
    EXPECT_FALSE(resourcePacks().checkMainCityResource("../skin_1", checksum));
    EXPECT_FALSE(resourcePacks().checkMainCityResource("skin_1", checksum));
    finishPack();
    EXPECT_TRUE(resourcePacks().checkMainCityResource("skin_1", checksum));
    std::map<std::string, std::string> config;
    resourcePacks().initMainCityConfig("skin_1", config);
    EXPECT_THAT(config, ElementsAre(testing::Pair("count", "3")));
    for (auto* harm : {"lua/main.lua", "settings.json", "database.local.xml"}) EXPECT_FALSE(Files::shared().exists(stored(harm)));
}

// The fixture is itself the manager's delegate and writes down each report in order, so a test can
// compare the whole sequence, including reports that must not come.
class TableUpdateTest : public Downloading, public UpdateManagerDelegateProtocol {
protected:
    TableUpdateTest() {
        // Just the first entry is a table at the top of the package. The others are different
        // files, or have names that look like a table's but lie in a folder.
        downloads.offerTables("7", [] {
            return Downloads::Files{{"text_zh_TW.ini", "confirm=Aye"},
                                    {"settings.json", "{}"},
                                    {"lua/main.lua", "harm()"},
                                    {"text_x.ini/text_en.ini", ""},
                                    {"x/../text_y.json", ""}};
        });
        state().xmlVersion = "7";
        state().version = "1.0.0";
        manager->setDelegate(this);
    }

    void onError(UpdateManager::UMErrorCode code) override { outcomes.push_back(int(code)); }
    void onProgress(int done) override { percent = done; }
    void onSuccess() override { outcomes.push_back(success); }

    // Shares a list with the error codes, so it must differ from each of them.
    static constexpr int success = -1;
    Ref<UpdateManager> manager = make<UpdateManager>();
    std::vector<int> outcomes;
    int percent = 0;
};

TEST_F(TableUpdateTest, NewTablesAreFetchedOnceAndRead) {
    using enum UpdateManager::UMErrorCode;
    manager->update();
    // Comes while the first update is still running and is turned down at once, so AlreadyRunning
    // stands before success. The third call finds version 7 in place.
    manager->update();
    finishDownloads();
    manager->update();
    EXPECT_THAT(outcomes, ElementsAre(int(AlreadyRunning), success, int(NoNewVersion)));
    EXPECT_EQ(percent, 100);
    EXPECT_EQ(manager->getVersion(), "7");
    std::filesystem::directory_iterator files(stored(""));
    // A single entry also means that the archive and its unpacking folder have been cleared away.
    EXPECT_EQ(std::distance(begin(files), end(files)), 1) << "of a package without a checksum only tables are taken";
    localization().init();
    EXPECT_EQ(textFor(Text::confirm), "Aye");

    writeFile(stored("database.local.xml"), "");  // as a power cut leaves it
    // An empty table counts as missing, so the update is offered again although version 7 has been
    // noted.
    EXPECT_TRUE(manager->checkUpdate());
    state().version = "1.0.1";
    EXPECT_TRUE(manager->checkUpdate());
    localization().init();
    EXPECT_NE(textFor(Text::confirm), "Aye");
}

TEST_F(TableUpdateTest, BadPackagesChangeNothing) {
    using enum UpdateManager::UMErrorCode;
    // What does not begin like an archive is a network error; what does, but cannot be unpacked,
    // is an unpacking error. In the last case one path leading outside condemns the package, and
    // the good table beside it is not kept either.
    const std::pair<std::string, UpdateManager::UMErrorCode> cases[] = {
        {cutAnswer, Network},
        {WebServer::page("200 OK", "no archive"), Network},
        {WebServer::page("200 OK", "PK, and no archive"), Uncompress},
        {WebServer::page("200 OK", Downloads::zip({{"text_en.ini", "1"}, {"../out", "1"}})), Uncompress},
    };
    for (auto& [answer, error] : cases) {
        spoil("/lz/xml_7.zip", answer);
        manager->update();
        finishDownloads();
        // The exchange empties the list, so each case is judged by its own report alone.
        EXPECT_THAT(std::exchange(outcomes, {}), ElementsAre(int(error)));
        // Joined, the two texts are empty just when both are, so neither the device nor the
        // manager has noted a version.
        EXPECT_EQ(deviceStore().text("downloaded-version-code") + manager->getVersion(), "");
        EXPECT_TRUE(std::filesystem::is_empty(stored("")));
    }
}

TEST_F(TableUpdateTest, AManagerMayGoWhileItWorks) {
    manager->update();
    // Ends the request but not the work that follows it, so the manager is caught in between; the
    // ASSERT makes sure of that before it is let go.
    HttpClient::shared().finishRequests();
    pass(0.01f);
    ASSERT_TRUE(manager->isRunning());
    manager = nullptr;
    finishDownloads();
    // A manager that is gone reports nothing, neither success nor error, and its unpacking folder
    // is still cleared away.
    EXPECT_THAT(outcomes, ElementsAre());
    EXPECT_FALSE(std::filesystem::exists(stored("xml_7.zip.unpacked")));
}

}  // namespace
