#pragma once

/// What a player is besides a player: his "gmFlag".
namespace PlayerGrade {
enum : int {
    Tester = 1,
    Moderator = 2,
    HighModerator = 3,    // lifts bans, too
    SeniorModerator = 4,  // appoints the others
    TrialModerator = 5,
    Celebrity = 11,
};

/// Whether a player of this grade looks after those who speak his language.
inline bool isModerator(int grade) { return grade == Moderator || grade == SeniorModerator || grade == TrialModerator; }
}  // namespace PlayerGrade
