#pragma once

class AllianceScienceInfo;

/// The rules of the alliance's research, as its screens need them.
namespace AllianceSciences {

enum class Stage { Donating, StarsFull, Researching, Mastered };

/// Research that opens together, see `pointsFor`.
struct Floor {
    int number;
    bool isLocked;
    bool operator==(const Floor&) const = default;
};

/// One of the three ways to donate to a research.
struct Option {
    int resource, amount, contribution, progress;
    bool isOffered;
};

const AllianceScienceInfo& get(int scienceId);
Stage stageOf(const AllianceScienceInfo& science);
/// Returns what a gift takes and brings. `number` counts from 1, the smallest.
Option optionOf(const AllianceScienceInfo& science, int number);

/// How many levels all research together needs to open a floor.
int pointsFor(int floor);
/// The floors that are open, and the next one.
std::vector<Floor> floors();

/// Who has just joined an alliance may not donate yet. 0 or less for all others.
int64_t secondsToFirstDonation();
int64_t secondsOfPause();
/// Whether the player has donated so often that he must wait for the end of the pause, or pay.
bool mustPause();
int goldToEndPause();
/// Whether the countdown of the pause warns the player: few more donations can follow now, or none.
bool isPauseLong();

}  // namespace AllianceSciences
