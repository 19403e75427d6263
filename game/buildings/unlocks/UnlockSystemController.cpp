/*
 * Decides which feature the HUD tells of and in what order the features are listed. A feature is
 * locked, new or seen: isUnlocked compares it with the city and the lord, wasSeen with what the
 * device store keeps under the player's uid. watchVec sorts by this and then writes the store,
 * while updateResPreSed only reads it, once a second, until nothing is new or locked.
 */
#include "game/buildings/unlocks/UnlockSystemController.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/hud/UIComponent.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/ui/animations/ParticleSeries.h"

using namespace engine;

namespace {

// The order of the values is the order of the list, since watchVec sorts by them.
enum class Novelty { New, Locked, Seen };

int castleLevel() { return city().getMainCityLv(); }
int lordLevel() { return player().level; }
std::string keyOf(const auto& what) { return fmt::format("{}UnlockSystem{}", player().uid, what); }

bool wasSeen(const UnlockSystemInfo& feature) {
    if (feature.build > 0) return deviceStore().flag(keyOf(feature.build));
    // A feature of castle level 5 is seen once the stored level is 5 or more. With nothing stored
    // 1 is assumed, so a feature of level 1 is not told of as new.
    if (feature.cityLv > 0) return feature.cityLv <= deviceStore().integer(keyOf("mainCityLv"), 1);
    return feature.playerLv <= deviceStore().integer(keyOf("playerLv"), 1);
}

Novelty noveltyOf(const UnlockSystemInfo* feature) {
    return !feature->isUnlocked() ? Novelty::Locked : wasSeen(*feature) ? Novelty::Seen : Novelty::New;
}

void showNotice(UIComponent& hud, const UnlockSystemInfo& feature) {
    bool isNew = feature.isUnlocked();
    hud.suo_dakai->setVisible(isNew);
    hud.suo_guanbi->setVisible(!isNew);
    hud.gongneng_txt->setColor(isNew ? Color3{247, 227, 54} : Color3{255, 91, 91});
    hud.gongneng_txt->setString(textFor(feature.title));

    auto* glow = hud.gongneng_jiesuo->findNode("jiesuo_texiao");
    if (!glow) return;
    // The notice is written each second, so sparks are added only to an empty node; otherwise they
    // would pile up.
    if (!isNew) glow->removeAllChildren();
    else if (glow->getChildren().empty()) showSparks(glow, {"Glow_Blue_U_2"});
}

}  // namespace

UnlockSystemInfo::UnlockSystemInfo(const Dictionary* item) {
    readAll(item, {{"build", build},
                   {"city_lv", cityLv},
                   {"player_lv", playerLv},
                   {"title", title},
                   {"unlock_str", unlockStr},
                   {"intro_str", introStr},
                   {"icon", icon}});
}

bool UnlockSystemInfo::isUnlocked() const {
    if (build > 0) return city().getMaxLvByType(build) > 0;  // 0 while the first one is being built
    if (cityLv > 0) return castleLevel() >= cityLv;
    return playerLv > 0 && lordLevel() >= playerLv;
}

UnlockSystemController* UnlockSystemController::getInstance() { return PlayerObjects::get<UnlockSystemController>(); }

UnlockSystemController::UnlockSystemController() {
    auto* items = groupFor("unlock_system");
    for (auto& id : items->keys()) {
        features.push_back(make<UnlockSystemInfo>(items->dictionary(id)));
        // The feature stays in the list, where it counts as locked, but updateResPreSed passes
        // over it.
        if (!features.back()->hasCondition()) logError("wrong setting!!!!");
    }
    // Registered before the first call, because that call may already end the repetition.
    everySecond(this, &UnlockSystemController::updateResPreSed);
    updateResPreSed();
}

void UnlockSystemController::watchVec() {
    // Must come before the store is written: afterwards whatever is open would count as seen and
    // nothing would be sorted as new.
    std::ranges::stable_sort(features, {}, noveltyOf);
    for (auto& feature : features)
        if (feature->build > 0 && feature->isUnlocked()) deviceStore().set(keyOf(feature->build), true);
    deviceStore().set(keyOf("playerLv"), lordLevel());
    deviceStore().set(keyOf("mainCityLv"), castleLevel());
    deviceStore().flush();
}

void UnlockSystemController::updateResPreSed() {
    if (!state().isHudCreated) return;
    // All features are searched for a new one before any locked one is considered.
    for (auto wanted : {Novelty::New, Novelty::Locked}) {
        for (auto& feature : features)
            if (feature->hasCondition() && noveltyOf(feature) == wanted) return showNotice(hud(), *feature);
    }
    hud().gongneng_txt->setString("");
    hud().gongneng_jiesuo->setVisible(false);
    stopEverySecond(this, &UnlockSystemController::updateResPreSed);
}
