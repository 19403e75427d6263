#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <map>
#include <string>

/// What a member may do in the alliance grows with the rank.
namespace AllianceRank {
enum : int { Lowest = 1, Officer = 4, Leader = 5 };
}

/// An alliance: the player's own, or one that is shown.
class AllianceInfo : public engine::Object {
public:
    /// Merges what a reply names.
    void updateAllianceInfo(const engine::Dictionary* data);
    /// Empties the record: the player has left.
    void reset();

    /// The most members, with the bonus of the player's own alliance.
    int getSelfAllianceNum() const;
    std::string getAllianceIcon() const;
    /// The file of a flag's picture; the standard flag where an alliance has chosen none.
    static std::string flagPicture(const std::string& icon) { return (icon.empty() ? "Allance_flay" : icon) + ".png"; }

    std::string name;  // "alliancename"
    std::string abbr;
    int curMember = 0;
    int maxMember = 0;
    int territoryNum = 0;
    int allianceLevel = 0;

    int flagNum = 0;  // banners that stand; from here to `bossPrice` all comes with the own alliance's territory
    int flagBuildCount = 0;
    int flagBuildMax = 0;
    int flagBuildAllMax = 0;
    int bossPutCount = 0;  // "boosPutCount"
    int bossPutMax = 0;
    int bossPointId = 0;
    int bossId = 0;
    int bossItemUuid = 0;  // "itemUUid"
    int bossPrice = 0;

    bool prompt = false;  // there is something new on its territory
    std::string language;
    int64_t fightpower = 0;
    bool applied = false;  // the player has applied
    int64_t giftexp1 = 0, giftexp2 = 0, giftexp3 = 0, giftexp4 = 0, giftexp5 = 0, giftexp6 = 0;
    std::string uid;  // empty for no alliance
    std::string icon;
    std::string country;
    int recruit = 0;         // 1: whoever likes joins, without applying
    std::string leaderUid;   // "learderUid"
    std::string leaderName;  // "learderName"
    int rank = 0;
    int giftLevel = 0;  // "giftlevel"
    int reicon = 0;     // 0: its next change of flag is free
    int64_t currentlevel = 0;
    int helpcount = 0;
    int64_t nextlevel = 1000;
    std::string intro;
    int64_t powerRestriction = 0;
    int castleRestriction = 0;
    std::string announce;
    std::string rankName1, rankName2, rankName3, rankName4, rankName5;  // "rankone" … "rankfive"

    struct Fortress {
        std::string uid;
        std::string name;
    };
    std::map<int, Fortress> territory;  // by their number, "count"

    int militaryNum = 0;
    int serverId = -1;
    int applyCount = 0;
    int64_t point = 0;
    int64_t accPoint = 0;  // what the player can spend in its shop
    int donateAvailable = 1;
    int64_t donateCDTime = 0;   // game clock
    int64_t joinTime = 0;       // "jointime", game clock
    int64_t alliancepoint = 0;  // what it can spend itself
    int abbrRename = 0;         // 0: its next change of tag is free
    int64_t createTime = 0;     // when the record was first filled, server time
    int leaderPoint = 0;        // the tile of the leader's city
    int rallyPoint = 0;         // the tile that is marked for all; 0 for none
};
