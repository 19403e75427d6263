/*
 * Runs the life of a tile's button ring, from loading its layout to removing it from the map.
 * `init` fits the board to the coordinates and empties the slots; a derived menu then declares its
 * buttons, and after the last one `onSetMarkBtn` may add the rally mark and starts the opening
 * animation. A button's number, counted from 1, picks its entry in both `m_buttons` and `m_slots`,
 * while `m_usedSlots` chooses the timeline. Once `m_phase` is Closing, nothing opens the menu
 * again.
 */
#include "game/world/tiles/NewBaseTileInfo.h"

#include "game/alliance/commands/WarCommands.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/map/TilePanels.h"
#include "game/world/model/TileKinds.h"
#include "game/world/News.h"
#include "game/world/PlaceTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

int kingdomOf(const WorldCityInfo& tile) { return tile.serverId > 0 ? tile.serverId : shownKingdom(); }
float widthOf(const Node* node) { return node->getContentSize().width * node->getScaleX(); }

bool doesQuestPointAt(TileButtonState state) {
    int target = TaskGuideController::share()->target;
    return (state == TileButtonState::Build && target == TaskGuideController::Village) ||
           (state == TileButtonState::Artifact && target == TaskGuideController::Artifact) ||
           (state == TileButtonState::Scout && target == TaskGuideController::Scouting);
}

}  // namespace

bool NewBaseTileInfo::init(bool noRallyMark) {
    m_hasRallyMark = !noRallyMark;
    CCLoadSprite::doResourceByWorldIndex(2, true);
    removeModelLayer();
    m_root = setLayout("WorldTilePopUp");
    // These parts are used later without a test, so a layout that lacks one makes `init` fail and
    // `makeMenu` return null. `m_nameNode` may be missing, which `addNameNode` tests itself.
    if (!m_root || !m_title || !m_tilePoint || !m_infoBG || !m_addNode || !m_faveIcon || !m_nameAndAlliance) return false;
    showCoordinates();
    showBookmark();
    m_nameAndAlliance->setVisible(false);
    resetBtnCont();
    observe(News::tileMenuUnwanted, [this] { closeThis(); });
    return true;
}

void NewBaseTileInfo::bindLayout(LayoutBinder& layout) {
    for (int number = 1; auto& slot : m_slots) slot.bindLayout(layout, number++);
    layout.members(BY_NAME(m_iconNode, nodenew, m_nameAndAlliance, txtnew, m_nameNode, m_bgCircleNode, m_title, m_tilePoint,
                           m_faveIcon, m_addNode, m_addBtn, m_infoBG));
    layout.handler("onAddClick", this, &NewBaseTileInfo::keyPressedBtnFavorite);
}

void NewBaseTileInfo::showCoordinates() {
    constexpr float margins = 124, toBookmark = 30;
    m_tilePoint->setString(withKingdom(placeText(world().getPointByIndex(tile().getMainIndex())), kingdomOf(tile())));

    auto [width, height] = m_infoBG->getContentSize();
    // The content size is measured before scaling, hence the division: a text 200 wide needs 324,
    // which is a content width of 648 on a board scaled by 0.5. A board that is already wider
    // keeps its width.
    m_infoBG->setContentSize({std::max(width, (widthOf(m_tilePoint) + margins) / m_infoBG->getScaleX()), height});
    m_addNode->setPositionX(
        std::max(m_addNode->getPositionX(), m_tilePoint->getPositionX() + widthOf(m_tilePoint) / 2 + toBookmark));
}

void NewBaseTileInfo::showBookmark() {
    m_faveIcon->setVisible(false);
    if (!world().isInFavorite(tile(), kingdomOf(tile()))) return;
    m_faveIcon->setFrame(CCLoadSprite::getSF("world_favo_2.png"));
    m_addNode->setVisible(false);
}

void NewBaseTileInfo::addNameNode() {
    auto& held = tile();
    if (held.playerName.empty() || !m_nameNode) return;
    auto* label = Label::create(nameWithAlliance(held.allianceShortName, held.playerName), 20);
    // During a cross-server fight, a holder from another home server than the player's is written
    // in red; a `srcServer` of 0 leaves the colour alone.
    if (state().isCrossFight && held.srcServer > 0 && held.srcServer != player().crossFightSrcServerId)
        label->setColor({255, 0, 0});
    m_nameNode->removeAllChildren();
    m_nameNode->addChild(CCLoadSprite::createSprite("name_bg.png"));
    m_nameNode->addChild(label);
}

void NewBaseTileInfo::showPlaceName(std::string_view name) {
    if (!tellsFigure()) return m_title->setString(name);
    // The line is added once, since each call of `addNameLine` makes the board 28 higher.
    if (!m_nameAndAlliance->isVisible()) addNameLine();
    m_nameAndAlliance->setString(name);

    constexpr float margins = 30, widestBoard = 360;
    // At least 1, because the width of an empty name could make the scale below divide by zero.
    float length = std::max(m_nameAndAlliance->getContentSize().width, 1.f);
    auto [width, height] = m_infoBG->getContentSize();
    // A name 400 long on a board 300 wide widens it to 360, not 430, and is then scaled by 330 /
    // 400 = 0.825 to fit between the margins.
    width = std::max(width, std::min(length + margins, widestBoard));
    m_infoBG->setContentSize({width, height});
    m_nameAndAlliance->setScale(std::min(1.f, (width - margins) / length));
}

/// Whether the title says how much there is, or how strong it stands.
bool NewBaseTileInfo::tellsFigure() {
    auto type = tile().cityType;
    return type == WorldCityType::ResourcePoint || isAllianceBuilding(type) || (type == WorldCityType::Village && tile().isOwn());
}

/// Adds the line for the name of the place above the title, and the board grows by its height.
void NewBaseTileInfo::addNameLine() {
    constexpr float lineHeight = 28;
    auto [width, height] = m_infoBG->getContentSize();
    m_infoBG->setContentSize({width, height + lineHeight});
    m_infoBG->setPositionY(m_infoBG->getPositionY() + lineHeight / 2);
    m_nameAndAlliance->setPosition(0, m_title->getPositionY() + lineHeight);
    m_nameAndAlliance->setVisible(true);
}

// Buttons

std::string NewBaseTileInfo::iconOf(TileButtonState state) {
    using enum TileButtonState;
    // Most icons have the number of their button's state.
    static const std::map<TileButtonState, int> otherNumbers = {
        {Instructions, 43}, {Appoint, 44},  {ItemStatus, 45}, {InviteTeleport, 22}, {Store, 33},  {TerritoryEffects, 35},
        {Mark, 34},         {Artifact, 21}, {Tax, 40},        {Banners, 41},        {Notice, 46}, {Fish, 47},
        {DigTreasure, 48}};
    if (state == AllianceOrder) return "al_order_icon.png";
    auto other = otherNumbers.find(state);
    // A state below Mark that is not in the map uses its own number, so Scout gives
    // tile_pop_icon3.png, while Store gets 33 from the map. Signature is 42 and not in the map, so
    // it falls back to the icon of Details, number 11.
    return fmt::format("tile_pop_icon{}.png", other != otherNumbers.end() ? other->second : int(state < Mark ? state : Details));
}

void NewBaseTileInfo::resetBtnCont() {
    m_usedSlots = 0;
    m_buttons.clear();
    for (auto& slot : m_slots) {
        // Each slot gets a new button, so no handler or state of an earlier set survives.
        // `getButtonCount` is therefore 7 even when fewer slots are used.
        m_buttons.push_back({ControlButton::create()});
        slot.renew(m_buttons.back().control);
    }
}

void NewBaseTileInfo::setButtonCount(int count) {
    resetBtnCont();
    onSetMarkBtn(m_usedSlots = count);
}

void NewBaseTileInfo::setButtonName(int number, std::string_view text) {
    if (auto* slot = slotOf(number)) slot->setName(text);
}

void NewBaseTileInfo::setButtonState(int number, TileButtonState state) {
    TilePanel::setButtonState(number, state);
    auto* slot = slotOf(number);
    auto* icon = slot ? slot->showIcon(iconOf(state)) : nullptr;
    if (!icon) return;
    if (state == TileButtonState::RallyPoint && nextRallyPoint() == 0) slot->strikeOut();
    if (doesQuestPointAt(state)) TaskGuideController::share()->addForTaskGuide(icon);
}

void NewBaseTileInfo::setButtonEnable(int number, bool enabled) {
    if (auto* slot = slotOf(number)) slot->setGrey(!enabled);
}

bool NewBaseTileInfo::offersRallyMark() const {
    // The button is for the alliance's leader. On a tile of his own he can take a mark away but
    // not set one.
    return m_hasRallyMark && player().isInAlliance() && ownAlliance().leaderUid == player().uid &&
           (!tile().isOwn() || nextRallyPoint() == 0) && WorldGeometry::isInSelfServer(tile().serverId) && !state().isCrossFight;
}

/// A city may have moved onto the mark with any of its tiles.
int NewBaseTileInfo::nextRallyPoint() const {
    int marked = ownAlliance().rallyPoint;
    auto* ground = marked > 0 ? world().findTile(marked) : nullptr;
    // Main indexes are compared, so that each tile of a large city counts as marked, not just the
    // one under the mark.
    if (ground && ground->getMainIndex() == tile().getMainIndex()) return 0;
    return AllianceMarkLineCommand::markFor(tile().cityIndex, tile().parentCityIndex);
}

void NewBaseTileInfo::onMarkLineClick() {
    playSoundEffect("currency");
    (new AllianceMarkLineCommand(nextRallyPoint()))->sendAndRelease();
    closeThis();
}

bool NewBaseTileInfo::onTouchBegan(Touch* touch) { return isTouchInside(m_addBtn, touch) && isNodeVisible(m_addBtn); }

// Opening and closing

void NewBaseTileInfo::onSetMarkBtn(int count) {
    constexpr int mostBeforeMark = 5;
    // With at most five buttons before it, the mark becomes the sixth at the latest. It is added
    // without `last`, which would call this method again.
    if (count >= 0 && count <= mostBeforeMark && offersRallyMark())
        setNewButtonNSC(textFor(nextRallyPoint() == 0 ? Text::removePlaceMark : Text::markPlace), TileButtonState::RallyPoint,
                        &NewBaseTileInfo::onMarkLineClick);
    if (isClosing()) return;
    bool isShown = m_phase != Phase::Prepared;
    // A menu that is Open stays so, which makes `animationInFunc` return early and keeps the
    // tutorial from being told twice.
    if (!isShown) m_phase = Phase::Opening;
    auto* animation = getAnimationManager();
    animation->setCompletion(this, &NewBaseTileInfo::animationInFunc);
    animation->play(timeline("FadeIn"));
    // The buttons of an open menu are replaced: the new ones stand in their places at once.
    constexpr float longerThanAnyOpening = 60;
    if (isShown) animation->update(longerThanAnyOpening);
}

std::string NewBaseTileInfo::timeline(std::string_view name) const {
    // Three used slots turn "FadeIn" into "FadeIn3"; none, or all seven, use the plain name.
    return m_usedSlots >= 1 && m_usedSlots < slotCount ? fmt::format("{}{}", name, m_usedSlots) : std::string(name);
}

void NewBaseTileInfo::animationInFunc() {
    if (m_phase != Phase::Opening) return;
    m_phase = Phase::Open;
    if (tile().cityType == WorldCityType::ResourcePoint) tellGuide("WL_wood");
    if (tile().cityType == WorldCityType::Village) tellGuide("WL_village");
    if (tile().cityPos == world().guidePoint) tellGuide("WL_space");
}

void NewBaseTileInfo::addToParent() {
    if (auto* view = WorldMapView::instance(); view && !isClosing()) view->panels().addPopupView3(this);
}

void NewBaseTileInfo::closeThis() {
    // A second call finds Closing already set and stops, so a menu posts the news at most once.
    if (std::exchange(m_phase, Phase::Closing) == Phase::Closing) return;
    post(News::tileMenuCloses);
    auto* animation = getAnimationManager();
    // A menu that is not on the running scene, or has no such timeline, cannot wait for an
    // animation to end and goes at once.
    if (!isRunning() || !animation->play(timeline("FadeOut"))) return closeImmediately();
    animation->setCompletion(this, &NewBaseTileInfo::closeImmediately);
}

void NewBaseTileInfo::closeImmediately() {
    // The panels and the parent may hold the last references, so this one keeps the object alive
    // until the method ends.
    CCSafeObject<NewBaseTileInfo> alive = this;
    m_phase = Phase::Closing;
    if (auto* view = WorldMapView::instance()) view->panels().onMenuClosed(this);
    removeFromParent();
}
