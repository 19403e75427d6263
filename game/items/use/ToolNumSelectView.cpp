/*
 * Lets the player set a count on a slider, then uses that many of an item or announces them as a
 * gift. Setup starts the slider at the maximum, and a refresh works the maximum out again, because
 * the stock may have changed since. The button closes the view and leaves the rest to act().
 */
#include "game/items/use/ToolNumSelectView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ItemEffects.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/mail/News.h"
#include "game/net/Waiting.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

ToolNumSelectView* ToolNumSelectView::create(int itemId, Mode mode) {
    return mode == GoldPack ? createForPacks(itemId) : makeInitialised<ToolNumSelectView>(itemId, mode);
}

bool ToolNumSelectView::init(int itemId, Mode mode) {
    m_itemId = itemId;
    m_mode = mode;
    // maximum() reads the id and the mode, so both are set before this line. With nothing to
    // choose from, init fails before a layout is loaded.
    if (maximum() < 1 || !setLayout("ToolNumSelect")) return false;
    showSubject();
    m_slider = CountSlider::create(m_barNode);
    m_slider->setRange(1, maximum());
    m_slider->setCount(maximum());
    // The handler is attached after the first setCount(), so the starting value can't set off the
    // slide sound.
    m_slider->onChange([this](int64_t) {
        playSoundEffect("slide");
        askForUse();
    });
    closeOnTapOutside(m_touchNode, &ToolNumSelectView::goBack);
    fillBy(&ToolNumSelectView::showMaximum);
    return true;
}

void ToolNumSelectView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_barNode, m_infoLabel, m_numMaxText, m_useBtn));
    layout.member("icon_daoju", m_icon);
    layout.member("doaju_name", m_name);
    layout.member("daoju_speak", m_description);
    layout.handler("onUseClick", this, &ToolNumSelectView::onUseClick);
    layout.handler("Btnguanbi003", this, &ToolNumSelectView::goBack);
}

int ToolNumSelectView::maximum() const {
    constexpr int mostInAGift = 15;
    auto& item = toolOf(m_itemId);
    // Gifts are capped: of 40 items 15 can be given, of 7 all 7.
    return m_mode == Gift ? std::min(item.getCNT(), mostInAGift) : usableCount(item);
}

void ToolNumSelectView::showSubject() {
    m_useBtn->setTitle(textFor(m_mode == Use ? Text::useItem : Text::confirm));
    CCCommonUtils::createGoodsIcon(m_itemId, m_icon, {122, 122}, nullptr, m_name, m_description);
    m_infoLabel->setString(textFor(Text::askCountToGive));
}

/// Asks whether to use the items. The question names the count on the slider: so many are gone after a tap.
void ToolNumSelectView::askForUse() {
    if (m_mode != Use) return;
    m_infoLabel->setString(textFor(Text::askToUseItem, m_name->getString() + (count() > 1 ? " " + amountText(count()) : "")));
}

void ToolNumSelectView::showMaximum() {
    // The slider starts at 1, so a maximum of 0 would leave it no range.
    if (maximum() < 1) return closeSelf();
    m_numMaxText->setString("/" + CC_CMDITOA(maximum()));
    m_slider->setRange(1, maximum());
    askForUse();
}

void ToolNumSelectView::onUseClick() {
    playSoundEffect("currency");
    // act() still reads the slider after this, so the view must outlive closeSelf().
    closeSelf();
    if (act()) post(News::itemUseSent);
    playSoundEffect("determine");
}

bool ToolNumSelectView::act() {
    if (m_mode == Use) {
        Waiting waiting;
        return tools().useTool(m_itemId, count());
    }
    // Whoever receives the news finds the item's id first and the count second.
    auto* gift = Array::create();
    gift->add(m_itemId);
    gift->add(count());
    post(News::giftChosen, gift);
    return true;
}
