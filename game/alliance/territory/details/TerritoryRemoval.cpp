/*
 * Leads the player from a tap to the removal of a building: start asks the first question,
 * secondConfirm the second, and withdraw sends the order. Each step is the callback of the dialog
 * before it, so declining either question ends the matter with nothing sent. The kind of building
 * selects both the wording and the command. The static obstacleTo stands apart from this course
 * and tells beforehand whether removal is open to the player.
 */
#include "game/alliance/territory/details/TerritoryRemoval.h"

#include "game/alliance/AllianceRules.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/PlacementCommands.h"

using namespace engine;
using enum WorldCityType;

namespace {

struct Wording {
    const char *firstQuestion, *secondQuestion, *rankTooLow;
};

Wording wordingFor(WorldCityType kind) {
    switch (kind) {
        case AllianceFortress: return {Text::askToRemoveGarrisoned, Text::askToRemoveFortress, Text::onlyLeaderRemovesFortress};
        case AllianceBanner: return {Text::askToRemoveBanner, Text::askToRemoveBuilding, Text::onlyLeaderRemovesBanner};
        case AllianceWarehouse: return {Text::askToCloseWarehouse, Text::askToRemoveWarehouse, Text::needsLeaderOrOfficer};
        // Covers towers and the resource sites.
        default: return {Text::askToRemoveGarrisoned, Text::askToRemoveBuilding, Text::needsLeaderOrOfficer};
    }
}

CommandBase* orderToRemove(const TerritoryBuilding& building) {
    int point = building.index();
    auto& uid = building.work().uid;
    switch (building.kind()) {
        case AllianceFortress: return new WorldAllianceAreaCancelCommand(point, uid);
        case AllianceTower: return new WorldTowerCancelCommand(point, uid);
        case AllianceWarehouse: return new WorldTerritoryWarehouseCancelCommand(point, uid);
        case AllianceBanner: return new WorldTerritoryBannerCancelCommand(point, uid);
        // Every kind not named above is taken for a resource site, whose command also needs the
        // type of its resource.
        default: return new WorldTerritoryResCancelCommand(point, uid, int(building.tile().superMine.tres));
    }
}

}  // namespace

void TerritoryRemoval::start() {
    // The number of banners is passed for every kind, not only for banners.
    ask(textFor(wordingFor(m_building.kind()).firstQuestion, m_building.name(), CC_ITOA(bannersAtOnce())),
        &TerritoryRemoval::secondConfirm);
}

std::string TerritoryRemoval::obstacleTo(const TerritoryBuilding& building) {
    // Ownership is checked before rank, so a stranger is told about the owners and not about a
    // rank he lacks.
    if (!building.isOfOwnAlliance()) return textFor(Text::onlyOwnersRemoveBuilding);
    return building.hasRankToRemove() ? "" : textFor(wordingFor(building.kind()).rankTooLow);
}

void TerritoryRemoval::ask(const std::string& question, void (TerritoryRemoval::*next)()) {
    playSound();
    // The dialog may be null, in which case there is no button to name.
    if (auto* dialog = YesNoDialog::marchAlertShow(question, Callback::create(this, next)))
        dialog->setYesButtonTitle(textFor(Text::confirm));
}

void TerritoryRemoval::secondConfirm() {
    ask(textFor(wordingFor(m_building.kind()).secondQuestion, m_building.name()), &TerritoryRemoval::withdraw);
}

void TerritoryRemoval::withdraw() {
    playSound();
    sendAndWait(orderToRemove(m_building));
    // Closes all popups, not only the screen that asked.
    popups().removeAllPopupView();
}

void TerritoryRemoval::playSound() const {
    if (m_sound) playSoundEffect(m_sound);
}
