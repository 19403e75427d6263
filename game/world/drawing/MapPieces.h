#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/model/WorldGeometry.h"

/// The small things that all drawing on the map is made of.
namespace MapPieces {

constexpr engine::Vec2 middle{0.5f, 0.5f}, leftMiddle{0, 0.5f};
constexpr engine::Vec2 toMiddleOfFour = WorldGeometry::toMiddleOfFour;
constexpr engine::Color3 ownColour{247, 227, 54}, allyColour{0, 253, 255}, enemyColour{255, 0, 0}, neutralColour{242, 237, 222},
    plainColour{255, 255, 255};

engine::Sprite* picture(std::string_view frame, engine::Vec2 place, float scale = 1, engine::Vec2 anchor = middle);
engine::Label* text(std::string_view words, engine::Vec2 place, float size, engine::Color3 colour = plainColour,
                    engine::Vec2 anchor = middle);
/// A dark strip behind a label, wider than it by `margin`.
engine::Sprite* plateBehind(const engine::Label* label, float margin = 30);
/// A frame that stretches; it keeps its own size where none is given.
engine::Node* board(std::string_view frame, engine::Vec2 place, engine::Size size = {});
/// What an alliance's ground is called, on the foot of a tile.
engine::Label* territoryName(const WorldCityInfo& tile, std::string_view name, bool isOwn);
/// Builders or attackers, who never tire. Null when their files are missing.
engine::Node* crowd(std::string_view figure, engine::Vec2 place, float scale);
constexpr auto builders = "jianzao", attackers = "gongji";
/// Shows the frames PREFIX`first`.png and all that follow it, round and round.
void loopFrames(engine::Sprite* sprite, std::string_view prefix, int first, float secondsPerFrame);
/// Lets a node hop on the spot for ever.
void keepHopping(engine::Node* node, float height);

/// A level's entry in a list such as "10|20|30" of the data table. Levels beyond it take the nearest.
float valueAtLevel(const char* row, const char* attribute, int level);

}  // namespace MapPieces
