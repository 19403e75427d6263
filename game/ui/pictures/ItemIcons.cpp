/*
 * Builds the icons of items, with coloured frames and badges that tell an amount or a time.
 * createGoodsIcon looks the item up, scales its picture, adds the badge through addItemBadge and
 * fills the labels it was given. The badge is a child of the icon and measured in the icon's own
 * points, so the icon must have its final scale before the badge is added.
 */
#include "game/ui/pictures/ItemIcons.h"

#include "engine/widgets/Label.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/ToolController.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <algorithm>

using namespace engine;

namespace {

/// What an item holds or saves, as its badge tells; empty for one without a badge.
std::string badgeText(const ToolInfo& tool) {
    // Only these two types carry a badge, and only when they have a parameter.
    bool hasBadge = (tool.type == ToolType::SpeedUp || tool.type == ToolType::Resource) && !tool.getPara().empty();
    if (!hasBadge) return {};
    if (tool.type == ToolType::SpeedUp && tool.getSpeedUpSeconds() > 0)
        return CCCommonUtils::changeTimeAddUnit(tool.getSpeedUpSeconds());
    // Also reached by a speed-up without seconds, which then shows its parameter as a number.
    return shortAmount(numberOf(tool.getPara()));
}

// Callers may pass null for a label they don't have.
void setText(Label* label, const std::string& text) {
    if (label) label->setString(text);
}

}  // namespace

namespace CCCommonUtils {

// Qualities 1 to 5 recolour the same grey-named picture that quality 0 shows plain; a number
// outside 0 to 5 gets another picture instead of an error.
Sprite* getItemBGByColor(int quality) {
    auto frame = [](float hue, float saturation, float brightness, float contrast, float colour) {
        return addFilterSprite("tool_1.png", covertHSBToRGB(hue, saturation, 1), brightness, contrast, colour);
    };
    switch (quality) {
        case 0: return CCLoadSprite::createSprite("tool_1.png");
        case 1: return frame(137, 0.7f, 0.02f, 1.06f, 0.94f);
        case 2: return frame(201, 0.81f, 0.02f, 1.06f, 2.45f);
        case 3: return frame(293, 0.61f, 0.02f, 1.04f, 0.94f);
        case 4: return frame(27, 0.7f, 0.06f, 1.06f, 0.94f);
        case 5: return frame(48, 0.75f, 0.02f, 1.24f, 1.64f);
        default: return CCLoadSprite::createSprite("no_iconFlag.png");
    }
}

void addItemBadge(Node* icon, int itemId) {
    constexpr float leastFont = 15;  // on the screen, however small the icon is
    auto* tool = tools().findTool(itemId);
    auto text = tool ? badgeText(*tool) : "";
    // Unknown items and those without a badge leave the icon untouched.
    if (text.empty()) return;

    auto [width, height] = icon->getContentSize();
    // An icon 100 high at scale 0.25 would get a font of 20, only 5 on the screen; 15 / 0.25
    // raises it to 60. At scale 1 the 20 stands.
    float font = std::max(height * 0.2f, leastFont / icon->getScaleY());
    auto* badge = CCLoadSprite::createScale9Sprite("BG_quatnity.png");
    badge->setContentSize({width * 0.84f, font * 1.3f});
    // Anchored at its top edge, the badge grows downwards when the least font makes it higher.
    badge->setAnchorPoint({0.5f, 1});
    badge->setPosition(width / 2, height * 0.98f);
    icon->addChild(badge);

    auto* label = Label::create(text, "Helvetica-Bold", font);
    label->setPosition(badge->getContentSize().width / 2, badge->getContentSize().height / 2);
    badge->addChild(label);
}

// Adds to what the container holds, so a caller that fills it again has to empty it first. Of the
// size only the width counts.
void createGoodsIcon(int itemId, Node* container, Size size, Label* count, Label* name, Label* description, float opacity) {
    auto* tool = tools().findTool(itemId);
    if (!tool) {
        // Clears the texts of an item shown before; the container is left alone.
        for (auto* label : {name, description, count}) setText(label, "");
        return;
    }
    auto* icon = CCLoadSprite::createSprite(getIcon(tool->itemId), true, CCLoadSpriteType::Goods);
    // Clamped first, because a float beyond the range of uint8_t has no defined conversion.
    icon->setOpacity(uint8_t(std::clamp(opacity, 0.f, 255.f)));
    // Must come before addItemBadge, which reads the scale to keep its text legible.
    setSpriteMaxSize(icon, size.width - 5, true);
    icon->setTag(99);  // by which others may find it in the container
    icon->setAnchorPoint({0.5f, 0.5f});
    icon->setPosition(container->getContentSize().width / 2, container->getContentSize().height / 2);
    container->addChild(icon);
    addItemBadge(icon, itemId);

    setText(name, tool->getName());
    setText(description, tool->getDescription());
    setText(count, CC_CMDITOA(tool->getCNT()));
}

}  // namespace CCCommonUtils
