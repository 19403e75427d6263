// Nothing in the game leads here.
#pragma once

class FunBuildInfo;

/// The comets that carry power and experience from a building to the HUD.
namespace GainComets {

enum Gain : int { PowerAndExperience = 0, Power = 1, Experience = 2 };

/// What a building's new level has brought.
Gain gainOfLevel(const FunBuildInfo& building);
/// `holder` stands at the window's origin.
void send(engine::Node& holder, engine::Vec2 from, int gain);

}  // namespace GainComets
