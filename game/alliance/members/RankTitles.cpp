/*
 * Finds the title of a rank, either the alliance's own or the usual one, and gives access to the
 * stored names.
 */
#include "game/alliance/members/RankTitles.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"

std::string rankTitle(int rank, const std::string& chosen) {
    constexpr std::array usual{Text::rankApplicants, Text::rankRecruit, Text::rankMember,
                               Text::rankVeteran,    Text::rankOfficer, Text::rankLeader};
    // The usual titles start at rank 0; a rank outside 0 to 5 throws, but only if no title was
    // chosen.
    return chosen.empty() ? textFor(usual.at(size_t(rank))) : chosen;
}

std::string& ownRankName(int rank) {
    auto& own = ownAlliance();
    // Rank 1 is at index 0. The result refers to the alliance's own field, so assigning to it
    // renames the rank.
    return *std::array{&own.rankName1, &own.rankName2, &own.rankName3, &own.rankName4, &own.rankName5}.at(size_t(rank - 1));
}
