#pragma once

/// The rights of members. The data table's group "rank" says which rank has them.
enum class RankType : int {
    RankName,
    Flag,
    BriefName,
    Name,
    Dissolve,
    Transfer,
    Kick,
    Slogan,
    Recruitment,
    Invite,
    Announcement,
    AllianceLanguage,
    AllianceShop,
    AllianceScience,
    AllianceActivity,
    Comment,
    RankDown,
    RankUp,
    Quit,
    RankDetails,
    Help,
    Trade,
    Member,
    AllMail,
    Quest,
    Notice,
};

/// Whether a member of a rank, 1 to 5, has a right.
bool hasRight(RankType right, int rank);
/// Whether the player may invite others to his alliance.
bool mayInvite();
