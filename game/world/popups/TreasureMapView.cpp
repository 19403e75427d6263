/*
 * Leafs through the player's treasure maps of one colour, and lets him go to a treasure or destroy
 * its map. m_maps holds the maps and m_index the page; takeMaps renews the list and turnTo keeps
 * the index in range and draws. News of changed maps leads back to takeMaps, while a change of
 * items at most asks the server for them. A tick each second follows the march to the treasure on
 * show.
 */
#include "game/world/popups/TreasureMapView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ToolController.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/TileTips.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/TreasureCommands.h"
#include "game/world/model/MarchInfo.h"
#include "game/world/News.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

bool TreasureMapView::init(int colour, int itemId) {
    constexpr float starSpacing = 52;
    if (!setLayout("TreasureMapView")) return false;
    m_colour = colour;
    m_itemId = itemId;
    m_page->setDelegate(this);
    // With 5 stars and colour 3, the first 3 stay visible and the row moves by (5 - 3) * 52 / 2 =
    // 52, which centres them.
    for (int number = 1; auto& star : m_stars->getChildren()) star->setVisible(number++ <= colour);
    m_stars->setPositionX(float(int(m_stars->getChildrenCount()) - colour) * starSpacing / 2);
    closeOnTapOutside(m_nodeTouch);
    observe(News::treasureMapsChanged, &TreasureMapView::refreshData);
    observeEvent("msg.tool.change", &TreasureMapView::onItemsChanged);
    everySecond(&TreasureMapView::showMarch);

    fillBy(&TreasureMapView::unrollMaps);
    return true;
}

void TreasureMapView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_nodeTouch, m_stars, m_nodeItem, m_circle, m_sprPos, m_preBtn, m_nextBtn, m_btnPoint, m_marchIcon,
                           m_btnDestroy));
    layout.member("m_editBoxNode", m_page);
    layout.handler("onInfoBtnClick", this, &TreasureMapView::onInfoBtnClick);
    layout.handler("onCloseBtnClick", this, &TreasureMapView::onCloseBtnClick);
    layout.handler("onPreBtnClick", this, &TreasureMapView::onPreBtnClick);
    layout.handler("onNextBtnClick", this, &TreasureMapView::onNextBtnClick);
    layout.handler("onPointBtnClick", this, &TreasureMapView::onPointBtnClick);
    layout.handler("onDestroyBtnClick", this, &TreasureMapView::onDestroyBtnClick);
}

void TreasureMapView::editBoxBegan(EditBox* box) { box->setText(CC_ITOA(m_index + 1)); }

void TreasureMapView::editBoxReturned(EditBox* box) {
    auto typed = box->getText();
    // Pages are typed from 1 but stored from 0. With 4 maps, a typed 9 is clamped to 4 and becomes
    // index 3; a typed 0 becomes -1, which turnTo raises to 0.
    turnTo(typed.empty() ? m_index : int(std::clamp<int64_t>(integerOf(typed), 0, count())) - 1);
}

// With neither maps nor items the view closes. Items without a map have one unrolled, and more
// items than maps means that the list is behind and is asked for again.
void TreasureMapView::unrollMaps() {
    takeMaps();
    if (m_maps.empty() && held() == 0) closeSelf();  // the last one was used up while the line was down
    else if (m_maps.empty()) unroll();
    else if (held() > count()) world().sendGetTreasureCMD(m_itemId);
}

int TreasureMapView::held() const { return toolOf(m_itemId).getCNT(); }

void TreasureMapView::unroll() {
    auto* command = new WorldTreasureMapGetCommand(m_itemId);
    command->setFailCallback(Callback::create(this, &TreasureMapView::onNotUnrolled));
    sendAndWait(command, m_nodeTouch);
}

/// Closes the view after a refusal, for there is nothing to show. An answer that was lost is made up for by fresh data.
void TreasureMapView::onNotUnrolled(NetResult* result) {
    if (result->getErrorCode() != NetResult::ConnectionLost) refreshData();
}

/// Lists the maps anew. The player goes on looking at the same one.
void TreasureMapView::takeMaps() {
    m_knownHeld = held();
    // The uuid must be read before the list is replaced. If that map is gone, the old index is
    // used: after losing the last of 3, index 2 is lowered to 1 by turnTo.
    auto seen = m_maps.empty() ? "" : shown().uuid;
    m_maps = world().getTreasureList(m_colour);
    auto found = std::ranges::find(m_maps, seen, &TreasureInfo::uuid);
    turnTo(found == m_maps.end() ? m_index : int(found - m_maps.begin()));
}

void TreasureMapView::refreshData() {
    takeMaps();
    if (m_maps.empty() && isRunning()) closeSelf();
}

/// Asks for the maps when there are more: loot may have brought another.
void TreasureMapView::onItemsChanged() {
    // Compares the old count with the new one while storing the latter, so one gain is asked about
    // once. Going from 2 to 3 asks, from 3 to 2 doesn't.
    if (std::exchange(m_knownHeld, held()) < held()) world().sendGetTreasureCMD(m_itemId);
}

void TreasureMapView::turnTo(int index) {
    // The max has to be outermost: without maps count() - 1 is -1, and the index must still end at
    // 0.
    m_index = std::max(std::min(index, count() - 1), 0);
    for (auto* control : std::initializer_list<Widget*>{m_btnDestroy, m_btnPoint, m_page}) control->setEnabled(count() > 0);
    for (auto* arrow : std::initializer_list<Widget*>{m_preBtn, m_nextBtn}) arrow->setVisible(count() > 1);
    m_nodeItem->setVisible(count() > 0);
    if (count() > 0) addTreasureNode();
}

void TreasureMapView::addTreasureNode() {
    // Leaves the field alone while the player is typing in it.
    if (!m_page->isEditing()) m_page->setText(shareText(m_index + 1, count()));
    showDrawing(world().getPointByIndex(shown().targetId));
    showMarch();
}

/// Draws the square of a hundred tiles in which the treasure lies. Its landmarks keep away from the cross.
void TreasureMapView::showDrawing(Vec2 target) {
    constexpr float smallestCircle = 30, circleShare = 0.33f;
    // A target at 1234, 567 lies 0.34 across and 0.67 up the drawing.
    Vec2 share{float(int(target.x) % 100) / 100, float(int(target.y) % 100) / 100};
    auto [width, height] = m_nodeItem->getContentSize();
    Vec2 place{share.x * width, share.y * height};
    // A third of the way to the nearest edge, but at least 30: in the middle of a drawing of 600
    // by 400 it is 0.33 * 200 = 66.
    float radius = std::max(circleShare * std::min({place.x, width - place.x, place.y, height - place.y}), smallestCircle);
    m_sprPos->setPosition(place);
    m_circle->setPosition(place);
    m_circle->setContentSize({2.6f * radius, 2.6f * radius});

    float away = share.x + share.y;
    // The sum runs from 0 in one corner to almost 2 in the opposite one. At 0.2 the first two
    // landmarks show, at 1.01 just the third.
    const bool isShown[] = {away < 0.7f, away < 1, away >= 0.35f};
    for (int number = 1; bool visible : isShown) {
        m_nodeItem->find<Node>(fmt::format("m_mineSpr{}", number))->setVisible(visible);
        m_nodeItem->find<Node>(fmt::format("m_boxSpr{}", number++))->setVisible(visible);
    }
}

/// Shows whether soldiers are following the map, which can't be thrown away then.
void TreasureMapView::showMarch() {
    // The tick also runs while the first map is still awaited, and shown() needs one.
    if (m_maps.empty()) return;
    bool isFollowed = TileActions::ownMarchTo(shown().targetId,
                                              [](auto& march) { return march.stateType == MarchState::Outbound; });
    auto [x, y] = world().getPointByIndex(shown().targetId);
    CCCommonUtils::setButtonTitle(m_btnPoint, isFollowed ? " " : placeText({x, y}));
    m_btnPoint->setEnabled(!isFollowed);
    m_marchIcon->setVisible(isFollowed);
    m_btnDestroy->setVisible(!isFollowed);
}

void TreasureMapView::onInfoBtnClick() {
    playSoundEffect("currency");
    openPopup(TipsTextView::create(textFor(Text::treasureMap), textFor(Text::treasureMapExplained)));
}

void TreasureMapView::onPointBtnClick() {
    playSoundEffect("currency");
    openWorldTile(shown().targetId);
}

void TreasureMapView::onDestroyBtnClick() {
    playSoundEffect("currency");
    // The uuid is copied when the question is put, so turning the page or a new list can't change
    // which map is destroyed.
    YesNoDialog::show(textFor(Text::askToDestroyMap),
                      [uuid = shown().uuid] { sendAndWait(new WorldTreasureMapDestroyCommand(uuid)); });
}
