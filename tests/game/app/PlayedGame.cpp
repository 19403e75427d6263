#include "tests/game/app/PlayedGame.h"

#include "engine/draw/TextureCache.h"
#include "engine/input/TextInput.h"
#include "engine/system/Clock.h"
#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "engine/system/Tasks.h"
#include "engine/widgets/Slider.h"
#include "game/base/LocalController.h"
#include "game/battle/RoleConfig.h"
#include "game/castle/GameConfig.h"
#include "game/channel/PluginChannel.h"
#include "game/common/Display.h"
#include "game/events/ActivityController.h"
#include "game/login/LoginCommand.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"
#include "game/purchase/PayController.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/controls/TapTargets.h"
#include "game/ui/popups/PopupViewController.h"
#include "host/server/Delivery.h"
#include "tests/game/app/Restart.h"

#include <filesystem>

using namespace engine;

namespace {

/// The player has heard already that his castle has grown.
void rememberCastleNews(std::string_view player) {
    for (int level : {3, 10}) KeyValueStore::shared().set(fmt::format("name_{}showUpCastle{}", player, level), 1);
}

/// Holds on to the pictures that are loaded now, so that the next game of this process need not decode them again.
void keepPictures() {
    static auto& kept = *new TextureCache;
    kept = TextureCache::shared();
}

/// The game goes, and what would end with the app's process.
void endApp(GameDelegate& game) {
    game.applicationWillTerminate();
    PayController::purge();
    PluginChannel::purge();
    GlobalData::purgeData();
    CCCommonUtils::setDownloadFlag(false);
}

std::string storeFile() { return Files::shared().getWritablePath() + "store.json"; }

void openApp(PlayedGame& played, double secondsLater) {
    PlayedGame::pass(0.02f);  // the end of the line is told while no app is open to hear it
    Clock::shared().step(secondsLater);
    KeyValueStore::shared().open(storeFile());
    played.game.applicationDidFinishLaunching();
}

void findTargetAt(Vec2 place, const Node* node, const Node*& found) {
    if (!node->isVisible()) return;
    if (isTapTarget(node) && isSeenAt(node, place)) found = node;
    for (auto& child : node->getChildren()) findTargetAt(place, child, found);
}

/// What lies in front there of all that can be tapped.
const Node* targetAt(Vec2 place) {
    const Node* found = nullptr;
    findTargetAt(place, Director::shared().getRunningScene(), found);
    return found;
}

/// The button that it is or lies on; null for what does another thing at each place.
const Node* buttonAround(const Node* target) {
    if (dynamic_cast<const TextInputTarget*>(target) || dynamic_cast<const ScrollView*>(target)) return nullptr;
    for (auto* around = target; around; around = around->getParent())
        if (dynamic_cast<const Control*>(around)) return dynamic_cast<const Slider*>(around) ? nullptr : around;
    return target;
}

}  // namespace

PlayedGame::Surroundings::Surroundings(Size window)
    : searchPaths(Files::shared().getSearchPaths()), writablePath(Files::shared().getWritablePath()) {
    auto folder = writablePath + "played/";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    Files::shared().setWritablePath(folder);
    KeyValueStore::shared().open(folder + "store.json");
    Clock::shared().step(1);  // the last game's taps are long past
    Clock::shared().setWallTime(beginning);
    Director::shared().setWinSize(window);
    CCAsyncTask::sharedTaskManager();  // made before the server, so that it steps first in every test
}

PlayedGame::Surroundings::~Surroundings() {
    finishBackgroundWork();  // the next game empties the folder, where pictures may still be on their way
    Files::shared().setSearchPaths(searchPaths);
    Files::shared().setWritablePath(writablePath);
    Director::shared().setWinSize({640, 960});
    Clock::shared().followSystem();
}

PlayedGame::PlayedGame(Size window) : m_surroundings(window) {
    game.applicationDidFinishLaunching();
    rowFor("game_guide")->set("on", 0);  // tests of the tutorial switch it on again
    keepPictures();
    pass(0.1f);
}

PlayedGame::~PlayedGame() { endApp(game); }

void restartApp(PlayedGame& played, double secondsAway) {
    played.server.loseConnection();
    endApp(played.game);
    openApp(played, secondsAway);
}

void loseApp(PlayedGame& played, double secondsAway) {
    if (!state().isPause) played.game.applicationDidEnterBackground();
    crashApp(played, secondsAway);
}

void crashApp(PlayedGame& played, double secondsAway) {
    auto stored = readFile(storeFile()).value_or("{}");
    bool wasOpen = std::exchange(played.server.isOpen, false);
    played.server.loseConnection();
    endApp(played.game);
    writeFile(storeFile(), stored);
    played.server.isOpen = wasOpen;
    openApp(played, secondsAway);
}

void lookAway(PlayedGame& played, double seconds) {
    played.game.applicationDidEnterBackground();
    Clock::shared().step(seconds);
    played.game.applicationWillEnterForeground();
}

void PlayedGame::logIn(std::string_view player, int scene) {
    logInWithoutScene(player);
    enterScene(scene);
}

void PlayedGame::enterScene(int scene) {
    rememberCastleNews(player().uid);
    events().entryPopupWeights = {"gift_pop;0"};  // no offer covers the city
    GameConfig::getInstance()->loadConfig();
    RoleConfig::shareConfig()->initSoldierConfig();
    scenes().currentSceneId = scene;
    scenes().addGUI();
    scenes().loadScene({.id = scene});
    keepPictures();
    pass(0.1f);
}

void PlayedGame::logInWithoutScene(std::string_view player) {
    DeliveryShortcut shortcut;
    scenes().doLastSceneClear(SceneController::City);
    KeyValueStore::shared().set("game_uid", std::string(player));
    transport().connect();
    passUntil([this] { return server.isConnected(); });
    auto* login = new LoginCommand;
    login->setDefaultUserName();
    login->sendAndRelease();
    auto isIn = [] { return state().isInitFinish && state().isInitPushReady; };
    if (!passUntil(isIn)) throw std::runtime_error("the practice server does not let the player in");
    scenes().currentSceneId = SceneController::City;
    pass(0.05f);  // for the answers to what the game asks first
}

void PlayedGame::dismissGreetings() {
    hurry(2);
    popups().removeAllPopupView();
    hurry(1);
}

void PlayedGame::pass(float seconds) {
    for (; seconds > 0; seconds -= Director::frameSeconds) Director::shared().step();
}

void PlayedGame::hurry(float seconds) {
    constexpr float longFrame = 0.1f;
    for (; seconds > 0; seconds -= longFrame) {
        finishBackgroundWork();
        Director::shared().step(longFrame);
    }
}

bool PlayedGame::passUntil(const std::function<bool()>& isSo, float mostSeconds) {
    for (; mostSeconds > 0 && !isSo(); mostSeconds -= Director::frameSeconds) Director::shared().step();
    return isSo();
}

void PlayedGame::skip(double seconds) {
    Clock::shared().step(seconds);
    hurry(1.1f);
    pass(0.1f);
}

void PlayedGame::touch(Vec2 from, Vec2 to) {
    auto& input = EventDispatcher::shared();
    input.touchDown(0, from);
    pass(0.02f);
    input.touchMove(0, to);
    pass(0.02f);
    input.touchUp(0, to);
    pass(0.02f);
}

void PlayedGame::press(Key key) {
    EventDispatcher::shared().keyPressed(key);
    pass(0.02f);
}

void PlayedGame::type(std::string_view text) {
    EventDispatcher::shared().textTyped(std::string(text));
    pass(0.02f);
}

/// On whatever a finger on the node's middle would tap. Places spread evenly.
Vec2 PlayedGame::somewhereOn(const Node* node) {
    constexpr double stepAcross = 0.7548776662, stepUp = 0.5698402910;
    constexpr float edge = 0.05f;
    Vec2 middle = middleOf(node);
    auto* target = targetAt(middle);
    auto* button = target ? buttonAround(target) : nullptr;
    if (!button) return middle;
    auto along = [](float length, double step) {
        double share = nextPlace * step - std::floor(nextPlace * step);
        return length * (edge + (1 - 2 * edge) * float(share));
    };
    auto [width, height] = button->getContentSize();
    for (int tries = 0; tries < 20; ++tries) {
        ++nextPlace;
        Vec2 place = button->toWorld({along(width, stepAcross), along(height, stepUp)});
        auto* tapped = isSeenAt(button, place) ? targetAt(place) : nullptr;
        if (tapped == target || tapped == button) return place;
    }
    return middle;
}

Vec2 PlayedGame::middleOf(const Node* node) {
    Size size = node->getContentSize();
    return node->toWorld({size.width / 2, size.height / 2});
}
