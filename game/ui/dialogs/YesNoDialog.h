#pragma once

#include "engine/base/Callback.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/common/prices/QuotedPrice.h"
#include "game/ui/popups/PopupBaseView.h"

#include <array>
#include <functional>
#include <string>
#include <string_view>

/// The game's one dialog that asks the player to confirm something, or tells news. Whoever shows it may adjust it afterwards:
///
///     auto* dialog = YesNoDialog::show(textFor(Text::askToDeleteMails), Callback::create(this, &MailView::deleteAll));
///     if (dialog) dialog->showCancelButton();
///
/// A yes is to what the player has read. Where that may change while he thinks, `holdsWhile` closes the dialog in time.
///
/// Its cross and a tap beside it say neither yes nor no, unless `setCloseCallback` says so. News that come over the Java chat
/// close that first, and wait as long as nobody would see them. Over a forum none is shown: they return null.
class YesNoDialog : public PopupBaseView {
public:
    using Closure = std::function<void()>;
    /// Tells how many seconds are left by now. Others may shorten the wait, or end it.
    using SecondsLeft = std::function<int()>;

    // Questions. With gold the button shows the price, else "Confirm".
    /// Asks something. `onCheck` adds a ticked box and hears of every change. `priceText` and `icon` stand on the button of what
    /// costs no gold.
    static YesNoDialog* show(std::string_view text, engine::Callback* onYes, int gold = 0, engine::Callback* onCancel = nullptr,
                             engine::Callback* onCheck = nullptr, std::string_view priceText = {}, std::string_view icon = {});
    static YesNoDialog* show(std::string_view text, Closure onYes, int gold = 0);
    /// Asks by a button with a title and a price; a note stands above it. Who says yes to a price that has risen meanwhile is
    /// asked again.
    static YesNoDialog* showButtonAndGold(std::string_view text, engine::Callback* onYes, std::string_view buttonTitle,
                                          QuotedPrice gold, std::string_view note = {});
    /// Asks by a button with a title and a price in a kind of resource; `Resource` numbers with 4 for steel and 5 for gold.
    static YesNoDialog* showResCost(std::string_view text, engine::Callback* onYes, std::string_view buttonTitle, int cost,
                                    int resourceType);
    /// Asks whether to march although it is dangerous.
    static YesNoDialog* marchAlertShow(std::string_view text, engine::Callback* onYes, engine::Callback* onCancel = nullptr);
    /// Asks whether to leave the game.
    static YesNoDialog* showQuitDialog(engine::Callback* onYes);

    /// Asks whether to skip a wait for gold, whose price falls with the time. The dialog closes when the wait is over.
    static YesNoDialog* showTime(std::string_view text, engine::Callback* onYes, SecondsLeft secondsLeft, QuotedPrice gold);
    /// Asks whether to rent a second queue. Below the head stand two captions, each with a time.
    static YesNoDialog* showQueueConfirm(std::string_view head, engine::Callback* onYes, std::string_view timeCaption,
                                         std::string_view secondCaption, int seconds, int secondTime,
                                         std::string_view buttonTitle, int gold);

    // News, with one button. They come during the tutorial, too; `tellInDialog` is silent then.
    static YesNoDialog* showYesDialog(std::string_view text, engine::Callback* onYes = nullptr);
    /// Tells something, with a title of its own on the button. With `alsoOnClose`, `onYes` runs however the player closes the
    /// dialog. A countdown is shown when there are seconds.
    static YesNoDialog* showVariableTitle(std::string_view text, engine::Callback* onYes, std::string_view buttonTitle,
                                          bool alsoOnClose = false, int seconds = 0);
    /// Tells something until the time is over, which stands behind the prefix.
    static YesNoDialog* showTimeWithDes(std::string_view text, std::string_view prefix, int seconds);
    /// Leads to the player's alliance.
    static YesNoDialog* showAllianceConfirm(std::string_view text, std::string_view buttonTitle);
    /// Says that there is not enough gold, and leads to the store where there is one.
    static YesNoDialog* gotoPayTips();

    bool init(std::string_view text, std::string_view buttonTitle, int seconds = 0);

    /// Closes the dialog when what it asks about is so no more, and lets nobody say yes to it then. What the function needs must
    /// live as long as the dialog, which keeps the target of `onYes` alive.
    void holdsWhile(std::function<bool()> isSo) { m_holds = std::move(isSo); }

    void showCancelButton();
    void hideNoButton() { m_btnCancel->setVisible(false); }
    void hideOkButton() { m_btnOk->setVisible(false); }
    void setYesButtonTitle(std::string_view title);
    void setNoButtonTitle(std::string_view title);
    /// Sets what stands on the button above the price.
    void setYesText(std::string_view text);
    void setTitileInfo(std::string_view title) { m_titleM->setString(title); }
    /// Has a moderator choose for how long a player may not speak; the chat controller is told.
    void showMuteTimeNode();
    /// The seconds of a choice, from 0.
    static int getBannedTime(int choice);

    engine::Callback* getYesCallback() const { return m_yesCallback; }
    void setNoCallback(engine::Callback* callback) { m_noCallback = callback; }
    engine::Callback* getNoCallback() const { return m_noCallback; }
    /// Runs when the player taps beside the dialog.
    void setCloseCallback(engine::Callback* callback) { m_closeCallback = callback; }

    // As if the player had tapped
    void keypressedBtnOk();
    void keypressedBtnCancel();
    void keyPressedBtnClose();
    void goBack() override { keyPressedBtnClose(); }

    // Nothing in the game calls these.
    /// Closes all that is open.
    static YesNoDialog* showConfirmCloseAllView(std::string_view text, std::string_view buttonTitle);
    /// Asks by a button with a title and a price in a kind of resource; `Resource` numbers with 4 for silver, 5 for gold, 6 for
    /// contribution and 7 for an alliance's points.
    static YesNoDialog* showButtonAndPriceType(std::string_view text, engine::Callback* onYes, std::string_view buttonTitle,
                                               int priceType, int price);
    /// Asks about a turn of the wheel that is paid in something else than gold.
    static YesNoDialog* lotteryShow(std::string_view text, engine::Callback* onYes, engine::Callback* onCancel,
                                    engine::Callback* onCheck, std::string_view priceText, std::string_view icon);
    /// Prices the time as healing.
    void isZHILiao();
    /// Says yes by itself after a moment.
    void setUpAutoClose();
    /// Puts more into the middle.
    void addToSubLayer(engine::Node* node) { m_subLayer->addChild(node); }
    void clearSubLayer() { m_subLayer->removeAllChildren(); }
    void setYesCallback(engine::Callback* callback) { m_yesCallback = callback; }
    engine::Callback* getCloseCallback() const { return m_closeCallback; }
    void setSelCallback(engine::Callback* callback) { m_selCallback = callback; }
    engine::Callback* getSelCallback() const { return m_selCallback; }
    /// Sets whether the cancel button closes the dialog, as it does by default. Else a tap disables it, where
    /// `setDisableWhenTouched` says so.
    void setCloseOnNoButton(bool closes) { m_closeOnNoButton = closes; }
    bool getCloseOnNoButton() const { return m_closeOnNoButton; }
    void setDisableWhenTouched(bool disables) { m_disableWhenTouched = disables; }
    bool getDisableWhenTouched() const { return m_disableWhenTouched; }

private:
    static constexpr auto goldIcon = "ui_gold.png";
    static constexpr float smallIcon = 34, largeIcon = 48;  // heights on the button

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    YesNoDialog* open();
    YesNoDialog* openWhenSeen();
    void addMessage(std::string_view text);
    void showCheckLine(engine::Callback* onCheck);
    void showPrice(std::string_view price, std::string_view icon, float iconHeight);
    void arrangeOkButton();
    void quote(QuotedPrice price);
    void showPresentPrice();
    void chooseMuteTime(int choice);
    void finish();
    void onClickNoticeBtn();
    void doAutoClose(float) { keypressedBtnOk(); }

    void countDown(float);
    void showQueueMessage();
    int secondsShown() const;
    void closeAfter(int seconds);
    bool isOver() const;

    CCSafeObject<engine::Node> m_sprBG, m_subNode, m_subLayer;
    CCSafeObject<engine::Label> m_titleM, m_message, m_timeLabel;
    CCSafeObject<engine::ControlButton> m_btnOk, m_btnCancel;
    CCSafeObject<engine::Label> m_btnText, m_goldNum;
    CCSafeObject<engine::Sprite> m_goldIcon;
    CCSafeObject<engine::Node> m_noticeNode, m_noticeSpr;
    CCSafeObject<engine::Label> m_noticeLabel;
    CCSafeObject<engine::Node> m_muteTimeNode, m_selectSpr;
    std::array<CCSafeObject<engine::Node>, 4> m_boxes;
    std::array<CCSafeObject<engine::Label>, 4> m_muteTimes;

    CCSafeObject<engine::Callback> m_yesCallback, m_noCallback, m_closeCallback, m_selCallback;
    Closure m_yesClosure;
    bool m_closesAll = false;
    bool m_closeOnNoButton = true;
    bool m_disableWhenTouched = false;

    std::optional<QuotedPrice> m_price;  // in gold, where it may change
    std::string m_yesText;

    std::function<bool()> m_holds;  // null for what is asked whatever happens
    int m_updateSeconds = 0;        // a time that is only shown
    SecondsLeft m_secondsLeft;      // until the dialog closes itself; null where no time ends it
    int64_t m_madeAt = 0;
    std::string m_timePrefix;
    std::string m_queueHead, m_queueCaption, m_queueSecondLine;
};
