#pragma once

#include <optional>
#include <string>
#include <string_view>

/// A view that takes what the player does in the Java part's input bar.
class ChatServiceMessageListener {
public:
    virtual void sendMessage(const std::string& text) {}
    virtual void onTextChanged(const std::string& wholeText) {}
    virtual void onBackPressed() {}
    /// Takes two sizes of the bar.
    virtual void setHeightFromNative(int, int) {}

protected:
    /// Signs off, if it still listens.
    ~ChatServiceMessageListener();
};

/// All that the game tells and asks the chat service, the screens of chat and mail in the app's Java part. While the server has
/// switched it off, and in an app without it, nothing happens and answers are empty. Only its list of mails has a switch of its
/// own, see `MailService`. What the service calls in the game is in GameHost.h.
struct ChatServiceVantor {
    /// Whether the app has a chat service at all.
    static bool isInstalled();

    // What the server has switched on
    static inline bool enableNativeChat = true;
    static inline bool enableNativeMail = false;      // for conversations
    static inline int m_autoTranslateWithGoogle = 0;  // how the service translates

    // Who plays, and in which language
    static inline bool isAccountChanged = false;  // since the service has opened its database
    static void setCurrentUserId(std::string_view uid);
    static void initDatabase();
    static void setPlayerInfo();
    static void setPlayerAllianceInfo(std::string_view abbreviation, std::string_view allianceId, int rank, bool isFirstJoin);
    /// Has the chat greet the player in his next alliance, as in his first one.
    static void resetPlayerFirstJoinAlliance();
    static void resetPlayerIsInAlliance();
    static void onPlayerChanged();
    /// Closes the chat for a player who logs out. It does not come back for him, and the next player's begins anew.
    static void forgetPlayer();
    static void notifyChangeLanguage();
    static void setGameLanguage();
    static void setChatHorn();
    static void trackExceptionOnFB(std::string_view type, std::string_view place);

    // The service's screens
    static inline bool isChatShowing = false;  // any of its screens is open
    static inline bool isForumShowing = false;
    static void noteClosed() { isChatShowing = isForumShowing = false; }
    /// The chat service's screens have put the game into the background, until the player is back in it. Its line to the server
    /// lives on for them.
    static inline bool isOverGame = false;
    static constexpr int noChannel = -1;
    static inline int m_channelType = noChannel;      // the `ServiceChannel` to show, or shown last
    static inline bool m_isNoticItemUsed = false;     // the chat opens for a horn message that an item pays for
    static inline bool m_rememberPosition = false;    // the chat opens where the player had scrolled to
    static inline bool isChatDialogNeedBack = false;  // the chat comes back after what it has asked of the game
    static inline int m_curPopupWindowNum = 0;        // the `popupCount` when the chat was opened
    /// The game's views that are open or wait in the go-back history.
    static int popupCount();
    /// Opens the chat on `m_channelType`, unless it is open.
    static void showChatActivityFromGame();
    /// Opens the chat on a `ServiceChannel`, unless it is open.
    static void showChatActivityFromGame(int channel, bool isNoticeItemUsed = false);
    static void showChannelListFromGame(bool isReturn);
    static void showMemberSelectorFromGame();
    static void exitChatActivityFromGame();
    static void notifyReturnGame();
    static void setContactModState();
    /// Tells the service that the HUD has entered a scene.
    static void postUIShow();
    /// Brings the service's screens back, if they wait for what they have asked of the game: its view is closed or was never
    /// opened, or the player has gone elsewhere from it. See JNIScheduleObject.
    static void goBackToNewMailList();
    static void stopReturnToChat();

    // The service's input bar, under a view of the game
    static inline ChatServiceMessageListener* sendMessageListener = nullptr;
    static void setSendMessageListener(ChatServiceMessageListener* listener) { sendMessageListener = listener; }
    static void showChatInputView();
    static void hideChatInputView();
    static void enableChatInputView();
    static void disableChatInputView();
    static std::string getChatInputText();

    // Lists wait for the service in `ServicePages`. Each `notify…Index` or `…Info` returns whether the service has heard of one.
    static inline int m_curSendChatIndex = 0;  // of the next page of each kind
    static inline int m_curSendMailIndex = 0;
    static inline int m_curUserInfoIndex = 0;
    static inline std::string uidStr;  // the players whom the service has asked about, joined by "|"
    /// Tells of a page with a channel's messages. `channelId` is "0" for the chats of kingdom and alliance, else the partner's
    /// uid or the room's id.
    static bool notifyMessageIndex(int index, std::string_view channelId, std::string_view name, bool isModerators);
    static bool notifyMailDataIndex(int index, bool wasAskedFor);
    static bool notifyUserInfo(int index);
    static bool notifySearchedUserInfo(int index);
    /// Names players whom the chat service may have to show, and when they last changed; joined by "_".
    static void notifyUserUids(std::string_view uids, std::string_view times);

    // Channels
    /// How far the chat service knows each channel, in the form that the server reads.
    static std::string getChannelInfo();
    static void postChannelInfo(std::string_view summary);
    /// Answers the chat service that a channel has no older messages. The alliance's chat is named either as a `ServiceChannel`
    /// or as a `ChatChannel`.
    static void postNoMoreMessage(int channel);
    /// Tells the chat service whether it holds all messages of a channel, which is named as for `postNoMoreMessage`.
    static void postChannelNoMoreData(int channel, bool noMore);
    /// Whether a message is pinned.
    static bool isStickMsg(std::string_view message);
    /// What the service is given for a message: "^_^" for one with an emoji or a broken character.
    static std::string_view checkedMessage(std::string_view message);
    static void onJoinAnnounceInvitationSuccess();

    // Hints, which its screens would cover
    static void flyHint(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset,
                        bool placeholder);
    /// Passes on news whose time is up, and no others.
    static void flySystemUpdateHint(double secondsLeft, bool isCountdown, bool rollsAtOnce, std::string_view text,
                                    std::string_view icon);

    // Mail
    static void setIsNewMailListEnable(bool enabled);
    static void setMailNewUIEnable(bool enabled);
    /// Tells how many mails of four folders are unread.
    static void setGlobalMailCount(int saved, int studio, int reports, int moderators);
    static std::string getMailLastUpdateTime();
    /// Names the conversation to show.
    static void setMailInfo(std::string_view partnerUid, std::string_view mailUid, std::string_view name, int type);
    static void deleteMail(std::string_view uid, int channel, int type);
    static void deleteUserMail(std::string_view partnerUid);
    static void setMailRewardStatus(std::string_view uid, int type);
    static void setMailSave(std::string_view uid, int type, int saved);
    static void postMailUpdate(std::string_view update);
    /// Tells that the mail's invitation has been accepted or refused.
    static void postMailDealStatus(std::string_view uid);
    static void handleGetNewMailMsg(std::string_view summary);

    // Chat rooms; members' uids are joined by "_"
    static void setChannelMemberArray(int channel, std::string_view roomId, std::string_view memberUids,
                                      std::string_view roomName);
    static void updateChannelMemberArray(int channel, std::string_view roomId, std::string_view memberUids, bool haveJoined);
    static void setChatRoomFounder(std::string_view roomId, std::string_view founderUid);
    static void postIsChatRoomMemberFlag(std::string_view roomId, bool isMember);
    static void notifyChatRoomNameChanged(std::string_view message);
    static void deleteChatRoom(std::string_view roomId);
    static void onCreateChatroomSuccess();

    // Translation
    static void setAutoTranlateEnable();
    /// Names the languages that the player wants to read as they are.
    static void setDisableLang(std::string_view languages);
    /// Tells that the scripts can translate.
    static void postTranslateByLuaStart();
    /// Hands over what the scripts have translated, as JSON.
    static void postTranslatedResult(std::string_view result);

    // Nothing in the game calls these.
    static void showForumFromGame(std::optional<std::string_view> address);
    static void toggleFullScreen(bool isFull);
    static void setSendButtonText(std::string_view text);
    static void setEditTextHintText(std::string_view text);
    static void postMailDeleteStatus(std::string_view uid);
    static void postMailParseStart();
    static void clearCurMailData();
    static bool getHasRequestDataBefore(std::string_view partnerUid);
};
