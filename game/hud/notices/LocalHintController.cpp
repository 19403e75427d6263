/*
 * Picks a weighted random tip from the settings and lays it as a banner into the container that
 * the rolling notices use as well. The scheduler drives update, which lets getDesStr choose a tip,
 * shows it several times and then waits out the pause. The rest of a series is counted in
 * m_timesLeft, the pause is measured from m_lastTime, and the device store remembers which tips
 * this player has had.
 */
#include "game/hud/notices/LocalHintController.h"

#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Rows.h"
#include "game/base/WindowSize.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/scripts/LuaController.h"
#include "game/ui/News.h"
#include "game/world/map/TilePanels.h"
#include "game/world/News.h"

#include <numeric>

using namespace engine;

namespace {

constexpr int tipTag = 99998;

struct Tip {
    std::string text;  // its key
    int weight = 0;
    // Built from the player's uid and the tip's place in the list, so reordering the description
    // moves the marks to other tips.
    std::string seenKey;
};

Dictionary* settings() { return rowFor("LocalHintController"); }

std::vector<Tip> readTips() {
    std::vector<Tip> tips;
    for (auto& [text, weight] : rowsIn<std::string, std::optional<int>>(settings()->text("description"), ";|", rows::OrMore)) {
        auto seenKey = player().uid + "LocalHint" + std::to_string(tips.size());
        tips.push_back({text, weight.value_or(0), seenKey});
    }
    return tips;
}

int totalWeight(const std::vector<Tip>& tips) {
    return std::accumulate(tips.begin(), tips.end(), 0, [](int sum, const Tip& tip) { return sum + tip.weight; });
}

/// Who has opened a view, a room or the menu of a tile reads that.
bool isPlayerIdle() { return (isInCity() || isInWorld()) && GuideController::isPlayerFree() && !isMapMenuOpen(); }

}  // namespace

LocalHintController* LocalHintController::getInstance() { return PlayerObjects::get<LocalHintController>(); }

LocalHintController::LocalHintController() {
    Scheduler::shared().schedule(this, &LocalHintController::update, 0.1f, Scheduler::forever,
                                 float(settings()->number("intervalTime")));
    for (auto news : {News::viewOpened, News::tileMenuChanged}) observe(this, news, &LocalHintController::hideTip);
}

std::string LocalHintController::getDesStr() {
    auto& store = deviceStore();
    auto all = readTips(), unseen = all;
    std::erase_if(unseen, [&](const Tip& tip) { return store.flag(tip.seenKey); });
    // Zero means that all tips with a weight have been seen: the marks are wiped and the round
    // begins anew.
    if (totalWeight(unseen) == 0) {
        for (auto& tip : all) store.set(tip.seenKey, false);
        unseen = all;
    }
    int total = totalWeight(unseen);
    // Without any weight the walk below would run past the end of the list.
    if (total == 0) return {};
    int place = state().getRand(0, total);
    // With weights 2, 3 and 5, a place of 4 passes the first tip, leaving 2, and stops at the
    // second, since 2 is less than 3. A tip of weight 0 is always passed over.
    auto chosen = unseen.begin();
    while (place >= chosen->weight) place -= (chosen++)->weight;
    store.set(chosen->seenKey, true);
    return textFor(chosen->text);
}

// Delays only the choice of a new tip: update doesn't look at m_lastTime while a series still has
// showings left.
void LocalHintController::postpone() { m_lastTime = gameTime(); }

void LocalHintController::update(float) {
    if (!isPlayerIdle()) return hideTip();
    auto* container = scripts().getChatNoticeContainer();
    // A notice of the top channel or a tip that still rolls keeps its place; the next showing
    // waits until both are gone.
    if (container->getChildByTag(LuaController::TopChannel) || container->getChildByTag(tipTag)) return;

    int64_t now = gameTime();
    if (m_timesLeft == 0) {
        if (double(now - m_lastTime) < settings()->number("intervalTime")) return;
        m_tip = getDesStr();
        // A repeatCount of 0 still gives one showing.
        m_timesLeft = std::max(1, settings()->integer("repeatCount"));
    }
    m_banner = m_tip.empty() ? nullptr : FlySystemUpdateHint::createLocal(m_tip);
    if (!m_banner) return;
    auto [width, height] = windowSize();
    m_banner->setPosition(width / 2, height - 210);
    container->addChild(m_banner, 0, tipTag);
    m_lastTime = now;
    // Counted when the banner appears, so a tip that hideTip cuts short has used up its showing.
    --m_timesLeft;
}

void LocalHintController::hideTip() {
    if (auto banner = std::exchange(m_banner, nullptr)) banner->removeFromParent();
}
