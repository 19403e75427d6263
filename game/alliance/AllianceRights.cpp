/*
 * Answers what a member may do by looking it up in the data table, where each rank has a row and
 * each right a column. `mayInvite` asks for the player's own rank, and only while he is in an
 * alliance.
 */
#include "game/alliance/AllianceRights.h"

#include "game/base/LocalController.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"

namespace {

constexpr std::array rightAttributes = {  // in the order of `RankType`
    "rankname",
    "flag",
    "briefname",
    "name",
    "dissolve",
    "transfer",
    "kick",
    "slogan",
    "recruitment",
    "invite",
    "announcement",
    "alliancelanguage",
    "allianceshop",
    "alliancescience",
    "allianceactivity",
    "comment",
    "rankdown",
    "rankup",
    "quit",
    "rankdetails",
    "help",
    "trade",
    "member",
    "allmail",
    "quest",
    "notice"};
constexpr int rowBeforeRanks = 7100;

}  // namespace

// The right's number picks the column and the rank picks the row: `Invite` is 9 and gives
// "invite", rank 3 gives row 7103. A rank or right out of range has no rights; a negative right
// becomes huge as `size_t` and fails the same test.
bool hasRight(RankType right, int rank) {
    if (rank < AllianceRank::Lowest || rank > AllianceRank::Leader || size_t(right) >= rightAttributes.size()) return false;
    return rowFor(rowBeforeRanks + rank)->integer(rightAttributes[size_t(right)]) == 1;
}

bool mayInvite() { return player().isInAlliance() && hasRight(RankType::Invite, ownAlliance().rank); }
