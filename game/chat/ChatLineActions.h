#pragma once

#include <functional>
#include <string>

class NetResult;

/// What the player can do about a line of chat or its sender.
class ChatLineActions {
public:
    /// The seconds that a moderator's choice stands for; 0 for no choice.
    static int getBanTime(int index);
    static void banPlayer(const std::string& uid, int timeIndex);
    static bool unBanPlayer(const std::string& uid);
    static void shieldPlayer(const std::string& uid);
    static void unShieldPlayer(const std::string& uid, const std::string& name);
    static void reportCustomHeadPic(const std::string& uid);

    /// Opens the card of a player's alliance, if he has one.
    static void joinAlliance(const std::string& uid);
    /// Opens the list of alliances to join.
    static void joinAllianceBtnClick();
    /// Applies to an alliance that recruits.
    static void joinAnnounceInvitation(const std::string& allianceId);
    /// Invites a player. He who does so and his allies hear of it once the server agrees, and so does `onInvited`.
    static void inviteJoinAlliance(const std::string& uid, const std::string& name, std::function<void()> onInvited = {});

    static void showPlayerInfo(const std::string& uid);
    static void viewEquipment(const std::string& equipId);
    /// Opens the conversation with a player.
    static void sendMail(const std::string& name, const std::string& uid);

    // Nothing in the game calls these.
    /// Opens the card of the player whom a `GetUserInfoCommand` has asked for.
    static void getUserInfoCallback(NetResult* result);
};
