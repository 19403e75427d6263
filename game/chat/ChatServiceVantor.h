#pragma once

#include <string>
#include <string_view>

/// The screens of chat and mail in the app's Java part.
struct ChatServiceVantor {
    static inline bool isChatShowing = false;
    static inline bool isForumShowing = false;
    static inline bool isAccountChanged = false;  // what the screens know of the player is out of date
    static inline bool enableNativeChat = true;   // whether the server lets chat and mail have these screens
    static inline bool enableNativeMail = false;
    static inline int m_autoTranslateWithGoogle = 0;

    /// Closes the chat: the player is back in the game.
    static void exitChatActivityFromGame();
    /// Shows a hint within the chat, which covers the game's own.
    static void flyHint(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset,
                        bool placeholder);

    /// The same for news of the server; `secondsLeft` counts down to its stop when that is announced.
    static void flySystemUpdateHint(double secondsLeft, bool isCountdown, bool rollsAtOnce, std::string_view text,
                                    std::string_view icon);
    /// Opens the chat on the channel `m_channelType`.
    static void showChatActivityFromGame();
    static inline int m_channelType = 0;

    static void disableChatInputView();
    static void goBackToNewMailList();
    // Who plays, and in which language
    static void setCurrentUserId(const std::string& uid);
    static void initDatabase();
    static void setPlayerInfo();
    static void setPlayerAllianceInfo(const std::string& abbreviation, const std::string& allianceId, int rank, bool isFirst);
    static void onPlayerChanged();
    static void resetPlayerIsInAlliance();
    static void notifyChangeLanguage();
    static void setGameLanguage();
    static void setAutoTranlateEnable();
    /// The scripts can translate.
    static void postTranslateByLuaStart();
    /// What they have translated, as JSON.
    static void postTranslatedResult(const std::string& result);

    // Messages that they still wait for
    static std::string getChannelInfo();
    static inline int m_curSendChatIndex = 0;  // of the next page of each kind
    static inline int m_curSendMailIndex = 0;
    static inline int m_curUserInfoIndex = 0;
    static void postChannelNoMoreData(int channel, bool noMore);

    // What happens to mails, conversations and rooms
    static inline bool isChatDialogNeedBack = false;  // the chat is to come back after what it has asked of the game
    static inline bool m_isNoticItemUsed = false;     // it opens for a notice that an item pays for
    static std::string getMailLastUpdateTime();
    static void notifyMessageIndex(int index, std::string_view id, std::string_view name, bool isModerators);
    static void notifyMailDataIndex(int index, bool wasAskedFor);
    static void setMailInfo(std::string_view partnerUid, std::string_view mailUid, std::string_view name, int type);
    static void postChannelInfo(std::string_view summary);
    static void handleGetNewMailMsg(std::string_view summary);
    static void postNoMoreMessage(int channel);
    static void postMailUpdate(std::string_view update);
    static void setMailSave(std::string_view uid, int type, int saved);
    static void setMailRewardStatus(std::string_view uid, int type);
    static void deleteMail(std::string_view uid, int channel, int type);
    static void deleteUserMail(std::string_view partnerUid);
    static void deleteChatRoom(std::string_view roomId);
    static void setChannelMemberArray(int channel, std::string_view roomId, std::string_view memberUids,
                                      std::string_view roomName);
    static void updateChannelMemberArray(int channel, std::string_view roomId, std::string_view memberUids, bool areAdded);
    static void notifyChatRoomNameChanged(std::string_view name);
    static void onCreateChatroomSuccess();
    static void postIsChatRoomMemberFlag(std::string_view roomId, bool isMember);
    static void setChatRoomFounder(std::string_view roomId, std::string_view founderUid);

    // Which mails they show
    static void setIsNewMailListEnable(bool enabled);
    static void setMailNewUIEnable(bool enabled);
    static void setGlobalMailCount(int saved, int studio, int reports, int moderators);

    /// The next alliance is a first one again: the chat greets its newcomer.
    static void resetPlayerFirstJoinAlliance();
    /// Opens the chat on a channel, see ChatChannel.
    static void showChatActivityFromGame(int channel);
    /// The game's own screens are back in front.
    static void postUIShow();
    /// Players whom the chat may have to show, and when they last changed; joined by "_".
    static void notifyUserUids(std::string_view uids, std::string_view times);
    /// The players that a search has found wait under this index.
    static void notifySearchedUserInfo(int index);
    /// The same for those whom the chat has asked about.
    static void notifyUserInfo(int index);
    static void onJoinAnnounceInvitationSuccess();
    /// Languages that are not to be translated, joined by "|".
    static void setDisableLang(std::string_view languages);
};
