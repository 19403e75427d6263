/*
 * Gives dialogs about a tile their transparent touch layer, their way of closing, and a grid of
 * buttons for which the panel grows. While m_tileBg is unbound, any touch the layer reports closes
 * the dialog.
 */
#include "game/world/tiles/BaseTileInfo.h"

#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

bool BaseTileInfo::init(bool loadLayout) {
    setModelLayerOpacity(0);
    setModelLayerTouchPriority(-1);
    setModelLayerTouchCallback([this](Touch* touch) {
        if (!m_tileBg || !isTouchInside(m_tileBg, touch)) closeThis();
    });
    return !loadLayout || setLayout("TileInfo");
}

void BaseTileInfo::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_subNode, m_tileBg, m_title, m_buttonNode));
    layout.handler("keyPressedBtnFavorite", this, &BaseTileInfo::keyPressedBtnFavorite);
}

void BaseTileInfo::closeThis() {
    // Only the view that the popup controller holds under this id closes as a popup; otherwise the
    // dialog is just a child of some node and is taken off it.
    if (popups().getPopupView(getViewID()) == this) closeSelf();
    else removeFromParent();
}

void BaseTileInfo::setButtonCount(int count, bool wideLast) {
    constexpr float columnWidth = 256, rowHeight = 84, firstRow = 405;
    if (!m_buttonNode) return;
    m_buttonNode->removeAllChildren();
    m_buttons.clear();
    // Taking off what an earlier call added keeps repeated calls from making the panel ever
    // longer.
    float plainHeight = getBgHeight() - m_addedHeight;
    bool isOdd = count % 2 == 1;
    for (int number = 1; number <= count; ++number) {
        bool isAlone = isOdd && number == count;
        // Slot / 2 is the row, and odd slots stand on the right. Of four buttons, 1 to 4 take
        // slots 0 to 3. Of three, 1 and 2 take slots 2 and 3 in the second row, and 3 stands alone
        // in the first.
        int slot = isAlone ? 0 : isOdd ? number + 1 : number - 1;
        auto* button = ControlButton::create("", CCLoadSprite::getSF("btn_green3.png"));
        button->setBackground(CCLoadSprite::getSF("Btn_grey.png"), ControlState::Disabled);
        button->setTitleFont("Arial_Bold_Border.fnt", 24);
        // Nothing in the game asks for a wide one.
        button->setContentSize({isAlone && wideLast ? 500.f : 244.f, 74});
        button->setPosition(isAlone ? 0 : (slot % 2 == 1 ? 1.f : -1.f) * columnWidth / 2,
                            firstRow - plainHeight - float(slot / 2) * rowHeight);
        m_buttonNode->addChild(button, 0, number);
        m_buttons.push_back({button});
    }
    // The first row adds no height: 1 or 2 buttons give 0, 3 or 4 give 84, and 5 give 168.
    m_addedHeight = float(std::max(count - 1, 0) / 2) * rowHeight;
    if (m_tileBg) m_tileBg->setContentSize({m_tileBg->getContentSize().width, plainHeight + m_addedHeight});
}

void BaseTileInfo::setButtonName(int number, std::string_view text) {
    if (auto* button = getButton(number)) button->setTitle(text);
}
