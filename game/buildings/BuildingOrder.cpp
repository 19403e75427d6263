#include "game/buildings/BuildingOrder.h"

#include "engine/base/Callback.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueRent.h"
#include "game/buildings/status/CityShield.h"
#include "game/models/State.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Prices.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using namespace BuildingWork;

bool BuildingOrder::place(Callback* send) const {
    if (tellIfInUse(building)) return true;
    if (canHireBuilders() && !hasBuilders(present())) return offerRent(step(), building);
    afterShieldWarning(&BuildingOrder::onOkUp, send);
    return true;
}

void BuildingOrder::placeAtOnce(Callback* send) const {
    if (tellIfInUse(building)) return;
    if (endsNewcomersShield()) playSound();
    afterShieldWarning(&BuildingOrder::showWarningInstantUp, send);
}

/// Another device of the player's may have raised the building meanwhile.
const FunBuildInfo& BuildingOrder::present() const {
    city().checkFreeTime(false);  // VIP time may have run out in this very second
    auto& standing = isDragons() ? state().dragonBuildings : state().imperialInfo;
    auto* present = isNew() ? nullptr : findIn(standing, building.itemId);
    return present ? *present : building;
}

BuildingStep BuildingOrder::step() const { return BuildingStep(present()); }

/// A village has builders of its own, and the start of the work tells whether they are busy.
bool BuildingOrder::canHireBuilders() const { return isDragons() || building.pos < FunBuildInfo::firstVillagePos; }

bool BuildingOrder::endsNewcomersShield() const {
    int mainType = isDragons() ? int(DragonBuilding::Nest) : int(BuildingType::Main);
    return !isNew() && building.type == mainType && building.level + 1 == state().shieldBase2 && hasNewcomersShield();
}

void BuildingOrder::afterShieldWarning(Question next, Callback* send) const {
    if (!endsNewcomersShield()) return (this->*next)(send);
    YesNoDialog::show(textFor(Text::askUpgradeEndingProtection, CC_ITOA(state().shieldBase2)),
                      Callback::create(send, [order = *this, next, send](Object*) { (order.*next)(send); }));
}

/// Sends the order. When something is missing, the player is first asked to pay gold for it.
void BuildingOrder::onOkUp(Callback* send) const {
    auto missing = [order = *this] {
        auto step = order.step();
        return Shortage{step.missing, step.missingGold};
    };
    if (missing().gold < 1) return send->run();
    playSound();
    openPopup(ConfirmDialogView::create(missing, send, textFor(isNew() ? Text::askGoldForBuilding : Text::askGoldForUpgrade),
                                        textFor(isNew() ? Text::constructBuilding : Text::upgradeBuilding)));
}

void BuildingOrder::showWarningInstantUp(Callback* send) const {
    playSound();
    auto price = [order = *this] { return order.step().instantGold; };
    if (!isInOldCity && price() < 1) return send->run();
    YesNoDialog::showButtonAndGold(textFor(Text::askToBuildInstantly, textFor(building.name)), send,
                                   textFor(isNew() ? Text::constructBuildingNow : Text::upgradeBuildingNow), price,
                                   step().missingGold > 0 ? textFor(Text::priceCoversMissing) : "");
}

/// Plays the sound of an order, which the old city does without.
void BuildingOrder::playSound() const {
    if (!isInOldCity) playSoundEffect("currency");
}
