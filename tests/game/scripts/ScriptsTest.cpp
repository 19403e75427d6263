/*
 * Tests how script packages and gold-pack layouts are fetched, checked and replaced, how C++ and
 * Lua call each other, and how notices queue for their channels. The Scripts fixture offers an
 * archive, hands the log-in announcement to the controller and asks twice, because the first ask
 * may only start a download. Many tests redefine the Lua function getActTips, so that its return
 * value tells which script is in force or what a game function gave back. The Notices fixture adds
 * a logged-in player and reads the text on show after a little time has passed.
 */
#include "engine/scene/Scheduler.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/News.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/events/ActivityController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/hud/notices/RollingNotices.h"
#include "game/login/LogoutCommand.h"
#include "game/lord/News.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/scripts/LuaController.h"
#include "game/scripts/ScriptPackage.h"
#include "game/store/News.h"
#include "game/ui/dialogs/TipsViews.h"
#include "host/server/WebServer.h"
#include "tests/game/login/Downloading.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;

namespace {

class Scripts : public Downloading {
protected:
    Scripts() {
        activity->id = "57001";
        activity->type = 6;
        activity->name = "Harvest fair";
    }

    // The extra Lua goes at the end of main.lua, so a function defined there replaces one of the
    // same name defined earlier in that file.
    static Downloads::Files withMain(const std::string& more) {
        auto files = Downloads::scriptFiles({"57001"});
        files["lua/main.lua"] += more;
        return files;
    }
    // Makes the package known but downloads nothing; that waits until a test asks for the
    // activity.
    void announce(const std::string& version, const Downloads::Files& files) {
        downloads.offerScripts(version, files);
        scripts().readLoginReply(announcement());
    }
    /// Asks, and asks again when what that has started is over.
    bool fetch() {
        scripts().checkActLuaValid(activity);
        finishDownloads();
        return scripts().checkActLuaValid(activity);
    }
    // A failed ASSERT leaves only this helper, not the test that called it, so later failures in
    // that test may stem from here.
    void install(const std::string& moreScript = "", const std::string& version = "1.1.0") {
        announce(version, withMain(moreScript));
        ASSERT_TRUE(fetch());
    }

    Ref<ActivityEventObj> activity = make<ActivityEventObj>();
};

TEST_F(Scripts, ComeWhenFirstAskedForAndOnlyOnce) {
    // Version 0.0.0 stands for nothing to fetch: asking fails, and the count further down shows
    // that its archive was never requested.
    announce("0.0.0", withMain(""));
    EXPECT_FALSE(fetch());
    downloads.offerScripts("1.1.0", withMain(""));
    logInWithoutScene();
    finishDownloads();
    // Logging in alone must not download, even with 1.1.0 on offer; the request comes with the
    // fetch() below.
    EXPECT_EQ(downloads.requestsFor("/lz/0.0.0.zip") + downloads.requestsFor("/lz/1.1.0.zip"), 0);
    EXPECT_TRUE(fetch());
    Scheduler::shared().step(2.1f);
    EXPECT_EQ(posted.count(News::shownPackChanged), 1);

    // A fresh controller has to find the unpacked scripts on disk: a single ask succeeds and the
    // count of requests stays at 1.
    LuaController::purgeData();
    scripts().readLoginReply(announcement());
    EXPECT_TRUE(scripts().checkActLuaValid(activity));
    EXPECT_EQ(downloads.requestsFor("/lz/1.1.0.zip"), 1);

    // An empty script file makes the package invalid, so it is fetched a second time. The unknown
    // activity after it must not cause a third request, hence the 2 at the end.
    writeFile(stored("lua/cards.lua"), "");  // as a power cut leaves it
    EXPECT_TRUE(fetch());
    activity->id = "57002";  // which no download will bring
    EXPECT_FALSE(fetch());
    EXPECT_EQ(downloads.requestsFor("/lz/1.1.0.zip"), 2);
}

TEST_F(Scripts, AWaitingArchiveIsUnpackedOrElseReplaced) {
    // The second version has to differ from the first, which is installed by then, or nothing
    // would need unpacking. A whole archive on disk saves the request (0), a cut one costs a
    // download (1), and both are gone afterwards.
    for (auto [version, isWhole] : {std::pair{"1.1.0", true}, {"1.2.0", false}}) {
        writeFile(stored("luaTmp.zip"), isWhole ? Downloads::zip(withMain("")) : "cut");
        // Tells the next controller which version the waiting archive holds, so it is set before
        // that controller starts.
        KeyValueStore::shared().set("lua_downloaded_version", version);
        LuaController::purgeData();
        install("", version);
        EXPECT_EQ(downloads.requestsFor(fmt::format("/lz/{}.zip", version)), isWhole ? 0 : 1);
        EXPECT_FALSE(Files::shared().exists(stored("luaTmp.zip")));
    }
}

TEST_F(Scripts, ABadPackageLeavesTheOldOneAndIsTriedAgainLater) {
    install("function getActTips() return 'old' end");
    auto newer = withMain("function getActTips() return 'new' end");
    // Offers the new package with one more file under the given name; the name alone decides
    // whether it can be unpacked.
    auto bringing = [&](const std::string& name) {
        auto files = newer;
        files[name] = "1";
        announce("1.2.0", files);
    };
    // Announces a good package, then has the server answer the request for it with something else.
    auto answering = [&](const std::string& answer) {
        announce("1.2.0", newer);
        spoil("/lz/1.2.0.zip", answer);
    };
    // Four ways to fail: a reply cut short, a well-formed archive that is not the one announced, a
    // path that climbs out of the script folder, and a path that treats main.lua as a folder.
    const std::function<void()> mishaps[] = {
        [&] { answering(cutAnswer); },
        [&] { answering(WebServer::page("200 OK", Downloads::zip(withMain("function getActTips() return 'forged' end")))); },
        [&] { bringing("lua/../../out"); }, [&] { bringing("lua/main.lua/below a file"); },  // fails half-way, as on a full disk
    };
    int tries = 0;
    for (auto& mishap : mishaps) {
        mishap();
        EXPECT_FALSE(fetch());
        // The second ask in fetch() could have started another download. Finishing it here would
        // make it show in the count, which may rise by only one for each mishap: 1, 2, 3, 4.
        finishDownloads();
        EXPECT_EQ(downloads.requestsFor("/lz/1.2.0.zip"), ++tries);
        EXPECT_EQ(scripts().getActTips("1"), "old") << tries;
        // Lets the pause after a failure run out; without it the next mishap would not get its own
        // request.
        Scheduler::shared().step(11);
    }
    // A file with an unexpected name does not spoil the package: the new scripts take over and
    // that file is just not written.
    bringing("no script");
    EXPECT_TRUE(fetch());
    EXPECT_EQ(scripts().getActTips("1"), "new");
    EXPECT_FALSE(Files::shared().exists(stored("no script")));
}

TEST_F(Scripts, APackageThatCameOnlyHalfWayInIsFetchedWhole) {
    install();
    auto blocked = stored("lua/cards.lua"), script = *readFile(blocked);
    std::filesystem::remove(blocked);
    // A folder that is not empty now stands where cards.lua belongs, so unpacking 1.2.0 fails
    // after other files may have been replaced.
    std::filesystem::create_directories(blocked + "/in the way");
    announce("1.2.0", withMain("function getActTips() return 'new' end"));
    EXPECT_FALSE(fetch());

    std::filesystem::remove_all(blocked);
    writeFile(blocked, script);
    LuaController::purgeData();
    announce("1.1.0", withMain(""));  // the server has thought better of it
    EXPECT_TRUE(fetch());
    // 1.1.0 was installed before, but the failed update may have mixed its files with those of
    // 1.2.0. So it is fetched again, which makes two requests, and nothing of the newer getActTips
    // may remain.
    EXPECT_EQ(downloads.requestsFor("/lz/1.1.0.zip"), 2);
    EXPECT_NE(scripts().getActTips("1"), "new");
}

TEST_F(Scripts, AGoldPackBringsItsLayoutAndNewerScripts) {
    install();
    // Offers a layout that carries scripts of its own with a version number. The first check fails
    // and starts the download, the second passes once it is over.
    auto bring = [&](const std::string& layout, const char* version) {
        auto files = Downloads::goldLayoutFiles(layout);
        files["lua/pack/version.bin"] = version;
        files["lua/pack/activities.lua"] = "function getActTips() return '" + layout + "' end";
        auto checksum = downloads.offerGoldLayout(layout, files);
        EXPECT_FALSE(scripts().showNoramlIcon(layout));
        EXPECT_FALSE(scripts().checkLuaValid(layout, checksum, "3"));
        finishDownloads();
        EXPECT_TRUE(scripts().checkLuaValid(layout, checksum, "3"));
        return checksum;
    };
    auto harvest = bring("harvest", "2");
    // Brings the same script version, 2, so the scripts that came with harvest stay in force; only
    // a higher number would replace them.
    bring("winter2", "2");
    EXPECT_EQ(scripts().getActTips("1"), "harvest");
    // A checksum is good only for the layout it came with, not for another name.
    EXPECT_FALSE(scripts().checkLuaValid("month", harvest, "3"));

    // Updating the main package and starting a new controller must leave a layout that was fetched
    // earlier usable.
    install("", "1.2.0");
    LuaController::purgeData();
    scripts().readLoginReply(announcement());
    EXPECT_TRUE(scripts().checkLuaValid("harvest", harvest, "3"));
}

TEST_F(Scripts, DrawOffersAndActivities) {
    // The script keeps the id given to callPayment in a global, and getActTips hands it back, so
    // the test can see which pack was bought.
    install("function callPayment(id) bought = id end function getActTips() return bought end");
    auto* pack = make<GoldExchangeItem>(recordOf({{"id", "9020"}, {"gold_doller", "1500"}, {"popup_image", "harvest"}}));
    // Keeps the pack alive to the end of the test, as the raw pointer is still used after the
    // downloads have run.
    Ref keptPack = pack;
    scripts().checkLuaValid("harvest", downloads.offerGoldLayout("harvest", Downloads::goldLayoutFiles("harvest")), "3");
    finishDownloads();

    auto *cell = Node::create(), *icon = Node::create(), *sale = Node::create();
    EXPECT_EQ(scripts().createExchangeAdvCell(cell, pack->toString()), Rect(142, 28, 240, 74));
    scripts().updateExchangeAdvCell(cell, pack->toString());
    scripts().createExchangeIcon(icon, pack->toString());
    scripts().showExchangeSale(sale, pack);
    EXPECT_THAT(textsOn(cell), Contains("1,500 gold"));
    EXPECT_EQ(icon->getChildrenCount(), 1u);
    // Pressing the button in the script's view must reach callPayment with the id of this pack,
    // 9020.
    sale->find<Control>("button")->sendEvent(ControlEvent::TouchUpInside);
    EXPECT_EQ(scripts().getActTips("1"), "9020");

    for (auto* view : {scripts().createActivityView(activity), scripts().createActivityRwdView(activity),
                       scripts().createActivityAdCell(activity)})
        EXPECT_THAT(textsOn(view), Contains("Harvest fair"));
    EXPECT_TRUE(scripts().createActivityListCellSprite(activity));
    EXPECT_EQ(scripts().getBuyBtnLabel("57001"), "Get more");

    // For client version 1.0.1 the cell reports an empty Rect but is still drawn: icon had one
    // child from createExchangeIcon and now has two.
    KeyValueStore::shared().set("lua_client_version", "1.0.1");
    LuaController::purgeData();
    EXPECT_EQ(scripts().createExchangeAdvCell(icon, pack->toString()), Rect());
    EXPECT_EQ(icon->getChildrenCount(), 2u);
}

TEST_F(Scripts, CallTheGameAndMayFail) {
    // The counter stands outside any function, so it shows that main.lua runs again for each call
    // from C++ while its globals survive: the first two cases give 1 and 2.
    install(
        "runs = (runs or 0) + 1 function getActTips(code) return loadstring(code)() end function createActivityView() return 1 "
        "end");
    // A script error gives an empty string, while odd arguments such as nil for a node, or a node
    // added to itself, do not stop the script. 90061 seconds are 86400 + 3600 + 60 + 1, thus 1d
    // 01:01:01. Substrings count characters from zero, not bytes, and encodeUrl escapes the space
    // and both bytes of ü but leaves the ampersand.
    const std::pair<const char*, const char*> cases[] = {
        {"return runs", "1"},
        {"return runs", "2"},
        {"error('broken')", ""},
        {"setText(nil, 'x') addChild(1, {}) return 'alive'", "alive"},
        {"local node = createGoodsIcon(200001, 40) addChild(node, node) return getBox(node).width", "40"},
        {"return getSECLang(90061) .. ' ' .. getCMDLang(-1234567)", "1d 01:01:01 -1,234,567"},
        {"return getUTF8SubString('城堡之王', 1, 2) .. getStringLength('城堡')", "堡之2"},
        {"return encodeUrl('a b&ü')", "a%20b&%C3%BC"},
        {"return getGoodsInfo(200001).id .. tostring(getGoodsInfo(-1))", "200001nil"},
    };
    for (auto [code, result] : cases) EXPECT_EQ(scripts().getActTips(code), result) << code;
    // The script returned a number where a view is expected, which has to come out as null.
    EXPECT_FALSE(scripts().createActivityView(activity));
}

TEST_F(Scripts, KeepTheAnswersToTheirCommands) {
    logInWithoutScene();
    // The reply is read together with infoDic, which holds what was sent with the command, so one
    // string shows both.
    install("function getActTips(name) local reply = getCMDParams(name) return reply.left .. ' ' .. reply.infoDic.ids end");
    auto& list = events().activityList;
    list.clear();
    // Events 1 and 3, with exchange 1 and 2, are asked for as 1|3; event 2, with exchange 3, is
    // left out.
    for (auto [id, exchange] : {std::pair{"1", "1"}, {"2", "3"}, {"3", "2"}}) {
        auto* event = make<ActivityEventObj>();
        event->id = id;
        event->type = 6;
        event->exchange = exchange;
        list.emplace_back(event);
    }
    answerWith("act.exchange", R"({"left": "5"})");
    scripts().getActExcData();
    pass(0.1f);
    EXPECT_EQ(scripts().getActTips("act.exchange"), "5 1|3");
}

TEST_F(Scripts, TranslateFromAVersionOn) {
    // Not a plain comparison of numbers: 1.0.53 and 1.1.0 can translate, but 2.0 cannot. The last
    // pair also goes back to a lower version, which install() has to accept.
    for (auto [version, can] : {std::pair{"1.0.52", false}, {"1.0.53", true}, {"2.0", false}, {"1.1.0", true}}) {
        install("", version);
        EXPECT_EQ(scripts().canTranslate(), can) << version;
    }
}

TEST_F(Scripts, TranslateAnAnswerOfManyChunks) {
    downloads.offerAll();
    install();
    // The signs at the start must survive being encoded for the request, and the 40,000 letters
    // make the answer arrive in several pieces that have to be joined.
    auto text = "ü & = " + std::string(40'000, 'x');
    scripts().translate(text, "de", 0, LuaController::HintText);
    finishDownloads();
    ASSERT_EQ(posted.count(News::cardTextTranslated), 1);
    // EXPECT_EQ would print both long strings on a failure.
    EXPECT_TRUE(static_cast<Value*>(posted.last(News::cardTextTranslated))->text() == "[de] " + text);
}

TEST_F(Scripts, StopTranslatingAfterSomeTimeOuts) {
    // Appends the number of the try to the text, so each try has its own address: try 1 for a b
    // asks for a%20b1.
    install("function getTranslateLink(_, text, _, retry) return 'a', getWebService() .. 'slow', text .. retry, 'get' end");
    spoil("/gameservice/slow", "");
    scripts().translate("a b", "de", 1, LuaController::HintText);
    finishDownloads();
    // Tries 1 and 2 are each sent once, and after the second time-out there is no third.
    for (auto [retry, count] : {std::pair{1, 1}, {2, 1}, {3, 0}})
        EXPECT_EQ(downloads.requestsFor(fmt::format("/gameservice/slow?a%20b{}", retry)), count);
}

class Notices : public Scripts {
protected:
    Notices() {
        logInWithoutScene();
        install();
        chat().setIsNoticeOpen(true);
    }

    static void say(const char* message, const char* tag = "") {
        scripts().addChatNotice(recordOf({{"msg", message}, {"tag", tag}}));
    }
    // The end is given in milliseconds of wall time; a negative secondsLeft gives a notice that is
    // already over.
    static void tell(FlyHintType type, const char* text, double secondsLeft = 60) {
        scripts().addSystemUpdate(double(Clock::shared().wallTime()) + secondsLeft * 1000, true, text, type, "");
    }
    static Node* top() { return scripts().getChatNoticeContainer(); }
    // Time has to pass first so that a waiting notice can come up. Gives an empty string when the
    // channel shows no text.
    static std::string shown(int channel = LuaController::TopChannel) {
        pass(0.05f);
        auto texts = textsOn(scripts().getChatNoticeContainer(channel));
        return texts.empty() ? "" : texts.front();
    }
    // Ends the present notice early, so a test need not wait for it to roll through.
    static std::string next() {
        scripts().changeChatNotice();
        return shown();
    }
};

TEST_F(Notices, WaitForEachOther) {
    // The line break turns into two spaces. A second notice tagged alliance_mark replaces the one
    // still waiting and is shown before the news, although it came after it. The Alliance hint is
    // dropped, and the Chat hint appears at once in the other channel.
    say("one\ntwo");
    say("old mark", "alliance_mark");
    tell(FlyHintType::Alliance, "dropped");
    tell(FlyHintType::Tip, "news");
    say("new mark", "alliance_mark");
    tell(FlyHintType::Chat, "beside");
    EXPECT_EQ(shown(), "one  two");
    EXPECT_EQ(shown(LuaController::PlayerChannel), "beside");
    EXPECT_EQ(next(), "new mark");
    EXPECT_EQ(next(), "news");
    EXPECT_EQ(next(), "");

    // Notices that arrive while the chat is open wait, and do not start by themselves when it
    // closes; next() brings the first, and clearChatNotice drops the other.
    ChatServiceVantor::isChatShowing = true;
    say("later");
    say("never");
    ChatServiceVantor::isChatShowing = false;
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(next(), "later");
    scripts().clearChatNotice();
    EXPECT_EQ(next(), "");
}

TEST_F(Notices, HoldTheirChannelTwiceAsLongAsTheyRoll) {
    // As main.lua runs for each call, the original function is kept in a global; otherwise a later
    // run could wrap its own wrapper. The returned 0.5 is the time a notice takes to roll.
    install("local add = add or addChatNotice _G.add = add function addChatNotice(...) add(...) return 0.5 end", "1.2.0");
    say("first");
    say("second");
    // The channel is held for 2 x 0.5 = 1 second. With the 0.05 that shown() adds, the first look
    // comes at 0.9 seconds and the second at 1.1.
    pass(0.85f);
    EXPECT_EQ(shown(), "first");
    pass(0.15f);
    EXPECT_EQ(shown(), "second");
}

TEST_F(Notices, PassOnceInTheFewSecondsThatTheyHave) {
    say("Gather at X:560 Y:640");
    // The looks come after about 6 and 14 seconds: still rolling at the first, gone without a
    // second round at the last.
    pass(6);
    EXPECT_NE(shown(), "");
    pass(8);
    EXPECT_EQ(shown(), "");
}

TEST_F(Notices, OfPlayersLeaveTheListOfMarchesFree) {
    constexpr float endOfList = 400, height = 80;
    say("Gather at X:560 Y:640");
    scripts().notices().keepBelowMarches(endOfList);
    auto* look = top()->getChildByTag(LuaController::TopChannel);
    // World y grows upwards, so the top edge of the notice, 80 above its origin, must lie at least
    // 400 below the top of the window.
    EXPECT_LE(look->toWorld({0, height}).y, windowSize().height - endOfList);
}

TEST_F(Notices, AreNotLeftForTheNextPlayer) {
    say("shown");
    say("waiting");
    tell(FlyHintType::Chat, "beside");
    // Logging out has to empty both channels and the queue behind them, so neither the shown nor
    // the waiting text appears after the next log-in.
    LogoutCommand::logOutHere();
    EXPECT_EQ(shown(LuaController::PlayerChannel), "");
    logInWithoutScene();
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(next(), "");
}

TEST_F(Notices, GiveWayToTheServersStop) {
    say("first");
    say("second");
    // The server's stop does not queue: it takes the top channel from the notice on show. Once its
    // end has passed, the queue goes on with the second notice and the interrupted first one does
    // not return.
    tell(FlyHintType::ServerStop, "", 30);
    EXPECT_TRUE(dynamic_cast<FlySystemUpdateHint*>(top()->getChildByTag(LuaController::TopChannel)));
    tell(FlyHintType::ServerStop, "", -5);
    EXPECT_EQ(shown(), "second");
}

TEST_F(Notices, TellOfTheServersStopOnceThePlayerIsIn) {
    // While the scene is Loading the hints are held back. Of the two that came, one is shown when
    // sceneEntered is posted.
    auto scene = std::exchange(scenes().currentSceneId, SceneController::Loading);
    for (double secondsLeft : {50, 40}) tell(FlyHintType::ServerStop, "", secondsLeft);
    scenes().currentSceneId = scene;
    post(News::sceneEntered);
    EXPECT_NE(shown(), "");
    EXPECT_EQ(next(), "") << "the log-in data have told it twice";
}

TEST_F(Notices, ShareTheTitleOfAnOpenView) {
    auto placeOf = [](int channel) { return scripts().getChatNoticeContainer(channel)->getChildByTag(channel)->getPositionY(); };
    popups().addPopupView(TipsView::create("tip"));
    tell(FlyHintType::Tip, "news");
    // Alone, a notice has the title's place to itself; with a second channel in use, one moves
    // above this height and the other below it.
    float alone = placeOf(LuaController::TopChannel);
    tell(FlyHintType::Chat, "beside");
    EXPECT_GT(placeOf(LuaController::TopChannel), alone);
    EXPECT_LT(placeOf(LuaController::PlayerChannel), alone);
}

TEST_F(Notices, ChangeTheirLookAbovePopups) {
    say("hear ye");
    // Both looks and the touch layer are children of the same container, told apart by tags
    // counted down from the channel's own. Only visibility changes between the looks, and the
    // touch layer has to follow the visible one.
    constexpr int tag = LuaController::TopChannel, popupLookTag = tag - 1, touchLayerTag = tag - 2;
    auto *sceneLook = top()->getChildByTag(tag), *popupLook = top()->getChildByTag(popupLookTag);
    popups().addPopupView(TipsView::create("tip"));
    EXPECT_TRUE(popupLook->isVisible() && !sceneLook->isVisible());
    EXPECT_EQ(top()->getChildByTag(touchLayerTag)->getPosition(), popupLook->getPosition());
    popups().removeLastPopupView();
    // The change back need not happen in the same frame in which the popup is removed, so it gets
    // up to a second.
    EXPECT_TRUE(passUntil([&] { return sceneLook->isVisible() && !popupLook->isVisible(); }, 1));
}

}  // namespace
