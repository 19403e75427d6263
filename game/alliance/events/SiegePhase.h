#pragma once

class AllianceActivityInfo;

/// How far the event of the monsters' siege is.
enum class SiegePhase {
    Unknown,
    Coming,
    Open,  // the monsters may be called
    Running,
    Reckoning,  // the rewards have yet to come
    Over,
};

/// What is known of the monsters' siege for the player's alliance.
AllianceActivityInfo& siege();
SiegePhase phaseOf(const AllianceActivityInfo& siege, double now);
/// Whether the server has told more of the siege than its times.
bool areWavesKnown();
/// Until the server can tell more of the siege that is on: the next wave, or all of it while only its times are known.
double secondsToNextWave();
