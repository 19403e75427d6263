#pragma once

#include "engine/draw/Sprite.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"

#include <array>
#include <fmt/format.h>
#include <map>

class EquipmentInfo;

namespace engine {
class ControlButton;
}

// How the screens of equipment show a piece or a material.

/// Shows the icon of a piece or a material on the frame of its colour, in place of all that the holder held. Returns the icon.
engine::Sprite* showInFrame(engine::Node* holder, int itemId, float size);
/// Shows a row of stars around the holder's origin.
void showStars(engine::Node* holder, int count);
/// Shows a quality by stars, one more than the colour's number; none for a colour that does not exist.
void showQuality(engine::Node* holder, int colour);
/// Shows what glitters on a crystal.
void showCrystalGlitter(engine::Node* holder, int colour);
/// The tones in which a quality shows: its name on parchment, its chance on dark ground, the sparks around a new piece.
struct QualityTones {
    engine::Color3 ink, chance, sparks;
};
/// Null for a colour that does not exist.
const QualityTones* tonesOfQuality(int colour);
/// Black for a colour that does not exist.
engine::Color3 inkOfQuality(int colour);

/// Greys the button that puts a piece on while the lord's level is too low. A tap still comes through, and tells him so.
void showWhetherWearable(engine::ControlButton* button, const EquipmentInfo& piece);

/// "Knight's Sword   Level 12"
std::string nameAndLevel(const EquipmentInfo& piece);
/// "3.50%"
std::string percentText(float value);
/// "3.70%~12.00%", or "+12.00%" where nothing else may come
std::string rangeText(float least, float most);

struct EquipmentProperty {
    std::string key;  // of its name
    float value = 0;
};
/// A piece's properties that have a name and a value, by their number from 1.
std::map<int, EquipmentProperty> propertiesOf(const EquipmentInfo& piece);

/// Binds members whose names differ in a number, as "m_num{}Label".
template <class Holder, size_t count>
void bindNumbered(engine::LayoutBinder& layout, std::string_view pattern, std::array<Holder, count>& members, int first = 1) {
    for (auto& member : members) layout.member(fmt::format(fmt::runtime(pattern), first++), member);
}

/// The lines of a layout that tell a piece's properties: a name and a value each.
class PropertyLines {
public:
    void bind(engine::LayoutBinder& layout, std::string_view names, std::string_view values, int count);
    /// Lines without a property are emptied.
    void show(const EquipmentInfo& piece);
    /// Shows properties that reach from the values of one piece to those of a better one.
    void showRanges(const EquipmentInfo& least, const EquipmentInfo& most);
    /// Marks a line, from 1, as what a crystal has grown by itself.
    void markAsGrown(int line);

private:
    void write(const EquipmentInfo& piece, const std::function<std::string(int line, float value)>& valueText);

    struct Line {
        CCSafeObject<engine::Label> name, value;
    };
    std::vector<Line> m_lines;
};
