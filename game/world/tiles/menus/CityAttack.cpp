/*
 * Leads an attacker through the questions that come before a march or a rally. A march passes up
 * to four of them in a fixed order: newcomer, first attack, stronger victim, slow way; a rally
 * passes the first two. Each step either asks and hands the next step on as a callback, or goes on
 * to it at once, so a refusal simply ends the chain.
 */
#include "game/world/tiles/menus/CityAttack.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/common/Newcomer.h"
#include "game/models/State.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Wars.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

using Step = void (CityAttack::*)() const;

// The attack is a reference here, but capturing by value copies the object itself. The step
// therefore still works when the menu that held the attack is gone by the time the player answers.
std::function<void()> later(const CityAttack& attack, Step step) {
    return [=] { (attack.*step)(); };
}

void askToAttackNewcomer(std::function<void()> goOn) {
    YesNoDialog::marchAlertShow(textFor(Text::askToAttackNewcomer),
                                Callback::create(nullptr, [goOn = std::move(goOn)](Object*) { goOn(); }));
}

}  // namespace

void warnFirstTime(WorldCityType target, std::string_view buttonKey, std::function<void()> goOn) {
    bool isThrone = target == WorldCityType::Throne;
    // The key holds the player's uid, so two accounts on one device are warned separately, and the
    // throne and cities are remembered apart.
    auto key = player().uid + (isThrone ? "firstAttackThrone" : "firstAttackCity");
    bool isWarnedOf = isThrone || target == WorldCityType::PlayerCity;
    // What was stored does not matter, only that it is not empty. Targets other than the throne
    // and a player's city go on without a warning.
    if (!isWarnedOf || !deviceStore().text(key).empty()) return goOn();
    TileActions::warn(isThrone ? Text::askThroneWarMarch : Text::askToAttackLord, buttonKey, [=, goOn = std::move(goOn)] {
        // This runs when the player agrees. If he declines, nothing is stored and he is warned
        // again next time.
        remember(key, isThrone ? "attackThrone" : "attackCity");
        goOn();
    });
}

void CityAttack::march() const {
    if (isOnNewcomer()) askToAttackNewcomer(later(*this, &CityAttack::openMarchDeployWithTips));
    else openMarchDeployWithTips();
}

void CityAttack::rally() const {
    if (isOnNewcomer()) askToAttackNewcomer(later(*this, &CityAttack::openAllianceMassView));
    else openAllianceMassView();
}

// Both must hold: a recent start and a castle below the grown level. A new player who has grown
// fast is no longer spared.
bool CityAttack::isOnNewcomer() const { return hasJustBegun(registerTime) && cityLevel < levelOfGrownCastle(); }

void CityAttack::openMarchDeployWithTips() const {
    // PlayerCity is passed for a camp too, so attacks on camps and cities share one first warning.
    warnFirstTime(WorldCityType::PlayerCity, Text::confirmAttack, later(*this, &CityAttack::askAboutStrength));
}

void CityAttack::askAboutStrength() const {
    if (isTooStrong)
        TileActions::warn(Text::askToAttackStronger, Text::confirmAttack, later(*this, &CityAttack::isPlayerUseSlowDownSkill));
    else isPlayerUseSlowDownSkill();
}

void CityAttack::isPlayerUseSlowDownSkill() const {
    if (slowsDown)
        TileActions::warn(Text::askToAttackSlowly, Text::confirmAttack, later(*this, &CityAttack::gotoOpenMarchDeploy));
    else gotoOpenMarchDeploy();
}

void CityAttack::gotoOpenMarchDeploy() const {
    world().openMarchDeploy({.point = target, .timeFactor = slowsDown ? 5.f : 1.f, .mode = MarchMode::WantsToFight});
}

void CityAttack::openAllianceMassView() const {
    warnFirstTime(WorldCityType::PlayerCity, Text::rallyMarch, [target = target] { alliances().openAllianceMassView(target); });
}
