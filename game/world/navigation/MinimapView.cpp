/*
 * Shows one kingdom's markers over a draggable land, with title, legend and throne war countdown,
 * and leads from there to the world map. init builds the fixed parts once; everything that depends
 * on the viewed kingdom is redrawn by refresh, which runs on news, on the two switches and on
 * arrival in a neighbour. A tap moves the world map at once, then slides and zooms the minimap
 * before goBack closes it. These stages are chained through holdStill, so touches are kept out
 * until the last one ends.
 */
#include "game/world/navigation/MinimapView.h"

#include "game/alliance/News.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/WindowSize.h"
#include "game/common/texts/NameTexts.h"
#include "game/login/DynamicResourceController.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/commands/SearchCommands.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/navigation/ServerListPopUpView.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr float closeUp = 6, zoomSeconds = 0.4f;

}  // namespace

bool MinimapView::init(int kingdom) {
    m_kingdom = kingdom;
    resourcePacks().loadNameTypeResource("miniMapView", false);
    if (!initOverview("MinimapView")) return false;
    // The kingdom is 1920 by 960, so the least height of 1160 leaves 100 above and below it.
    Size scene{MinimapMarkers::kingdomWidth, std::max(getContentSize().height + 40, 1160.f)};
    setSceneSize(scene);
    m_viewport->setZoomable(false);
    m_middle->setPosition(scene.width / 2, scene.height / 2);
    m_middle->addChild(m_markers);

    addKingdomPictures();
    addEdgeGlow();
    addArrows();
    m_viewport->centOnPoint(m_middle->getPosition(), false);
    // Set before the first refresh, as the markers read it only in show. In the tutorial neither
    // the own city nor the opening zoom is shown.
    m_markers->showsOwnCity = !GuideController::share()->isInTutorial();
    if (m_markers->showsOwnCity) showSelfCity();

    observe(News::kingdomsCame, &MinimapView::refresh);
    observe(News::allianceGroundChanged, &MinimapView::refresh);
    observe(News::leaderPlaceCame, [this](Dictionary& params) { onMemberPoints(&params); });
    everySecond(&MinimapView::showCountdown);
    fillBy(&MinimapView::fill);
    return true;
}

void MinimapView::bindLayout(LayoutBinder& layout) {
    KingdomOverview::bindLayout(layout);
    layout.members(BY_NAME(m_middle, m_land, m_arrows, m_pointer, m_kingdomName, m_kingName, m_warBanner, m_warState, m_warTime,
                           m_legend, m_membersOff, m_namesOff, m_spinner));
    layout.handler("onMembersClick", this, &MinimapView::onMembersClick);
    layout.handler("onNamesClick", this, &MinimapView::onNamesClick);
}

// Draws at once from what is known, with m_info still empty. The kingdom list and the member
// points are asked for afterwards, and their news calls refresh again.
void MinimapView::fill() {
    refresh();
    KingdomList::getServerList();
    (new GetAllianceMemberPointCommand)->sendAndRelease();
}

// The node is found by its tile, which is its tag. Each refresh replaces the markers, so callers
// should fetch it anew and not keep the pointer.
Node* MinimapView::getGuideNode(std::string_view name) const {
    return name == "throne" ? m_markers->getChildByTag(world().getIndexByPoint(WorldGeometry::thronePoint)) : nullptr;
}

/// Shows what the markers mean. Only who has an alliance has allies.
void MinimapView::showLegend() {
    m_legend->removeAllChildren();
    using Entries = std::vector<std::pair<const char*, const char*>>;
    // Fills a column from the bottom up, 38 apart: four entries stand at 24, 62, 100 and 138. The
    // first entry is thus the lowest.
    auto addColumn = [this](float x, const Entries& entries) {
        float y = 24;
        for (auto [text, picture] : entries) {
            auto* holder = Node::create();
            holder->setPosition(x + 20, y);
            showIcon(holder, picture, 32);
            auto* label = Label::create(textFor(text), 18);
            label->setAnchorPoint({0, 0.5f});
            label->setPosition(24, 0);
            label->setDimensions({140, 36});
            label->setAlignment(HorizontalAlignment::Left, VerticalAlignment::Center);
            label->setShrinks(true);
            label->setColor({221, 221, 221});
            holder->addChild(label);
            m_legend->addChild(holder);
            y += 38;
        }
    };
    Entries own{{Text::myCity, "position_city.png"}};
    // Put in front of the own city, so that it stays at the top of the column.
    if (player().isInAlliance())
        own.insert(own.begin(), {{Text::allianceTerritoryName, "position_territory.png"},
                                 {Text::alliesTitle, "position_alli.png"},
                                 {Text::minimapLeader, "position_lord.png"}});
    addColumn(8, own);
    addColumn(206, {{Text::minimapLowLevels, "allance_icon1.png"},
                    {Text::minimapLevel5, "allance_icon2.png"},
                    {Text::minimapLevel6, "allance_icon3.png"}});
    // The legend goes with the members' switch, although some markers it explains stay in view.
    m_legend->setVisible(m_markers->showsMembers);
}

/// Draws back from the place that the world map shows.
void MinimapView::showSelfCity() {
    auto* map = WorldMapView::instance();
    Vec2 place = MinimapMarkers::placeOf(map ? map->getViewCenterTilePoint() : world().ownCityPoint);
    m_pointer->setVisible(true);
    m_pointer->setPosition(place);
    // The order matters. The viewport first puts the content where the zoom is to end, the actions
    // take that position as their target, and only then is the content set to the close-up from
    // which they start.
    m_viewport->centOnPoint(m_middle->getPosition() + place, false);
    holdStill(zoomSeconds);
    m_content->runAction(parallel({moveTo(zoomSeconds, m_content->getPosition()), scaleTo(zoomSeconds, 1)}));
    m_content->setScale(closeUp);
    m_content->setPosition(positionZoomedOn(place));
}

// A point p of the content appears at position + p * scale. With the window's middle at (320, 480)
// and p at (1000, 600), the result is (-5680, -3120), and -5680 + 6000 is 320 again.
Vec2 MinimapView::positionZoomedOn(Vec2 place) const { return windowMiddle() - (m_middle->getPosition() + place) * closeUp; }

// The viewed kingdom

void MinimapView::refresh() {
    m_markers->show(m_kingdom, m_info);
    showLegend();
    m_membersOff->setVisible(!m_markers->showsMembers);
    m_namesOff->setVisible(!m_markers->showsNames);
    showTitle();
    showNeighbours();
    showCountdown();
}

void MinimapView::showTitle() {
    auto* kingdom = world().findKingdom(m_kingdom);
    bool hasKing = kingdom && !kingdom->kingName.empty();
    m_kingdomName->setString(kingdom ? textFor(Text::kingdomCaption) + " " + kingdom->name : textFor(Text::unknownKingdom));
    showFitted(m_kingName, hasKing ? textFor(Text::kingOfKingdom, nameWithAlliance(kingdom->abbr, kingdom->kingName)) : "");
}

void MinimapView::showCountdown() {
    using enum WorldActivityState;
    auto* war = findIn(world().activities, WorldActivityType::ThroneWar);
    auto state = war ? WorldActivities::getKingActivityState(*war) : None;
    // Counts to the end of a war that is being fought, otherwise to the start of the next. With no
    // war or no state it is 0, which lies in the past and so hides the banner.
    double end = state == None ? 0 : state == Fighting ? war->endTime : war->startTime;
    bool isAhead = end >= mapTime();  // after a war the server has yet to name the next
    m_warBanner->setVisible(WorldGeometry::isInSelfServer(m_kingdom) && isAhead);
    m_warState->setString(textFor(state == Closed     ? Text::throneOpeningSoon
                                  : state == Fighting ? Text::mapWarEndsIn
                                                      : Text::mapWarBeginsIn));
    m_warTime->setString(CC_SECTOA(int64_t(std::max(secondsUntil(end), 0.0))));
}

void MinimapView::onMemberPoints(const Dictionary* params) {
    // Replaces the old info as a whole. The switches live in m_markers and outlast it.
    m_info = MinimapInfo(params);
    refresh();
}

void MinimapView::onMembersClick() {
    playSoundEffect("currency");
    // The markers heed the switch only when drawn anew, hence the refresh.
    m_markers->showsMembers = !m_markers->showsMembers;
    refresh();
}

void MinimapView::onNamesClick() {
    playSoundEffect("currency");
    m_markers->showsNames = !m_markers->showsNames;
    refresh();
}

// Going elsewhere

void MinimapView::onSingleTouchEnd(Vec2 place) {
    // `place` counts from the content's origin, the markers from the kingdom's middle.
    Vec2 inKingdom = place - m_middle->getPosition();
    // A marker goes before the ground beneath it, since its picture covers more than its own tile
    // and may be shifted, as the palaces are.
    int marked = m_markers->markedTileAt(inKingdom);
    Vec2 tile = marked != 0 ? world().getPointByIndex(marked) : MinimapMarkers::tileAt(inKingdom);
    auto* map = WorldMapView::instance();
    if (!map || !world().isInMap(tile)) return;

    map->removeCover();
    map->gotoTilePoint(tile, m_kingdom);
    // Tells goBack to leave the world map where it is now, as leaveTo would send it to the
    // kingdom's middle or the own city instead.
    m_hasJumped = true;
    m_pointer->setVisible(true);
    m_pointer->setPosition(inKingdom);
    // Comes before the slide, because holdStill drops whatever the viewport has scheduled.
    holdStill(zoomSeconds, [this] { moveBack(); });
    m_viewport->centOnPoint(place, true);
    if (tile == WorldGeometry::thronePoint) tellGuide("MinMap_throne");
}

// The second stage after a tap: zooms in on the pointer for as long as the first stage slid, then
// closes.
void MinimapView::moveBack() {
    holdStill(zoomSeconds, [this] { goBack(); });
    m_content->runAction(
        parallel({moveTo(zoomSeconds, positionZoomedOn(m_pointer->getPosition())), scaleTo(zoomSeconds, closeUp)}));
}

// Leaving without a tap while another kingdom is viewed takes the world map to that kingdom.
// Otherwise the map stays as it is: in the player's own kingdom only this view closes, elsewhere
// all popups do.
void MinimapView::goBack() {
    playSoundEffect("currency");
    if (!m_hasJumped && m_kingdom != shownKingdom()) return leaveTo(m_kingdom);
    if (auto* map = WorldMapView::instance()) map->overlay().updateDirection();
    if (WorldGeometry::isInSelfServer(m_kingdom)) leaveView(this);
    else popups().removeAllPopupView();
}

void MinimapView::openServerList() {
    m_spinner->setVisible(true);
    m_spinner->runAction(sequence({rotateBy(0.1f, 144), hide()}));
    // Waits just as long as the spinner turns. The callback captures nothing, so it does not
    // depend on this view.
    holdStill(0.1f, [] { openFullView(ServerListPopUpView::create()); });
}
