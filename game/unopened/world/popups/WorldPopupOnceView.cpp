/*
 * Builds a help page as one list: for each section a picture, a bold heading and its paragraphs.
 * The sections are rows of a table, so a new one needs only a picture and an unbroken run of text
 * keys. init takes the width from the bound list node and lays out each line to it before the list
 * is shown.
 */
#include "game/unopened/world/popups/WorldPopupOnceView.h"

#include "game/base/LocalController.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

constexpr float gap = 20;

/// Its texts have the keys from one number to another, and the first is its heading.
struct HelpSection {
    const char* picture;
    int firstText, lastText;
};

// Both ends count: the first section has 108880 as heading and 108881 to 108883 as paragraphs.
constexpr HelpSection blocks[] = {{"guide_ziyuan.png", 108880, 108883},
                                  {"guide_guaiwu.png", 108884, 108886},
                                  {"guide_difang.png", 108887, 108890},
                                  {"guide_lianmeng.png", 108891, 108893}};

void addLine(ListRows& rows, Node* node, float width) {
    node->setAnchorPoint({0.5f, 0});
    node->setPosition(width / 2, gap);
    // The node stands on its bottom edge above the gap, so a picture 100 high takes a row of 120.
    rows.addNode(node, node->getContentSize().height + gap);
}

Label* paragraph(int key, bool isHeading, float width) {
    auto* label = Label::create(textFor(std::to_string(key)), isHeading ? "Helvetica-Bold" : "Helvetica", isHeading ? 26 : 22);
    // A height of 0 lets the text wrap at the width and grow downwards; addLine then measures the
    // result.
    label->setDimensions({width, 0});
    label->setAlignment(isHeading ? HorizontalAlignment::Center : HorizontalAlignment::Left);
    label->setColor(inkColor);
    return label;
}

}  // namespace

bool WorldPopupOnceView::init() {
    if (!setLayout("WorldPopupOnceView")) return false;
    float width = m_infoList->getContentSize().width;
    ListRows rows;
    for (auto [picture, firstText, lastText] : blocks) {
        addLine(rows, CCLoadSprite::createSprite(picture), width);
        for (int key = firstText; key <= lastText; ++key) addLine(rows, paragraph(key, key == firstText, width), width);
    }
    ListView::create(m_infoList)->show(std::move(rows));
    return true;
}

void WorldPopupOnceView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList));
    layout.handler("onCloseBtnClick", this, &WorldPopupOnceView::closeSelf);
}
