#pragma once

#include "game/chat/KeptWords.h"
#include "game/mail/letters/MailGiftCell.h"
#include "game/net/NetResult.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/text/InputFieldMultiLine.h"

#include <string>

class CommandBase;
class WordsCommand;

/// A new mail: to a player, to all allies, to those chosen for a chat room, or with a gift. What is not sent waits on the device
/// until the player writes such a mail again.
class MailWritePopUpView : public PopupBaseView {
public:
    /// Begins a new mail. With `allianceId` it goes to all members, with `thanksUid` it thanks `toUid` for that mail's gift; the
    /// receiver is then fixed.
    static MailWritePopUpView* create(const std::string& toName = {}, const std::string& allianceId = {},
                                      const std::string& thanksUid = {}, const std::string& toUid = {}) {
        return engine::makeInitialised<MailWritePopUpView>(toName, allianceId, thanksUid, toUid);
    }
    /// Begins a mail that carries an item, in a wrapping that is an item too.
    static MailWritePopUpView* createWithGift(const std::string& toName, int giftItemId, int wrappingItemId) {
        return engine::makeInitialised<MailWritePopUpView>(toName, giftItemId, wrappingItemId);
    }
    bool init(const std::string& toName, const std::string& allianceId, const std::string& thanksUid, const std::string& toUid);
    bool init(const std::string& toName, int giftItemId, int wrappingItemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    bool initBoxes(const std::string& toName);
    /// Takes up what the player has begun to write under this subject. `opening` stands in a new mail.
    void takeWords(const std::string& subject, const std::string& opening);
    void goOnWriting();
    WrittenWords written() const;
    void keepWords();
    bool isReceiverTyped() const;
    bool isForRoom() const;
    std::string receiver() const;
    void lockReceiver();
    void offerButton(engine::Node* button);
    /// Why it can't be sent yet; empty when it can.
    std::string obstacleToSend() const;
    void updateBtnStatus();
    int giftsOwned() const;
    bool tellIfTooFewGifts() const;

    void onChooseName();
    void showChooseView();
    void onUserChosen(engine::Object* choice);
    /// Lets the player choose receivers in the Java part's screens.
    void onInvitePlayer();
    void onRoomPrepared();

    void onSendClick();
    void askToSendGift();
    void onSendGift();
    void noteOrder(const engine::Weak<CommandBase>& order);
    LetterTrace trace() const;
    WordsCommand* letterUnderWay() const;
    void onAnswered(NetResult* result);
    void followLetter();
    void onSent();
    void onCloseClick();
    void close();

    Sheets m_sheets{Sheet::common(6), Sheet::common(11)};
    WordsBox m_box;
    WrittenWords m_opening;
    std::string m_allianceId, m_thanksUid, m_thankedUid;
    struct {
        std::string name, memberNames, memberUids, shownAs;
    } m_room;                                 // the chat room that is to be made, if any
    int m_giftItemId = 0;                     // the wrapping
    CCSafeObject<MailGiftCell> m_giftCell;    // null without one
    engine::Weak<CommandBase> m_order;        // null unless the letter is on its way
    int m_sent = 0;                           // by which `KeptWords` knows it, once it has been sent as it stands there
    std::string m_chooseUids, m_chooseNames;  // of many receivers
    int m_chooseCount = 0;
    CCSafeObject<InputFieldMultiLine> m_nameInput, m_contentInput;
    CCSafeObject<engine::Node> m_nameCover, m_listNode;
    CCSafeObject<engine::ControlButton> m_addMemberBtn, m_chooseBtn, m_sendBtn;
    CCSafeObject<engine::Sprite> m_sprMailIcon;
};
