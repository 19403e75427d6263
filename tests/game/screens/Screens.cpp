/*
 * Keeps the table of all screens and prepares a game in which one of them can be visited. Static
 * Screens objects append their entries at program start, and suites pick from them by name or by
 * condition. A visit sets up server, player and scene in its constructor; open(), settle() and
 * close() then follow in this order.
 */
#include "tests/game/screens/Screens.h"

#include "engine/draw/SpriteFrame.h"
#include "engine/system/HttpClient.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

std::vector<ScreenEntry>& entries() {
    // Made on first use, because tables in other files are added during static initialization,
    // whose order across files is not fixed.
    static std::vector<ScreenEntry> all;
    return all;
}

}  // namespace

Screens::Screens(std::initializer_list<ScreenEntry> added) { entries().insert(entries().end(), added); }

const std::vector<ScreenEntry>& Screens::all() { return entries(); }

// The name must be in the table: what the search returns is dereferenced unchecked.
const ScreenEntry& Screens::named(std::string_view name) { return *std::ranges::find(entries(), name, &ScreenEntry::name); }

std::vector<std::string> screensWhere(const std::function<bool(const ScreenEntry&)>& fits) {
    std::vector<std::string> names;
    for (auto& entry : entries())
        if (fits(entry)) names.push_back(entry.name);
    return names;
}

bool isLoggedIn(const ScreenEntry& entry) { return entry.setting.scene != SceneController::Loading; }

void openPart(Node* part) {
    auto* view = make<PopupBaseView>();
    view->setContentSize(part->getContentSize());
    // Wherever the part sat in its screen, it now starts at the view's corner and fills it.
    part->setAnchorPoint({});
    part->setPosition({});
    view->addChild(part);
    openPopup(view);
}

// Being declared before the game, it empties the cache before the game starts and brings the
// former one back only after the game is gone.
struct ScreenVisit::FreshSheets {
    ~FreshSheets() { FrameCache::shared() = std::move(before); }
    FrameCache before = std::exchange(FrameCache::shared(), {});
};

ScreenVisit::ScreenVisit(const ScreenEntry& entry, Size window)
    : m_entry(entry), m_sheets(std::make_unique<FreshSheets>()), m_game(window) {
    auto& setting = entry.setting;
    m_game.server.changePlayer(setting.player);
    // Comes after changePlayer() and before the log-in, so that the game already learns of the
    // change when it logs in.
    if (setting.beforeLogIn) setting.beforeLogIn(m_game);
    if (setting.scene != SceneController::Loading) m_game.logIn(setting.player, setting.scene);
    HttpClient::shared().finishRequests();  // the list of servers
    PlayedGame::dismissGreetings();
    if (!setting.prepare) return;
    setting.prepare(m_game);
    PlayedGame::hurry(0.5f);
}

ScreenVisit::~ScreenVisit() = default;

bool ScreenVisit::open() {
    constexpr float longestWait = 3;
    Weak<PopupBaseView> before = PlayedGame::front();
    // What was in front before does not count as opened. Entries with a `close` of their own need
    // no popup, so one frame is enough for them.
    auto isOpen = [&] { return m_entry.setting.close || (PlayedGame::front() && PlayedGame::front() != before); };
    m_entry.open(m_game);
    Director::shared().step();
    return PlayedGame::passUntil(isOpen, longestWait);
}

void ScreenVisit::settle() {
    if (m_entry.setting.then) m_entry.setting.then(m_game);
    HttpClient::shared().finishRequests();
    PlayedGame::hurry(2);
}

void ScreenVisit::close() {
    if (m_entry.setting.close) m_entry.setting.close(m_game);
    else if (auto* view = PlayedGame::front()) view->closeSelf();
    PlayedGame::hurry(0.5f);
    // Only the front view has been closed so far; this clears others that the screen has opened.
    popups().removeAllPopupView();
    PlayedGame::hurry(1);
}
