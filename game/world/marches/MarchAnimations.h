#pragma once

#include "engine/scene/Actions.h"

#include <string_view>

/// The series of frames for the world map. The game plays only those of marches: `CjBody`, `ZcBody`, `JyBody`, `JyBodyShort` and
/// `FishingMarch`.
enum class MarchAniType : int {
    ProtectB,
    ProtectY,
    CjBody,  // gatherers
    CjYifu,
    ZcBody,  // scouts
    ZcYifu,
    JyBody,  // caravans
    JyYifu,
    EdgeLight,
    MonsterGj,  // attacks
    MonsterSw,  // dies
    MonsterDj,  // stands
    Dj,
    Gj,
    AllianceTerritory,
    JyBodyShort,
    ZcYifuShort,
    FishingMarch,
};

/// Plays a series, each round of it in `seconds`. Null when none of its frames is loaded.
engine::Action* createMarchAni(MarchAniType type, int direction = 0, float seconds = 1, std::string_view monster = {});

/// Plays the frames that a pattern such as "walk_{}.png" names, once. Null when none of them is loaded.
engine::TimedAction* playFrames(std::string_view pattern, int first, int last, float secondsPerFrame);
