/*
 * Runs the overlay in which a footprint is dragged over the world map. The dragged spot, m_spot,
 * moves freely in the map's view; reDraw snaps it to a tile, has PlacementRules judge the tiles
 * below, and sets blocks, outline and buttons to match. It runs on each update as well as on each
 * drag, because the map can move under a resting finger. Subclasses call initAt or initOnTile
 * first, then add their pictures and outline, and act on confirmation.
 */
#include "game/world/placing/PlacementView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/WindowSize.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/viewport/VqViewport.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TilePanels.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr float tileWidth = WorldGeometry::tileWidth, tileHeight = WorldGeometry::tileHeight;
constexpr float lowestButtons = 105;  // above the edge of the window: their price stands below them

DynamicTiledMap& map() { return *WorldMapView::instance()->getMap(); }

/// Lets the map glide; for 0 seconds it jumps.
void moveMapBy(Vec2 way, float seconds) {
    // A zero way leaves the viewport alone, so a drag in the middle of the window doesn't disturb
    // it.
    if (way != Vec2{})
        WorldMapView::instance()->getViewport()->updatePosition(map().getPosition() + way, seconds > 0, seconds, true);
}

}  // namespace

void startPulsing(Node* picture) {
    using namespace actions;
    // Starts at the upper end of the fade, so that the first round runs from 200 to 50 and back
    // like those that follow.
    picture->setOpacity(200);
    picture->runAction(repeatForever(sequence({fadeTo(1, 50), fadeTo(1, 200)})));
}

bool PlacementView::initOnTile(int index, const Footprint& footprint) {
    return initAt(world().getViewPointOfTile(index), footprint);
}

bool PlacementView::initAt(Vec2 viewPoint, const Footprint& footprint) {
    auto* view = WorldMapView::instance();
    // Without a map nothing has been changed yet when this fails.
    if (!view || !setLayout("PlacementView")) return false;
    // Stored before addBlocks and getMovePoint, which both read the side from it.
    m_footprint = footprint;
    m_spot = viewPoint;
    if (footprint.refusal) m_refusalText->setString(textFor(footprint.refusal));
    setModelLayerOpacity(0);
    addBlocks();

    view->panels().closeMenu();
    // Stops what the viewport still has scheduled, so that it doesn't compete with the glide
    // started next.
    view->getViewport()->unscheduleAll();
    moveMapBy(getMovePoint(map().toWorld(m_spot)), 0.2f);
    reDraw();
    setTitleName(textFor(Text::choosePlace));
    scheduleUpdate();  // the map glides, and tiles come and change
    return true;
}

void PlacementView::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_ground, m_buttons, m_confirmBtn, m_helpBtn, m_refusal, m_refusalText, m_priceNode, m_priceIcon, m_priceLabel));
    layout.handler("onConfirmBtnClick", this, &PlacementView::onConfirmBtnClick);
    layout.handler("onCancelBtnClick", this, &PlacementView::onCancelBtnClick);
    layout.handler("onHelpBtnClick", this, &PlacementView::onHelpBtnClick);
}

void PlacementView::addBlocks() {
    // One block for a side of 1, four for a side of 2: the same number as judge returns verdicts,
    // which reDraw relies on when it walks both in step.
    for (int number = 1; number <= m_footprint.side * m_footprint.side; ++number) {
        auto* block = CCLoadSprite::createSprite("red_block.png");
        block->setScale(0.95f * 2);
        startPulsing(block);
        m_ground->addChild(block);
        m_blocks.emplace_back(block);
    }
}

int PlacementView::getTileIndex() const { return world().getIndexByPoint(m_tile); }

void PlacementView::addPicture(Node* picture, Vec2 offset) {
    picture->setPosition(offset);
    m_ground->addChild(picture);
}

// Only keeps the outline; onEnter puts it on the map. It must therefore be called before the view
// enters the scene, as the subclasses do in init.
void PlacementView::showOutline(Node* outline) { m_outline = outline; }

void PlacementView::onEnter() {
    if (!m_outline) return;
    WorldMapView::instance()->layers().m_popupLayer->addChild(m_outline);
    // The first redraw ran in initAt, before there was an outline, so this one gives it its
    // position.
    reDraw();
}

void PlacementView::onExit() {
    // The outline hangs in a layer of the map, not in this view, and would stay there after the
    // view has gone.
    if (m_outline) m_outline->removeFromParent();
}

void PlacementView::showPrice(std::string_view icon, int64_t amount) {
    m_priceNode->setVisible(true);
    showIcon(m_priceIcon, icon, 30);
    m_priceLabel->setString(CC_CMDITOA(amount));
}

// The main tile is the lowest of a two by two footprint, so the middle lies half a tile height
// above it; for a single tile the way is zero.
Vec2 PlacementView::toMiddle() const { return {0, float(m_footprint.side - 1) * tileHeight / 2}; }

void PlacementView::reDraw() {
    if (!WorldMapView::instance()) return;
    int kingdom = map().getServerIdByViewPoint(m_spot);
    m_tile = map().getTilePointByViewPoint(m_spot);
    auto placeOf = [&](Vec2 tile) { return world().getViewPoint(tile, kingdom); };
    Vec2 middle = placeOf(m_tile) + toMiddle();

    // A spot beyond the shown kingdom turns the blocks red whatever the rule says of its tiles.
    bool isInKingdom = kingdom == shownKingdom(), areAllGood = true;
    auto block = m_blocks.begin();
    for (auto [tile, isGood] : PlacementRules::judge(m_tile, m_footprint.side, m_footprint.rule)) {
        auto* frame = CCLoadSprite::getSF(isGood && isInKingdom ? "green_block.png" : "red_block.png");
        // Runs on each update, so the frame is set only when the colour changes.
        if ((*block)->getFrame() != frame) (*block)->setFrame(frame);
        (*block++)->setPosition(placeOf(tile) - middle);
        areAllGood = areAllGood && isGood && isInKingdom;
    }
    // m_ground lies outside the map and needs window coordinates and the map's scale; the outline
    // is the map's child and takes the map's own coordinates.
    m_ground->setPosition(map().toWorld(middle));
    m_ground->setScale(map().getScale());
    if (m_outline) m_outline->setPosition(middle);
    // The button's enabled state is also the record of whether the place is good: isPlaceGood
    // reads it back.
    if (areAllGood != isPlaceGood()) m_confirmBtn->setEnabled(areAllGood);
    m_helpBtn->setVisible(m_footprint.helpText && !areAllGood);
    m_refusal->setVisible(!areAllGood);
    placeButtons();
}

void PlacementView::placeButtons() {
    constexpr float halfWidth = 140;
    auto withinWindow = [this](float x, float half) { return std::clamp(x, half, getContentSize().width - half); };
    // The distance shrinks with the map: a side of 2 at scale 0.5 puts the buttons 105 below the
    // middle.
    Vec2 below = m_ground->getPosition() - Vec2{0, (m_footprint.side == 1 ? 140 : 210) * map().getScale()};
    m_buttons->setPosition(withinWindow(below.x, halfWidth), std::max(below.y, lowestButtons));
    // The refusal's x counts from m_buttons, which must have its position by now. It is clamped by
    // its own width, as it may be wider than the buttons.
    m_refusal->setPositionX(withinWindow(below.x, m_refusal->getContentSize().width / 2) - m_buttons->getPositionX());
}

Vec2 PlacementView::getMovePoint(Vec2 place) const {
    constexpr float buttonRoom = 210, leastPlay = tileHeight / 2;  // a footprint may be wider than the window
    auto [width, height] = windowSize();
    float scale = map().getScale(), side = float(m_footprint.side);
    // Keeps the lower bound of the clamp below the upper one even when the footprint is wider than
    // the window; std::clamp is undefined otherwise.
    float left = std::min(side * tileWidth * scale / 2, width / 2 - leastPlay);
    float bottom = buttonRoom * scale + lowestButtons;
    float top = std::max(height - (side * tileHeight + buttonRoom) * scale, bottom + leastPlay);
    // With left at 100, a place at x = 60 yields 40, and one at 300 yields 0 in a wide enough
    // window. Dropping fractions means that less than a pixel moves nothing.
    return {std::trunc(std::clamp(place.x, left, width - left) - place.x),
            std::trunc(std::clamp(place.y, bottom, top) - place.y)};
}

bool PlacementView::onTouchBegan(Touch* touch) {
    if (!WorldMapView::instance()) return false;
    auto [x, y] = m_ground->toNode(touch->getLocation());
    auto side = float(m_footprint.side);
    // Tests the rectangle around the footprint, not the diamonds of its tiles, so its corners
    // count as held too.
    m_isHeld = std::abs(x) <= side * tileWidth / 2 && std::abs(y) <= side * tileHeight / 2;
    // Kept in window coordinates, so that scrolling the map during the drag doesn't shift the
    // start.
    m_dragStart = map().toWorld(m_spot);
    return true;
}

void PlacementView::onTouchMoved(Touch* touch) {
    constexpr float longestScroll = 15;
    if (!WorldMapView::instance()) return;
    Vec2 way = touch->getLocation() - touch->getStartLocation();
    // Ways of up to one unit don't count as pulling, so a slightly unsteady tap gets no answer.
    if (m_footprint.isLocked) {
        if (way.length() > 1) onLockedDrag();
        return;
    }
    Vec2 wanted = m_dragStart + way, back = getMovePoint(wanted);
    // Near the edge the map follows by at most 15 per touch event: a way of 60 is scaled by a
    // quarter.
    moveMapBy(back.length() > longestScroll ? back * (longestScroll / back.length()) : back, 0);
    // Must come after the scroll, because toNode depends on where the map now lies. The spot
    // itself is held within the bounds at once, even if the map moved less.
    m_spot = map().toNode(wanted + back);
    reDraw();
}

void PlacementView::onTouchEnded(Touch* touch) {
    // The confirm button lies beside the footprint, so without its own test a tap on it would
    // close the view.
    if (touch->isTap() && !m_isHeld && m_footprint.closesOnTapOutside && !isTouchInside(m_confirmBtn, touch)) closeSelf();
}

void PlacementView::onCancelBtnClick() {
    playSoundEffect("currency");
    closeSelf();
}

void PlacementView::onHelpBtnClick() {
    playSoundEffect("currency");
    YesNoDialog::showYesDialog(textFor(m_footprint.helpText));
}
