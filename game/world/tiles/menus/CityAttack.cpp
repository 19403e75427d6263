#include "game/world/tiles/menus/CityAttack.h"

#include "engine/system/KeyValueStore.h"
#include "game/alliance/AllianceManager.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

using Step = void (CityAttack::*)() const;

Callback* later(const CityAttack& attack, Step step) {
    return Callback::create(nullptr, [=](Object*) { (attack.*step)(); });
}

void warn(std::string_view textKey, std::string_view yesKey, Callback* goOn) {
    if (auto* dialog = YesNoDialog::showVariableTitle(textFor(textKey), goOn, textFor(yesKey))) dialog->showCancelButton();
}

/// True once for each player on this device.
bool isFirstAttack() {
    auto key = player().uid + "firstAttackCity";
    if (!deviceStore().text(key).empty()) return false;
    deviceStore().set(key, "attackCity");
    return true;
}

}  // namespace

void CityAttack::march() const {
    if (isOnNewcomer())
        YesNoDialog::marchAlertShow(textFor(Text::askToAttackNewcomer), later(*this, &CityAttack::openMarchDeployWithTips));
    else openMarchDeployWithTips();
}

void CityAttack::rally() const {
    if (isOnNewcomer())
        YesNoDialog::marchAlertShow(textFor(Text::askToAttackNewcomer), later(*this, &CityAttack::openAllianceMassView));
    else openAllianceMassView();
}

bool CityAttack::isOnNewcomer() const {
    double hoursPlayed = (double(state().getTimeStamp()) - registerTime) / 3600;
    return state().accountK2 == 1 && cityLevel < state().accountK3 && hoursPlayed <= state().accountK4;
}

void CityAttack::openMarchDeployWithTips() const {
    if (isFirstAttack()) warn(Text::askToAttackLord, Text::confirmAttack, later(*this, &CityAttack::openMarchDeployWithTips));
    else if (isTooStrong)
        warn(Text::askToAttackStronger, Text::confirmAttack, later(*this, &CityAttack::isPlayerUseSlowDownSkill));
    else isPlayerUseSlowDownSkill();
}

void CityAttack::isPlayerUseSlowDownSkill() const {
    if (slowsDown) warn(Text::askToAttackSlowly, Text::confirmAttack, later(*this, &CityAttack::gotoOpenMarchDeploy));
    else gotoOpenMarchDeploy();
}

void CityAttack::gotoOpenMarchDeploy() const {
    constexpr int wantsToFight = 2;
    world().marchMode = wantsToFight;
    world().openMarchDeploy(index, 1, 0, -1, -1, "", 0, slowsDown ? 5 : 1);
}

void CityAttack::openAllianceMassView() const {
    if (isFirstAttack()) warn(Text::askToAttackLord, Text::rallyMarch, later(*this, &CityAttack::openAllianceMassView));
    else alliances().openAllianceMassView(index);
}
