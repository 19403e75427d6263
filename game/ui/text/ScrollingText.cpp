/*
 * Wraps a text to the width of a node and puts it into a ListView as its single row. Only a text
 * higher than the node gets a shortened list and an arrow.
 */
#include "game/ui/text/ScrollingText.h"

#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"

#include <cmath>

using namespace engine;

namespace {

constexpr float arrowHeight = 26;

/// Shortens the list by what is left of a line, and puts the arrow there.
void endBetweenLines(ListView& list, float lineHeight) {
    auto [width, height] = list.getViewSize();
    // With a height of 100 and lines of 30, the arrow leaves 74, so two lines or 60 stay in sight
    // and the list moves up by 40. One line stays even where none fits.
    float inSight = std::max(std::floor((height - arrowHeight) / lineHeight), 1.f) * lineHeight;
    list.setViewSize({width, inSight});
    list.setPositionY(height - inSight);

    auto* arrow = CCLoadSprite::createSprite("icon_arrow.png");
    arrow->setRotation(90);
    // After the quarter turn the picture's width stands upright, so that is what must match
    // arrowHeight.
    arrow->setScale(arrowHeight / arrow->getContentSize().width);
    arrow->setPosition(width / 2, height - inSight - arrowHeight / 2);
    list.getParent()->addChild(arrow);
    list.setScrollMarks(nullptr, arrow);
}

}  // namespace

void showScrollingText(Node* place, Label* text) {
    text->setDimensions({place->getContentSize().width, 0});
    text->setAnchorPoint({});
    // Read after the width is set, because the wrapping decides the height.
    float height = text->getContentSize().height;
    auto* list = ListView::create(place);
    if (height > place->getContentSize().height) endBetweenLines(*list, text->getLineHeight());
    ListRows rows;
    rows.addNode(text, height);
    list->show(std::move(rows));
}

void showScrollingText(Node* place, std::string_view text) {
    auto* label = Label::create(text, 22);
    label->setColor(inkColor);
    showScrollingText(place, label);
}
