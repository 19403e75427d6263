#pragma once

#include "engine/base/Geometry.h"

/// Where things stand on the practice server's map, by the index of their tile. Most are near Rowena's city.
namespace Tiles {

constexpr engine::Vec2 home{560, 640};  // her city, as map coordinates
constexpr int ownCity = 769201, ground = 769203, pond = 753595;
constexpr int wood = 768003, gatheredField = 765610, welfareTown = 774014, relic = 760800;
constexpr int wolf = 771606, giant = 770410;
constexpr int strangersCamp = 775211;
constexpr int ownVillage = 772803, allysVillage = 776404, strangersVillage = 778815, wildVillage = 838936;

// The territory of her alliance, and of the Iron Wolves
constexpr int fortress = 764394, tower = 758395, mine = 764399, warehouse = 758389, banner = 764407;
constexpr int wolvesFortress = 795651, wolvesTower = 794455;

constexpr int throne = 721201, palace = 577081, trebuchet = 715191;

}  // namespace Tiles
