/*
 * Builds popups that explain something. The four kinds with a frame differ in the `Content` that
 * their `create` fills in, and share one `init`, which loads the layout, sets the texts and then
 * sizes the frame to them. The bubble has a layout and an `init` of its own, and closes on any
 * tap.
 */
#include "game/ui/dialogs/TipsViews.h"

#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/ScrollingText.h"

using namespace engine;

TipsView* TipsView::create(std::string_view text, HorizontalAlignment alignment) {
    return makeInitialised<TipsView>(Content{.title = {}, .text = text, .alignment = alignment});
}

TipsNewView* TipsNewView::create(std::string_view title, std::string_view text, HorizontalAlignment alignment, int titleSize,
                                 int textSize) {
    return makeInitialised<TipsNewView>(Content{title, text, alignment, titleSize, textSize});
}

TipsVipView* TipsVipView::create(std::string_view title, std::string_view text) {
    return makeInitialised<TipsVipView>(Content{.title = title, .text = text, .hasButton = true});
}

TipsTextView* TipsTextView::create(std::string_view title, std::string_view text, int titleSize, int textSize) {
    return makeInitialised<TipsTextView>(Content{title, text, HorizontalAlignment::Left, titleSize, textSize, true});
}

bool TipsView::init(const Content& content) {
    if (!setLayout("TipsNewView")) return false;
    // Texts and letter sizes have to be set first, because `arrange` measures the finished label.
    showText(content);
    arrange(content);
    closeOnTapOutside(m_buildBG);
    return true;
}

void TipsView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_buildBG, m_titleNode, m_titleLabel, m_textNode, m_msgLabel, m_btnOk, m_closeNode));
    // The method is virtual, so the button reaches the override of a derived view through this one
    // entry.
    layout.handler("onClickCloseBtn", this, &TipsView::onClickCloseBtn);
}

void TipsView::showText(const Content& content) {
    m_titleLabel->setString(content.title);
    m_msgLabel->setString(content.text);
    m_msgLabel->setAlignment(content.alignment);
    // A size of 0 leaves the letters as the layout has them.
    if (content.titleSize > 0) m_titleLabel->setFontSize(float(content.titleSize));
    if (content.textSize > 0) m_msgLabel->setFontSize(float(content.textSize));
}

/// Places title, text and button below each other, about the middle of the screen.
void TipsView::arrange(const Content& content) {
    constexpr float margin = 45, titleRoom = 25, buttonRoom = 95;
    float above = margin + (content.title.empty() ? 0 : titleRoom), below = margin + (content.hasButton ? buttonRoom : 0);
    Size text = m_msgLabel->getContentSize();
    // The text takes at most 60% of the view's height: in a view 1000 high, a text of 800 gets a
    // window of 600 and scrolls in it.
    float visible = std::min(text.height, getContentSize().height * 0.6f);
    float height = above + visible + below;

    m_buildBG->setContentSize({m_buildBG->getContentSize().width, height});
    m_titleNode->setVisible(!content.title.empty());
    m_titleNode->setPositionY(height / 2 - 8);
    m_textNode->setContentSize({text.width, visible});
    // In the example this is 140 - 205 = -65, which leaves the room for the button free below the
    // text.
    m_textNode->setPositionY(below - height / 2);
    showScrollingText(m_textNode, m_msgLabel);
    // Either the close sign on the top edge or the button is shown, never both.
    m_closeNode->setVisible(!content.hasButton);
    m_closeNode->setPositionY(height / 2);
    m_btnOk->setVisible(content.hasButton);
    // The middle of the room below the text: 70 - 205 = -135 in the example.
    m_btnOk->setPositionY((buttonRoom + margin) / 2 - height / 2);
}

// Closes as the base does, but with a sound.
void TipsTextView::onClickCloseBtn() {
    playSoundEffect("cancel");
    closeSelf();
}

TipsGuideView* TipsGuideView::create(std::string_view text, float y, HorizontalAlignment alignment) {
    return makeInitialised<TipsGuideView>(text, y, alignment);
}

bool TipsGuideView::init(std::string_view text, float y, HorizontalAlignment alignment) {
    constexpr float margin = 28;
    if (!setLayout("TipsGuideViewCCB")) return false;
    // Only the shade behind the bubble is made invisible; the layer still takes the taps that
    // close it.
    setModelLayerOpacity(0);
    setModelLayerTouchCallback([this](Touch*) { closeSelf(); });
    m_totalNode->setPositionY(y == 0 ? getContentSize().height / 2 : y);
    m_msgLabel->setString(text);
    m_msgLabel->setAlignment(alignment);
    // Measured after the text is set: a text 100 high gives a bubble of 156.
    m_buildBG->setContentSize({m_buildBG->getContentSize().width, m_msgLabel->getContentSize().height + 2 * margin});
    return true;
}

void TipsGuideView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_totalNode, m_buildBG, m_msgLabel)); }
