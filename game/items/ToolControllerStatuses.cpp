/*
 * Ends timed statuses and dresses the main city in the look that a running status brings.
 * checkMaincityCustom picks the look from the end times in the state and either puts it on at once
 * or waits for its pack, and setMaincityCustom finishes that wait. m_maincitySkin, m_skinConfig,
 * m_changeSkin and m_skinEnd belong together: takeOffSkin clears them all and also stops the wait,
 * so each change of look starts with it.
 */
#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/Observing.h"
#include "game/items/ItemNews.h"
#include "game/items/StatusCommands.h"
#include "game/items/ToolController.h"
#include "game/legacy/ImperialScene.h"
#include "game/login/DynamicResourceController.h"
#include "game/login/News.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;

namespace {

/// Whether a status is over that ends at a time on the game clock. That second still belongs to it.
bool isOver(double end) { return gameTime() > end; }

}  // namespace

void ToolController::checkStat() {
    // Zero means that no look is running. The reset below sets it back to zero, so one look ends
    // only once.
    if (m_skinEnd != 0 && isOver(m_skinEnd)) {
        resetMaincityCustom();
        postItemChange();  // screens offer to end the look
    }
    if (m_statusItems.empty()) return;

    // The map clock counts in milliseconds, so an item goes up to a second early: at 50000 an
    // endTime of 50999 is taken, 51000 is not. One call removes one item at most.
    double inOneSecond = mapTime() + 1000;
    auto ended = std::ranges::find_if(m_statusItems, [=](auto& entry) { return entry.second->number("endTime") < inOneSecond; });
    if (ended == m_statusItems.end()) return;
    // Read before the erase, which makes the iterator invalid.
    int statusId = ended->second->integer("id");
    m_statusItems.erase(ended);
    (new ReomveStatusItemCommand(statusId))->sendAndRelease();
}

void ToolController::checkMaincityCustom() {
    takeOffSkin();
    scenes().setMaincityCustom(false);
    for (auto [status, end] : state().statusEndTime) {
        auto* found = findIn(m_customSkins, status);
        if (!found || isOver(end)) continue;
        auto& skin = *found;
        if (!skin.mainArt.empty() && !skin.mainChecksum.empty()) {
            m_maincitySkin = skin.mainArt;
            m_skinEnd = end;
            if (resourcePacks().checkMainCityResource(skin.mainArt, skin.mainChecksum)) putOnSkin();
            else observe(this, News::packageCame, &ToolController::setMaincityCustom);
            return;
        }
        // There is no return here: a later status with main art still takes over, and of several
        // like this one the last stays.
        if (!skin.addedArt.empty() && !skin.addedChecksum.empty()) {  // nothing is drawn of it, but the player can end it
            m_maincitySkin = skin.addedArt;
            m_skinEnd = end;
        }
    }
}

void ToolController::setMaincityCustom(const std::string& pack) {
    // The name is empty while no look is wanted, so an empty pack would match it.
    if (!pack.empty() && pack == m_maincitySkin) putOnSkin();
}

void ToolController::resetMaincityCustom() {
    takeOffSkin();
    if (!isInCity()) return;
    scenes().setMaincityCustom(true);
    if (auto* oldCity = ImperialScene::current()) oldCity->removeCustomBatchLayer();
}

void ToolController::cancelCustomSkin(Callback* done) {
    auto& ends = state().statusEndTime;
    // With no running look nothing is sent and the callback is not called.
    auto running = std::ranges::find_if(ends,
                                        [this](auto& end) { return m_customSkins.contains(end.first) && !isOver(end.second); });
    if (running == ends.end()) return;
    takeOffSkin();
    auto* command = new CancelStatusItemCommand(running->first);
    command->setCallback(done);
    command->sendAndRelease();
}

void ToolController::putOnSkin() {
    stopObserving(this, News::packageCame);
    resourcePacks().initMainCityConfig(m_maincitySkin, m_skinConfig);
    m_changeSkin = true;
    scenes().setMaincityCustom(true);
}

void ToolController::takeOffSkin() {
    stopObserving(this, News::packageCame);
    m_maincitySkin.clear();
    m_skinConfig.clear();
    m_changeSkin = false;
    m_skinEnd = 0;
}
