#pragma once

/// Adds the two particles of a medal, in its colours.
void addMedalParticle(engine::Node* holder, const std::string& medalId, float scale, engine::Vec2 place = {});
