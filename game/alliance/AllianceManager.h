#pragma once

#include "engine/base/Values.h"
#include "engine/base/Weak.h"
#include "game/alliance/AllianceRights.h"
#include "game/base/CCSafeObject.h"

#include <map>
#include <string>
#include <vector>

class AllianceEventInfo;
class AllianceGiftInfo;
class AllianceInfo;
class MarchTarget;
class NetResult;
class PlayerInfo;
class PopupBaseView;

/// What the player may place when the world map has moved to a tile: his city, for one of three reasons, or the alliance's boss.
namespace WorldJump {
enum : int { Nothing = 0, Invited = 1, ToLeader = 2, ToTerritory = 3, Boss = 8 };
}

/// The alliances of a reply's list.
std::vector<CCSafeObject<AllianceInfo>> alliancesIn(const engine::Array* list);
/// One alliance of a reply.
AllianceInfo* allianceFrom(const engine::Dictionary* data);

/// Keeper of the alliance's history and of the lists that its commands fill, with the small actions that several screens share.
class AllianceManager : public engine::Object {
public:
    template <class Record>
    using ById = std::map<std::string, CCSafeObject<Record>>;

    static AllianceManager* getInstance();
    AllianceManager();
    ~AllianceManager() override;

    // Coming and going, once the server has agreed
    /// Takes an alliance's record over as the player's own.
    void enterAlliance(const engine::Dictionary* alliance);
    /// Takes what the server says of the player's own alliance. Who shows its ground hears of that, the player of a new level,
    /// and the academy of its research.
    static void takeNews(const engine::Dictionary* alliance);
    /// Tells the chat service of the player's alliance, and has its channel filled.
    static void connectChat();
    /// Ends the player's membership, and has screens and map forget his alliance.
    void exitAlliance();
    /// Forgets what the player has had as a member: record, history, research and chat.
    void endMembership();
    /// Welcomes a player who waits for no answer: others have let him in, or he has missed what came of his own order.
    static void tellOfJoining();
    /// Closes a screen once he joins or leaves an alliance: it is for members alone, or for who looks for one.
    void closeWithMembership(PopupBaseView* screen);

    // History
    /// Takes a line of the history; one that is known is filled again.
    AllianceEventInfo& addEvent(const engine::Dictionary* data);
    /// Puts the announcement among the events, or brings it up to date there. It has no time: nobody tells when it was written.
    void addAnnounceEvent();
    void clearEvents();

    // Help. What the server turns down can be asked again.
    /// Helps all allies who have asked for it.
    void sendHelpAllToServer(engine::Callback* onFailure = nullptr);
    /// Asks for help with the work of a queue.
    void callHelp(int qid);

    static constexpr int lowestRankToInviteMove = 3;
    /// Invites an ally to move his city, to a tile unless that is -1. Low ranks invite nobody.
    void startInviteTeleport(const std::string& targetUid, const std::string& allianceId, int targetPoint);
    /// Says that the invitation is on its way.
    void endInviteTeleport();
    /// Marks a mail's invitation as accepted: the player has followed it.
    void endTeleport(const std::string& mailUid);

    /// Asks for the portrait that stands for an alliance: `News::leaderPortraitCame` tells its address or its name.
    void startGetAllianceUrl(const std::string& allianceUid);
    void endGetAllianceUrl(const engine::Dictionary* params);

    // Recommendations for a player without an alliance
    /// Asks for alliances to recommend.
    void starGetRecAlliance();
    void endGetRecAlliance(NetResult* result);
    /// Shows a player without an alliance the tip to join one, now and then.
    void showRecAlliance();
    /// Leads the player to his alliance and greets it, if his application has made him a member.
    void joinAllianceSuccess();
    /// Tells the alliance's members that the player is one of them now.
    void greetAlliance();

    // Screens that need a building or a march to spare
    /// Offers to reinforce a city.
    void openYuanYunView(int tileIndex);
    void openAllianceTradeView(const std::string& uid, int cityLevel, int pointId);
    /// Opens a rally against the target.
    void openAllianceMassView(const MarchTarget& target);
    /// Whether the player has no war hall for a rally, which he is told then.
    bool tellIfNoWarHall() const;
    void onAttackView(const MarchTarget& target);
    /// Lists allies, to send them resources.
    void openMarketView();

    /// Whether the player has opened the alliance's views from the HUD.
    bool getisOpenInMainUI() const { return m_isOpenInMainUI; }
    void setisOpenInMainUI(bool isOpen) { m_isOpenInMainUI = isOpen; }

    // Nothing in the game calls these.
    static bool checkRight(RankType right, int rank) { return hasRight(right, rank); }

    ById<AllianceInfo> applyAllianceList;   // those that he has applied to
    ById<AllianceInfo> inviteAllianceList;  // those that have invited him
    int listPageCount = 0;                  // of the list that came last
    bool allianceListStale = false;         // he has applied, or taken that back, since the list came
    ById<PlayerInfo> applyPlayerList, invitedPlayerList, memberList;
    ById<AllianceGiftInfo> allianceGifts;
    /// The alliances that the player is looking through. Nothing in the game adds to it: screens keep what they have found.
    ById<AllianceInfo> allianceList;

    std::vector<CCSafeObject<AllianceInfo>> recAllianceList;
    int recAllianceIndex = 0;                                                // the next to recommend
    int allianceTipCountdown = 0;                                            // seconds until the tip to join one may show again
    std::map<std::string, std::string> allianceHeadUrls, allianceHeadNames;  // by the alliance's uid

    ById<AllianceEventInfo> events;  // by their "ct"
    bool hasNewEvent = false;        // which the player has not seen

    // Between the alliance's screens and the world map
    int worldJumpType = WorldJump::Nothing;
    std::string worldJumpMailUid;  // of the invitation that is being followed
    bool worldJumpBusy = false;    // while the map moves there

private:
    void forgetAlliance();
    void closeOutdatedScreens();
    void askForDonationsLeft();
    void countDownToTip();

    std::vector<engine::Weak<PopupBaseView>> m_screensOfMembership;
    bool m_isOpenInMainUI = false;
};

inline AllianceManager& alliances() { return *AllianceManager::getInstance(); }
