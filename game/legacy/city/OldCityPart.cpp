#include "game/legacy/city/OldCityPart.h"

#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/ImperialScene.h"

OldCityPart::OldCityPart(ImperialScene& scene) : m_scene(scene), m_map(scene.map()) {}
