/*
 * Asks a player in a fight between kingdoms whether he goes on or goes home. crossServerTip is the
 * regular check and takes the most pressing matter first: a way home already received, then a
 * demand to leave, then the question about the next round. promptAt decides on that question from
 * the time left and the rules alone. Answers go to the server, and a time in the device's store
 * keeps the question from coming back too soon. The way home waits in the shared KingdomFight
 * until the player confirms.
 */
#include "game/hud/parts/HudKingdomFight.h"

#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/events/kingdoms/CSAWorldBtn.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/store/RechargeACTVCell.h"
#include "game/texts/Hud.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

constexpr auto quietUntil = "crossServerRecordTime";
constexpr int64_t timeToAnswer = 30;    // seconds; nobody is asked later than that before a round ends
constexpr int64_t timeToGoHome = 180;   // seconds; a server that refuses is asked again after them
constexpr int64_t timeToAskAgain = 60;  // seconds; the player is not asked again sooner when his answer has failed

KingdomFight& fight() { return events().kingdomFight; }

template <class Test>
const ActivityEventObj* findFight(Test isMeant) {
    return events().findEvent([&](auto& event) { return event.type == ActivityEventObj::CrossKingdomFight && isMeant(event); });
}

bool isPlayerBusy() {
    auto* view = popups().getCurrentPopupView();
    // An open question counts as busy too, so that the one about the next round isn't laid over
    // another.
    return view && (view->isLevelUp() || dynamic_cast<YesNoDialog*>(view) || dynamic_cast<RechargeACTVCell*>(view));
}

void keepQuietFor(int64_t seconds) { remember(quietUntil, std::to_string(gameTime() + seconds)); }
/// Asks nothing for a day, by the usual settings.
void snooze() { keepQuietFor(fight().wbInfoK6 / fight().hoursOfRound() * Seconds::hour + fight().wbTimingK2); }

}  // namespace

HudKingdomFight::Prompt HudKingdomFight::promptAt(int64_t remaining, const KingdomFight& rules) {
    int window = rules.wbTimingK1, step = rules.wbTimingK2;
    // With a step of 60, the prompt is possible at 121 and 120 seconds left, but not at 122 or
    // 119. A step of zero or less skips this test, which would otherwise divide by zero.
    if (step > 0 && remaining % step > 1) return Prompt::None;  // the very second may pass between two checks
    int64_t ofRound = rules.restOfRound(remaining);
    // If the round ends together with the fight, no other follows. This notice needs no answer, so
    // unlike the next question it has no lower limit of 30 seconds.
    if (ofRound == remaining && remaining <= window) return Prompt::LastRound;
    return ofRound < window && ofRound >= timeToAnswer ? Prompt::NextRound : Prompt::None;
}

HudKingdomFight::HudKingdomFight(const HudNodes& nodes) {
    // Whether there is a button is settled once, when the HUD part is built.
    auto* button = state().isCrossFight ? CSAWorldBtn::create() : nullptr;
    if (!button) return;
    button->setPosition(35, 40);
    nodes["m_csNode"]->addChild(button);
}

void HudKingdomFight::crossServerTip() {
    if (isInScene(SceneController::Loading)) return;
    // Stands before the tests for a running fight and a busy player: a stored way home must be
    // offered whatever else is going on.
    if (fight().ckfLeaveData) return askToFollow();
    if (!state().isCrossFight) return;
    if (fight().ckfNeedLeave == 1 && gameTime() >= m_askToLeaveAgain) return askToLeave();
    if (isPlayerBusy()) return;

    auto now = gameTime();
    // Both limits are strict, so at least one second remains for promptAt.
    auto* running = findFight([now](auto& event) { return event.startTime < now && now < event.endTime; });
    if (!running || now <= integerOf(deviceStore().text(quietUntil))) return;
    int64_t remaining = running->endTime - now;
    if (auto prompt = promptAt(remaining, fight()); prompt != Prompt::None) askToStay(prompt, remaining);
}

/// Asks a question that has only one answer, however it is closed. It comes again if all views have closed over it.
void HudKingdomFight::insist(std::string_view text, Callback* onEnd) {
    // The check comes again and again, and finding the question still open keeps it from piling up
    // copies.
    if (popups().getPopupView(m_questionId)) return;
    auto* dialog = YesNoDialog::show(text, onEnd);
    if (!dialog) return;
    m_questionId = dialog->getViewID();
    // Closing the dialog has the same effect as agreeing. The callback must therefore bear being
    // run twice.
    dialog->setCloseCallback(onEnd);
    dialog->setYesButtonTitle(textFor(Text::kingdomWarAgree));
}

void HudKingdomFight::askToLeave() {
    insist(textFor(Text::kingdomWarCityReturns), Callback::create(this, &HudKingdomFight::leaveCKF));
}

void HudKingdomFight::askToStay(Prompt prompt, int64_t remaining) {
    // Comes before anything is shown, so the next check stays quiet even while the dialog is still
    // unanswered.
    snooze();
    if (prompt == Prompt::LastRound) {  // no other follows
        YesNoDialog::showYesDialog(textFor(Text::kingdomWarIsEnding));
        return;
    }
    // The note counts whole minutes, rounded down but never below 1: 125 seconds give 2, and 40
    // seconds give 1.
    announceComing(fight().restOfRound(remaining), FlyHintType::Tip, [](int64_t secondsLeft) {
        return textFor(Text::kingdomWarRoundEnds, CC_ITOA(std::max<int64_t>(secondsLeft / Seconds::minute, 1)));
    });
    auto* dialog = YesNoDialog::show(textFor(Text::askForNextRound), Callback::create(this, &HudKingdomFight::continueNextRound),
                                     0, Callback::create(this, &HudKingdomFight::cancelTipNextRound));
    if (!dialog) return;
    dialog->showCancelButton();
    dialog->setYesButtonTitle(textFor(Text::kingdomWarFightOn));
    dialog->setNoButtonTitle(textFor(Text::kingdomWarNotNow));
}

void HudKingdomFight::continueNextRound() {
    snooze();
    // A failed answer replaces the long quiet time set above with 60 seconds, so the player gets
    // another chance. A successful one leaves the long time in place.
    sendAndHear(new CKFNextRoundCommand, this, [](NetResult* result) {
        if (!result->isSuccess()) keepQuietFor(timeToAskAgain);
    });
}

void HudKingdomFight::cancelTipNextRound() { snooze(); }

void HudKingdomFight::leaveCKF() {
    // Set before the command is sent, so that the following checks don't repeat the demand for 180
    // seconds.
    m_askToLeaveAgain = gameTime() + timeToGoHome;
    (new CSALeaveCommand)->sendAndRelease();
}

void HudKingdomFight::leaveCKFServer(Dictionary* wayHome) {
    // Null leaves a way home that came earlier untouched. While one is stored, crossServerTip
    // keeps bringing the question back.
    if (wayHome) fight().ckfLeaveData = wayHome;
    askToFollow();
}

void HudKingdomFight::askToFollow() {
    // A kingdom fight that has already ended changes just the wording; the answer leads to the
    // same place.
    bool isOver = findFight([](auto& event) { return event.endTime < gameTime(); }) != nullptr;
    insist(textFor(isOver ? Text::kingdomWarIsEnding : Text::kingdomWarCityReturns),
           Callback::create(this, &HudKingdomFight::leaveCKFconfirm));
}

void HudKingdomFight::leaveCKFconfirm() {
    // Taking the data out of the shared state makes this work once: a second run finds null and
    // does nothing, and crossServerTip stops asking.
    if (CCSafeObject<Dictionary> wayHome = std::exchange(fight().ckfLeaveData, nullptr)) events().leaveCKFServer(wayHome);
}
