#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// Keeper of the player's mail.
class MailController : public engine::Object {
public:
    static MailController* getInstance();

    /// The name of one of the six alliances that belong to nobody, by its number; empty for any other.
    static std::string getAllianceName(const std::string& number);

    /// Whether the app's Java part shows the list of mails.
    bool getIsNewMailListEnable() const { return m_isNewMailListEnabled; }
    void setIsNewMailListEnable(bool enabled) { m_isNewMailListEnabled = enabled; }

    bool getIsNewMailUIEnable() const { return m_isNewMailUIEnabled; }
    void setIsNewMailUIEnable(bool enabled) { m_isNewMailUIEnabled = enabled; }
    bool getChatRoomEnable() const { return m_isChatRoomEnabled; }
    void setChatRoomEnable(bool enabled) { m_isChatRoomEnabled = enabled; }

    /// Adds a mail to those that the player has.
    void addMail(const engine::Dictionary* mail);
    /// Writes to a player.
    void sendMail(const std::string& receiver, const std::string& text);

    // While mails are marked, to be deleted or otherwise dealt with together
    bool getIsInEditMode() const { return m_isInEditMode; }
    void setIsInEditMode(bool edits) { m_isInEditMode = edits; }
    /// Takes all marks away.
    void clearOpMails();
    void quitAllChatRoom();
    /// Whether the Java chat waits for the players that a search finds.
    bool getIsSearchUser() const { return m_isSearchUser; }
    void setIsSearchUser(bool waits) { m_isSearchUser = waits; }

    // Pages that the Java part fetches by their index
    CCSafeObject<engine::Dictionary> mailMsgBatches = engine::Dictionary::create();
    CCSafeObject<engine::Dictionary> mailDataBatches = engine::Dictionary::create();

private:
    bool m_isNewMailUIEnabled = false;
    bool m_isChatRoomEnabled = false;
    bool m_isNewMailListEnabled = false;
    bool m_isInEditMode = false;
    bool m_isSearchUser = false;
};
