// The kinds of the dialog: what each shows, and when.

#include "engine/base/Values.h"
#include "engine/scene/Scheduler.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/app/SceneTransition.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/prices/Prices.h"
#include "game/models/State.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/texts/castle/City.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// Null when `init` fails, so every kind checks the result before touching it. The seconds go to
// `init` and are only shown; a time that ends the dialog is set with `closeAfter` or
// `m_secondsLeft`.
YesNoDialog* newDialog(std::string_view text, std::string_view buttonTitle, int seconds = 0) {
    logInfo("--------Show YesNoDialog---------");
    return makeInitialised<YesNoDialog>(text, buttonTitle, seconds);
}

/// Whether clouds hide what opens now: nobody sees it, and it is closed with the scene that is left.
bool isHiddenByClouds() { return SceneTransition::isUnderWay() && !isInScene(SceneController::Loading); }

/// Shows dialogs once neither the Java chat nor clouds cover the game, the newest in front. They are for this player alone.
class WaitingDialogs : public Object {
public:
    static WaitingDialogs& shared() { return *PlayerObjects::get<WaitingDialogs>(); }
    /// Takes the dialog if it has to wait, if only for others that came before it, and says whether it did. The Java chat closes.
    bool takes(YesNoDialog* dialog) {
        // With the chat open the dialog waits even if it is the only one, since the chat has to
        // close first. Without the chat it may skip the list only when nothing waits and no clouds
        // are there, else it would overtake those that came earlier.
        if (ChatServiceVantor::isChatShowing) ChatServiceVantor::exitChatActivityFromGame();
        else if (m_waiting.empty() && !isHiddenByClouds()) return false;
        // The list holds a reference, which keeps the dialog alive until it is handed to the
        // popups.
        m_waiting.emplace_back(dialog);
        awaitMoment();
        return true;
    }

private:
    void awaitMoment() { Scheduler::shared().scheduleOnce(this, &WaitingDialogs::showAll, 0.01f); }
    void showAll(float) {
        // While clouds remain the list is left as it is and the next look comes 0.01 seconds
        // later.
        if (isHiddenByClouds()) return awaitMoment();
        // Emptied before anything is shown: a dialog that arrives during the loop goes into the
        // fresh list and cannot upset the iteration. It also means that dialogs are let go, not
        // kept, when the chat turns out to be open on the next line.
        auto waiting = std::exchange(m_waiting, {});
        if (ChatServiceVantor::isChatShowing) return;  // nobody would see them
        // Added from oldest to newest, so the last one ends up on top.
        for (auto& dialog : waiting) popups().addPopupView(dialog, false, true);
    }

    std::vector<Ref<YesNoDialog>> m_waiting;
};

}  // namespace

// Shows the dialog at once, whatever clouds or waiting dialogs there are. Returns the dialog
// itself so that a call such as `countDown` can follow.
YesNoDialog* YesNoDialog::open() {
    if (ChatServiceVantor::isChatShowing) ChatServiceVantor::exitChatActivityFromGame();  // nobody would see it there
    popups().addPopupView(this, false, true);
    return this;
}

// Null means that the dialog was not shown and will not be. A waiting dialog is returned like an
// open one, so the caller can still adjust it before the player sees it.
YesNoDialog* YesNoDialog::openWhenSeen() {
    if (ChatServiceVantor::isChatShowing && ChatServiceVantor::isForumShowing) return nullptr;
    return WaitingDialogs::shared().takes(this) ? this : open();
}

YesNoDialog* YesNoDialog::show(std::string_view text, Callback* onYes, int goldPrice, Callback* onCancel, Callback* onCheck,
                               std::string_view priceText, std::string_view icon) {
    // Gold 0 without a price text gives the title "Confirm"; gold 50, or gold 0 with a text,
    // leaves the title empty because the price takes its place.
    bool isPlain = goldPrice < 1 && priceText.empty();
    auto* dialog = newDialog(text, isPlain ? textFor(Text::confirm) : "");
    if (!dialog) return nullptr;
    // Gold wins: with gold 50, `priceText` and `icon` are ignored. An icon without a text is
    // passed on as well, although the button then keeps its title.
    if (goldPrice >= 1) dialog->showPrice(CC_CMDITOA(goldPrice), goldIcon, smallIcon);
    else if (!isPlain || !icon.empty()) dialog->showPrice(priceText, icon, largeIcon);
    dialog->m_yesCallback = onYes;
    dialog->m_noCallback = onCancel;
    if (onCheck) dialog->showCheckLine(onCheck);
    return dialog->open();
}

YesNoDialog* YesNoDialog::show(std::string_view text, Closure onYes, int goldPrice) {
    // The cast picks the overload with a `Callback`, so this does not call itself. The closure is
    // stored once the dialog is open, and only if there is one.
    auto* dialog = show(text, static_cast<Callback*>(nullptr), goldPrice);
    if (dialog) dialog->m_yesClosure = std::move(onYes);
    return dialog;
}

YesNoDialog* YesNoDialog::showButtonAndGold(std::string_view text, Callback* onYes, std::string_view buttonTitle,
                                            QuotedPrice goldPrice, std::string_view note) {
    auto* dialog = newDialog(text, "");
    if (!dialog) return nullptr;
    dialog->setYesText(buttonTitle);
    // The price is handed over as a quote that can be asked again, not as a fixed number, which is
    // how a rise is noticed.
    dialog->quote(std::move(goldPrice));
    dialog->m_timeLabel->setString(note);
    dialog->m_yesCallback = onYes;
    return dialog->open();
}

YesNoDialog* YesNoDialog::showResCost(std::string_view text, Callback* onYes, std::string_view buttonTitle, int cost,
                                      int resourceType) {
    constexpr std::array frames{"ui_wood.png", "ui_stone.png", "ui_iron.png", "ui_food.png", "ui_steel.png", goldIcon};
    auto* dialog = newDialog(text, "");
    if (!dialog) return nullptr;
    dialog->setYesText(buttonTitle);
    // The type is clamped to the table: 4 gives steel, 9 gives gold and -1 gives wood. A cost of 0
    // or less leaves only the title on the button.
    if (cost > 0) dialog->showPrice(CC_CMDITOA(cost), frames[size_t(std::clamp(resourceType, 0, 5))], smallIcon);
    dialog->m_yesCallback = onYes;
    return dialog->open();
}

YesNoDialog* YesNoDialog::marchAlertShow(std::string_view text, Callback* onYes, Callback* onCancel) {
    auto* dialog = newDialog(text, textFor(Text::marchOn));
    if (!dialog) return nullptr;
    dialog->showCancelButton();
    dialog->m_yesCallback = onYes;
    dialog->m_noCallback = onCancel;
    return dialog->open();
}

YesNoDialog* YesNoDialog::showQuitDialog(Callback* onYes) { return show(textFor(Text::askToLeaveGame), onYes); }

YesNoDialog* YesNoDialog::showTime(std::string_view text, Callback* onYes, SecondsLeft secondsLeft, QuotedPrice gold) {
    auto* dialog = newDialog(text, "");
    if (!dialog) return nullptr;
    dialog->m_timePrefix = textFor(Text::countdownTimeLeft);
    dialog->m_secondsLeft = std::move(secondsLeft);
    dialog->m_yesCallback = onYes;
    dialog->setYesText(textFor(Text::speedUp));
    dialog->quote(std::move(gold));
    // The first count is made by hand, after prefix, time and price are set, so that the time need
    // not wait for a later tick.
    dialog->open()->countDown(0);
    return dialog;
}

void YesNoDialog::isZHILiao() {
    // Needs a price that may change and a time, as `showTime` sets them; otherwise nothing
    // happens, and an empty function is never called. The quote reads the seconds anew at each
    // call, so the price keeps falling. It captures the dialog and must not outlive it.
    if (m_price && m_secondsLeft) quote([this] { return goldToFinish(m_secondsLeft(), WorkPrice::Healing); });
}

YesNoDialog* YesNoDialog::showQueueConfirm(std::string_view head, Callback* onYes, std::string_view timeCaption,
                                           std::string_view secondCaption, int seconds, int secondTime,
                                           std::string_view buttonTitle, int goldPrice) {
    // Made without a text, because `showQueueMessage` builds the message from the parts stored
    // below; they must be set before it is called.
    auto* dialog = newDialog("", "");
    if (!dialog) return nullptr;
    dialog->m_queueHead = head;
    dialog->m_queueCaption = timeCaption;
    // This time is turned into text once and stands still, while the one given to `closeAfter`
    // runs down.
    dialog->m_queueSecondLine = fmt::format("{} {}", secondCaption, CC_SECTOA(secondTime));
    dialog->closeAfter(seconds);
    dialog->m_yesCallback = onYes;
    dialog->setYesText(buttonTitle);
    dialog->showPrice(CC_CMDITOA(goldPrice), goldIcon, smallIcon);
    dialog->showQueueMessage();
    dialog->open()->countDown(0);
    return dialog;
}

YesNoDialog* YesNoDialog::showYesDialog(std::string_view text, Callback* onYes) {
    return showVariableTitle(text, onYes, textFor(Text::confirm));
}

YesNoDialog* YesNoDialog::showVariableTitle(std::string_view text, Callback* onYes, std::string_view buttonTitle,
                                            bool alsoOnClose, int seconds) {
    auto* dialog = newDialog(text, buttonTitle, seconds);
    if (!dialog) return nullptr;
    dialog->m_yesCallback = onYes;
    // The same callback then serves both for yes and for closing.
    if (alsoOnClose) dialog->m_closeCallback = onYes;
    return dialog->openWhenSeen();
}

YesNoDialog* YesNoDialog::showTimeWithDes(std::string_view text, std::string_view prefix, int seconds) {
    auto* dialog = newDialog(text, textFor(Text::confirm));
    if (!dialog) return nullptr;
    dialog->m_timePrefix = prefix;
    // Unlike the seconds of `showVariableTitle`, these close the dialog when they run out.
    dialog->closeAfter(seconds);
    dialog->open()->countDown(0);
    return dialog;
}

YesNoDialog* YesNoDialog::showAllianceConfirm(std::string_view text, std::string_view buttonTitle) {
    // Over the Java chat the text appears as a hint there and the chat stays open; the caller gets
    // null.
    if (ChatServiceVantor::isChatShowing) {
        ChatServiceVantor::flyHint("", "", text, 0, 0, false);
        return nullptr;
    }
    auto* dialog = newDialog(text, buttonTitle);
    if (!dialog) return nullptr;
    // The alliance is looked up when the player says yes, not when the dialog is made.
    dialog->m_yesClosure = [] { openFromPopup<AllianceInfoView>(&ownAlliance()); };
    return dialog->open();
}

YesNoDialog* YesNoDialog::gotoPayTips() {
    // With this ID the player gets plain news with one button and no way to the store.
    if (state().analyticID == "common") return showYesDialog(textFor(Text::notEnoughGold));
    auto* dialog = newDialog(textFor(Text::treasuryHasMoreGold), textFor(Text::buyGold));
    if (!dialog) return nullptr;
    dialog->m_yesClosure = [] { openFromPopup<NewGoldChangeView>(NewGoldChangeView::Gold); };
    return dialog->openWhenSeen();
}

// Nothing in the game calls these.

YesNoDialog* YesNoDialog::showConfirmCloseAllView(std::string_view text, std::string_view buttonTitle) {
    auto* dialog = newDialog(text, buttonTitle);
    if (!dialog) return nullptr;
    dialog->m_closesAll = true;
    return dialog->openWhenSeen();
}

YesNoDialog* YesNoDialog::showButtonAndPriceType(std::string_view text, Callback* onYes, std::string_view buttonTitle,
                                                 int priceType, int price) {
    // Not the table of `showResCost`: 4 is another picture here, and two more follow gold. A type
    // outside 0 to 7 gets an empty name instead of the nearest picture, and a price of 0 is shown
    // too.
    constexpr std::array frames{"ui_wood.png", "ui_stone.png",           "ui_iron.png",          "ui_food.png", "ui_money.png",
                                goldIcon,      "Contribution_icon1.png", "Contribution_icon.png"};
    auto* dialog = newDialog(text, "");
    if (!dialog) return nullptr;
    bool isKnown = priceType >= 0 && size_t(priceType) < frames.size();
    dialog->setYesText(buttonTitle);
    dialog->showPrice(CC_CMDITOA(price), isKnown ? frames[size_t(priceType)] : "", smallIcon);
    dialog->m_yesCallback = onYes;
    return dialog->open();
}

YesNoDialog* YesNoDialog::lotteryShow(std::string_view text, Callback* onYes, Callback* onCancel, Callback* onCheck,
                                      std::string_view priceText, std::string_view icon) {
    // Gold 0 is what makes `show` use the price text and the icon.
    return show(text, onYes, 0, onCancel, onCheck, priceText, icon);
}

void YesNoDialog::setUpAutoClose() {
    // Hiding the buttons does not hinder the automatic yes, which calls the handler directly after
    // 1.5 seconds.
    hideOkButton();
    hideNoButton();
    scheduleOnce(&YesNoDialog::doAutoClose, 1.5f);
}
