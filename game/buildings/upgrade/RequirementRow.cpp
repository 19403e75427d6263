/*
 * Keeps one requirement up to date on screen and carries out the help it offers. init() takes the
 * requirement and draws it through the subclass's show(); from onEnter() to onExit() a tick each
 * second follows queues and resources. The subclass reads the texts, isMissing() and offer(), and
 * calls takeOffer() when the player accepts. Speeding up a queue goes through a question to the
 * player, and spdCallBack() pays once he agrees. A queue's row removes itself when the wait is
 * over or paid for.
 */
#include "game/buildings/upgrade/RequirementRow.h"

#include "engine/base/Callback.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/castle/CityFocus.h"
#include "game/common/prices/Prices.h"
#include "game/hud/UIComponent.h"
#include "game/items/mall/BatchBuyItemView.h"
#include "game/items/use/UseResToolView.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/Requirements.h"
#include "game/ui/dialogs/FinishNow.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

#include <fmt/format.h>

using namespace engine;

void RequirementRow::init(const Requirement& requirement, bool compact) {
    m_requirement = requirement;
    m_compact = compact;
    // Calls the subclass's show(), so whatever that draws on must be ready before init() is
    // called.
    refresh();
}

void RequirementRow::setTouchNode(Node*, int ownerId, int ownerKind) {
    m_ownerId = ownerId;
    m_ownerKind = ownerKind;
}

void RequirementRow::onEnter() {
    // The first entry needs no refresh, as init() has just done it. On a later one the row may be
    // out of date, because the tick stops while it is away.
    if (std::exchange(m_hasEntered, true)) refresh();
    schedule(&RequirementRow::onSecond, 1);
}

void RequirementRow::onExit() { unschedule(&RequirementRow::onSecond); }

void RequirementRow::refresh() {
    m_fulfilled = m_requirement.isMet();
    show();
}

void RequirementRow::onSecond(float) {
    if (m_requirement.isQueue()) {
        // While the amount is 0, each tick looks for a busy queue and adopts its id; from then on
        // the countdown follows that queue.
        auto* queue = m_requirement.amount == 0 ? busyQueue() : nullptr;
        if (queue) m_requirement.amount = queue->qid;
        // The return keeps show() from running on a row that has just left its list.
        if (m_requirement.secondsLeft() < 1) return removeFromParent();
        show();
    } else if (m_requirement.kind == Requirement::Resource) {
        bool wasFulfilled = m_fulfilled;
        refresh();
        // Posted only when the answer flips, say as wood passes 500 of 500, and not on every tick.
        if (m_fulfilled != wasFulfilled) post(News::buildingsChanged);
    }
}

std::string RequirementRow::nameText() const {
    return m_requirement.name() + (m_requirement.isQueue() ? " " + CC_SECTOA(m_requirement.secondsLeft()) : "");
}

std::string RequirementRow::ownedText() const {
    // Items always show the stock, resources only in a compact row; a full row gives a resource's
    // need alone, "500" without the slash.
    bool isShown = m_requirement.kind == Requirement::Item || (m_compact && m_requirement.isResource());
    return isShown ? CC_CMDITOA(m_requirement.owned()) : "";
}

std::string RequirementRow::neededText() const {
    bool isCounted = m_requirement.isResource() || m_requirement.kind == Requirement::Item;
    if (!isCounted) return {};
    return (ownedText().empty() ? "" : "/") + CC_CMDITOA(m_requirement.amount);
}

std::string RequirementRow::offer() const {
    if (m_fulfilled) return {};
    switch (m_requirement.kind) {
        case Requirement::Resource:
        case Requirement::Silver:
        case Requirement::Item: return Text::getMoreItems;
        case Requirement::Building:
        case Requirement::DragonBuilding: return m_compact || m_requirement.buildingToGrow() == 0 ? "" : Text::goToBuilding;
        case Requirement::Queue:
        // Without a queue id there is nothing yet to speed up.
        case Requirement::DragonQueue: return m_requirement.amount == 0 ? "" : Text::speedUp;
        default: return {};
    }
}

void RequirementRow::takeOffer() {
    playSoundEffect("currency");
    switch (m_requirement.kind) {
        case Requirement::Item: openFromPopup<BatchBuyItemView>(m_requirement.id, int(m_requirement.amount)); break;
        case Requirement::Building:
        case Requirement::DragonBuilding: goToBuilding(m_requirement.buildingToGrow()); break;
        case Requirement::Queue:
        case Requirement::DragonQueue: offerSpeedUp(); break;
        case Requirement::Silver: openPopup(TipsView::create(textFor(Text::silverSourcesExplained))); break;
        // Serves Resource: offer() is empty for gains and research, which therefore have nothing
        // to take.
        default: openFromPopup<UseResToolView>(m_requirement.id);
    }
}

void RequirementRow::goToBuilding(int key) {
    if (m_requirement.isNamedVillage()) return hud().onPopupReturnClick();
    if (m_requirement.kind != Requirement::DragonBuilding) return visitBuilding(key);
    // The key was passed by value, so lookAt() reads nothing from the row, whose popup may be gone
    // by then.
    popups().removeAllPopupView();
    BuildingScene::lookAt(key);
}

/// The queue that is free first among those that could do the owner's work; null when none is busy.
QueueInfo* RequirementRow::busyQueue() const {
    // Dragon work has its own queue whoever the owner is, so it is decided before the owner's
    // kind.
    if (m_requirement.kind == Requirement::DragonQueue) return queues().findBusy(QueueType::DragonBuilding);
    if (m_ownerKind == Research) return queues().findBusy(QueueType::Research);
    return queues().findBusyBuilder(FunBuildController::posOfKey(m_ownerId));
}

void RequirementRow::offerSpeedUp() {
    auto* queue = busyQueue();
    if (!queue) return;
    bool isResearch = m_ownerKind == Research && m_requirement.kind == Requirement::Queue;
    // The callback keeps the work's key and not the queue pointer, since the queue may change
    // before the player answers.
    auto* pay = Callback::create(this, [this, job = queue->key](Object*) { spdCallBack(job); });
    // Looks the work up again at each call, so the time follows the queue while the question is
    // open.
    auto secondsLeft = [job = queue->key] { return QueueProgress(queues().findWorkOn(job)).secondsLeft; };
    askToFinishNow(secondsLeft, workPriceOf(queue->type), pay, isResearch ? Text::askToFinishResearch : Text::allBuildersAreBusy);
}

/// Pays for the end of the work that the player was asked about. An ally's help may have ended it meanwhile; other work is not
/// paid for in its place.
void RequirementRow::spdCallBack(const std::string& job) {
    auto* queue = queues().findWorkOn(job);
    if (!queue) return;
    int key = intOf(queue->key);
    // Priced by the time left now, which can be less than when the question was opened.
    int gold = goldToFinish(QueueProgress(queue).secondsLeft, workPriceOf(queue->type));
    if (queue->type == QueueType::DragonBuilding) {
        // A refusal here or in the branches below leaves the row in place, so the offer can be
        // taken again.
        if (!dragonBuildings().costCD(key, "", gold)) return;
    } else if (queue->isBuilding()) {
        if (!city().finishForGold(key, gold)) return;
    } else {
        // Here the gold is checked before the queue is finished; the two calls above report
        // failure by their result.
        if (tellIfTooLittleGold(gold)) return;
        queues().finishForGold(queue->qid, gold, SpeedUpFor::Need);
    }
    removeFromParent();
}
