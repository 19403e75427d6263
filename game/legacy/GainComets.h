#pragma once

class FunBuildInfo;

/// The comets that carry power and experience from a building to the HUD.
namespace GainComets {

enum Gain : int { PowerAndExperience = 0, Power = 1, Experience = 2 };
/// Whether a building sends all that its new level has brought, or just power.
enum Occasion : int { NewLevel = 0, MorePower = 1 };

// `holder` stands at the window's origin.
void send(engine::Node& holder, engine::Vec2 from, Gain gain);
void sendFrom(engine::Node& holder, engine::Vec2 from, const FunBuildInfo& building, Occasion occasion);

}  // namespace GainComets
