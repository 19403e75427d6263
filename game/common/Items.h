#pragma once

#include "engine/base/Geometry.h"

#include <string>

namespace engine {
class Array;
}
class EquipInfo;

/// How items and the seven qualities, from 0 white to 6 red, look.
namespace CCCommonUtils {

engine::Color3 getItemColor(int quality);
std::string getColorName(int quality);
/// The frame around an item's icon.
std::string getToolBgByColor(int quality);
int getGoldBuyItem(const std::string& itemId);
bool isEquip(int itemId);
/// The rows of all items that start a state of a kind and are open at the castle's level, the most important first.
engine::Array* getTypeArray(int kind);

// Nothing in the game calls these.
/// The colour in which an item is written of.
engine::Color3 getToolColorByItemId(int itemId);
/// A property of a piece of equipment, marked when it can't grow any more.
std::string getItemPropStr(const EquipInfo& equipment, const std::string& property, const std::string& value);

}  // namespace CCCommonUtils
