#pragma once

#include "engine/draw/SpriteFrame.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "engine/system/Clock.h"
#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "engine/widgets/ControlButton.h"
#include "game/app/GameController.h"
#include "game/app/GameDelegate.h"
#include "game/app/SceneController.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/PlayerObjects.h"
#include "game/city/GameConfig.h"
#include "game/common/Display.h"
#include "game/hud/UIComponent.h"
#include "game/initdata/InitData.h"
#include "game/models/GlobalData.h"
#include "game/net/NetController.h"
#include "game/push/DataParse.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "host/server/PracticeServer.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <unistd.h>

/// A game that has been started, on a clock and a store of its own, with its server and a player's finger.
class RunningGame : public testing::Test {
protected:
    RunningGame() {
        std::filesystem::remove(storePath);
        engine::KeyValueStore::shared().open(storePath);
        engine::Clock::shared().setWallTime(1'700'000'000'000);
        engine::Director::shared().setWinSize({640, 1136});
        engine::FrameCache::shared().addSheet("Common/Common_1.plist");
        game.applicationDidFinishLaunching();
        pass(0.1f);
    }
    ~RunningGame() override {
        popups().removeAllPopupView();
        pass(0.5f);
        constexpr int mostHints = 20;
        for (int hint = 0; hint < mostHints; ++hint) popups().removePopFlyHint();
        scenes().removeGUI();
        scenes().currentSceneId = SceneController::Loading;
        scenes().setRootScene(nullptr);
        engine::Director::shared().runScene(nullptr);
        NetController::shared()->clearAllRequest();
        pass(0.02f);  // for what the task queue still holds
        NetController::purgeShared();
        DataParse::stop();
        GameController::purgeData();
        PlayerObjects::purge();
        GameConfig::getInstance()->purgeData();
        GlobalData::purgeData();
        CCCommonUtils::setDownloadFlag(false);
        engine::Files::shared().setSearchPaths(searchPaths);
        engine::Director::shared().setWinSize({640, 960});
        engine::Clock::shared().followSystem();
    }

    /// Stands in the city with the HUD, as a player of the practice server who has been here a while.
    void logIn() {
        scenes().doLastSceneClear(SceneController::City);
        scenes().currentSceneId = SceneController::City;
        server.player()->set("db_timezone_offset", engine::Clock::shared().wallTime() / 1000);
        CCCommonUtils::parseData(server.player());
        for (auto* level : {"3", "10"}) rememberNews(level);
        NetController::shared()->connect();
        GameConfig::getInstance()->loadConfig();
        scenes().addGUI();
        scenes().loadScene({.id = SceneController::City});
        pass(0.1f);
    }

    static void pass(float seconds) {
        for (; seconds > 0; seconds -= engine::Director::frameSeconds) engine::Director::shared().step();
    }
    static void touch(engine::Vec2 from, engine::Vec2 to) {
        auto& input = engine::EventDispatcher::shared();
        input.touchDown(0, from);
        pass(0.02f);
        input.touchMove(0, to);
        pass(0.02f);
        input.touchUp(0, to);
        pass(0.02f);
    }
    static void tap(engine::Vec2 place) { touch(place, place); }
    static void press(engine::Key key) {
        engine::EventDispatcher::shared().keyPressed(key);
        pass(0.02f);
    }
    static PopupViewController& popups() { return *PopupViewController::getInstance(); }
    static SceneController& scenes() { return *SceneController::getInstance(); }

    /// The player has heard that the castle has grown with this level.
    static void rememberNews(std::string_view castleLevel) {
        auto key = fmt::format("name_{}showUpCastle{}", GlobalData::shared()->playerInfo.uid, castleLevel);
        engine::KeyValueStore::shared().set(key, 1);
    }

    const std::string storePath = testing::TempDir() + fmt::format("game{}.json", getpid());
    const std::vector<std::string> searchPaths = engine::Files::shared().getSearchPaths();
    PracticeServer server;
    GameDelegate game;
};

/// Writes down the news that are posted.
class Newsreader : public engine::Object {
public:
    explicit Newsreader(std::initializer_list<const char*> names) {
        for (std::string name : names) {
            auto* reader = engine::make<Reader>();
            reader->read = [this, name] { heard.push_back(name); };
            m_readers.emplace_back(reader);
            CCSafeNotificationCenter::sharedNotificationCenter()->addObserver(reader, &Reader::hear, name);
        }
    }
    ~Newsreader() override {
        for (auto& reader : m_readers) reader->read = [] {};  // they hear until the frame ends
    }
    std::vector<std::string> take() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;

private:
    struct Reader : engine::Object {
        std::function<void()> read;
        void hear(engine::Object*) { read(); }
    };
    std::vector<engine::Ref<Reader>> m_readers;
};
