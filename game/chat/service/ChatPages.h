#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <string_view>
#include <vector>

/// Hands chat lines, and what is known of players, to the screens in the app's Java part: see `ServicePages`.
class ChatPages {
public:
    /// Asks the server for what the Java part has missed.
    static void getNewMsg(std::string_view channels);

    /// Hands over `ChatMailInfo`s of a `ServiceChannel`.
    void notifyMsgToAndroid(const engine::Array* messages, int channel, const std::string& id, const std::string& name = {},
                            bool isModerators = false);
    /// Hands over one page of `ChatMailInfo`s from the chats of kingdom and alliance.
    void notifyChatMsgToAndroid(engine::Array* page);

    /// Asks how some players are shown, unless the line is busy.
    static void getMultiUserInfo(const std::vector<std::string>& uids);
    void getMultiUserInfoCallback(const engine::Dictionary* params);
    /// Hands over those whom a search has found.
    void notifySearchedUsers(engine::Array* users);

    // Pages that wait for the Java part, by their index
    CCSafeObject<engine::Dictionary> m_chatBatches = engine::Dictionary::create();
    CCSafeObject<engine::Dictionary> m_userInfoBatches = engine::Dictionary::create();
    /// All players of whom something is known.
    CCSafeObject<engine::Dictionary> m_userInfoByUid = engine::Dictionary::create();

    // Nothing in the game calls these.
    static void getNewMailMsg(std::string_view channels);
};
