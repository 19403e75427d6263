/*
 * Turns a piece, an item or a colour number into what the screens show: framed icons, stars,
 * glitter, tones, button pictures and texts. The free functions keep no state; they fill the node
 * they are given or return a text. PropertyLines does keep state: bind collects its labels from a
 * layout and has to run before the other methods, which write into those labels. Property numbers
 * count from 1 and match the numbers in the layout's names.
 */
#include "game/equipment/EquipmentLook.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/Items.h"
#include "game/common/texts/Names.h"
#include "game/equipment/forge/ForgingOdds.h"
#include "game/models/lord/EquipInfo.h"
#include "game/models/State.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

Sprite* showInFrame(Node* holder, int itemId, float size) {
    constexpr float shareOfFrame = 0.85f;
    auto* frame = showIcon(holder, CCCommonUtils::getToolBgByColor(rowFor(itemId)->integer("color")), size);
    auto* icon = CCLoadSprite::createSprite(CCCommonUtils::getIcon(itemId));
    // At size 120 the icon gets at most 102, so the coloured frame stays visible around it.
    CCCommonUtils::setSpriteMaxSize(icon, size * shareOfFrame, true);
    // The icon hangs in the holder and not in the frame, so it has to take over the frame's
    // position.
    icon->setPosition(frame->getPosition());
    holder->addChild(icon);
    return icon;
}

void showStars(Node* holder, int count) {
    constexpr float size = 36;
    // Clears the whole holder, so it must hold nothing but stars.
    holder->removeAllChildren();
    for (int i = 0; i < count; ++i) {
        auto* star = CCLoadSprite::createSprite("icon_xingxing01.png");
        CCCommonUtils::setSpriteMaxSize(star, size);
        // Centres the row on the origin: three stars stand at -36, 0 and 36, two at -18 and 18.
        star->setPosition(size * (float(i) - float(count - 1) / 2), 0);
        holder->addChild(star);
    }
}

void showQuality(Node* holder, int colour) { showStars(holder, colour < ForgingOdds::colours ? colour + 1 : 0); }

void showCrystalGlitter(Node* holder, int colour) {
    constexpr std::array effectOfColour{1, 3, 1, 4, 5, 2};
    constexpr int parts = 5;
    constexpr float scale = 2.3f;
    // Colour 1 gives "Cristal_3". A colour outside the table, negative ones included, gets effect
    // 1.
    int effect = size_t(colour) < effectOfColour.size() ? effectOfColour[colour] : 1;
    holder->removeAllChildren();
    addParticles(holder, fmt::format("Cristal_{}", effect), parts, {}, scale);
}

const QualityTones* tonesOfQuality(int colour) {
    static constexpr QualityTones tones[] = {
        {{173, 175, 172}, {255, 255, 255}, {255, 255, 255}},  // white
        {{96, 190, 104}, {0, 255, 0}, {0, 255, 0}},           // green
        {{71, 132, 225}, {25, 175, 197}, {0, 255, 255}},      // blue
        {{112, 72, 194}, {255, 0, 255}, {255, 0, 255}},       // purple
        {{193, 129, 72}, {255, 127, 0}, {255, 128, 0}},       // orange
        {{247, 227, 54}, {255, 255, 0}, {255, 255, 0}},       // golden
    };
    // Points into a static table, so the result stays valid and is not the caller's to free.
    return size_t(colour) < std::size(tones) ? &tones[colour] : nullptr;
}

Color3 inkOfQuality(int colour) {
    auto* tones = tonesOfQuality(colour);
    return tones ? tones->ink : Color3{0, 0, 0};
}

void showWhetherWearable(ControlButton* button, const EquipmentInfo& piece) {
    // The same limit as in startPutOnEquipment, which refuses the tap; the two have to change
    // together.
    CCCommonUtils::setButtonSprite(button, piece.level <= player().level ? "btn_green3.png" : "Btn_grey.png");
}

std::string nameAndLevel(const EquipmentInfo& piece) { return textFor(piece.name) + "   " + levelText(piece.level); }

std::string percentText(float value) { return fmt::format("{:.2f}%", value); }

std::string rangeText(float least, float most) {
    auto from = percentText(least), to = percentText(most);
    // Compares the rounded texts, not the numbers: 3.701 and 3.704 both read "3.70%" and become
    // "+3.70%" instead of a range with equal ends.
    return from == to ? "+" + to : from + "~" + to;
}

// Keeps the original numbers, gaps included: with names under 1, 2 and 3 but values under 1 and 3,
// the result holds 1 and 3.
std::map<int, EquipmentProperty> propertiesOf(const EquipmentInfo& piece) {
    std::map<int, EquipmentProperty> properties;
    for (auto& [number, key] : piece.showByLevel)
        if (!key.empty() && piece.numByLevel.contains(number)) properties[number] = {key, piece.numByLevel.at(number)};
    return properties;
}

// The patterns take the line's number: "m_info{}Label" with a count of 5 binds m_info1Label to
// m_info5Label. Lines are appended, so a second call would add to the first.
void PropertyLines::bind(LayoutBinder& layout, std::string_view names, std::string_view values, int count) {
    for (int number = 1; number <= count; ++number) {
        auto& line = m_lines.emplace_back();
        layout.member(fmt::format(fmt::runtime(names), number), line.name);
        layout.member(fmt::format(fmt::runtime(values), number), line.value);
    }
}

void PropertyLines::show(const EquipmentInfo& piece) {
    write(piece, [](int, float value) { return "+" + percentText(value); });
}

// The lines follow the lesser piece: a property that only the better one has stays blank.
void PropertyLines::showRanges(const EquipmentInfo& least, const EquipmentInfo& most) {
    auto best = propertiesOf(most);
    write(least, [&](int line, float value) { return rangeText(value, best[line].value); });
}

void PropertyLines::markAsGrown(int line) {
    for (auto& label : {m_lines[line - 1].name, m_lines[line - 1].value}) label->setColor({0, 255, 255});
}

void PropertyLines::write(const EquipmentInfo& piece, const std::function<std::string(int, float)>& valueText) {
    for (int number = 1; auto& line : m_lines) {
        auto key = piece.showByLevel.contains(number) ? piece.showByLevel.at(number) : "";
        // A property with a name but no value still shows its name here, whereas propertiesOf
        // leaves it out.
        bool hasValue = !key.empty() && piece.numByLevel.contains(number);
        line.name->setString(key.empty() ? "" : textFor(key));
        line.value->setString(hasValue ? valueText(number, piece.numByLevel.at(number)) : "");
        ++number;
    }
}
