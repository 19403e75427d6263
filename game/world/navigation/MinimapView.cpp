#include "game/world/navigation/MinimapView.h"

#include "engine/draw/FrameAnimation.h"
#include "engine/draw/SpriteFrame.h"
#include "game/base/CCMathUtils.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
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
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/commands/SearchCommands.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/navigation/ServerListPopUpView.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr Size kingdomSize{MinimapMarkers::kingdomWidth, MinimapMarkers::kingdomWidth / 2};
constexpr float closeUp = 6, zoomSeconds = 0.4f;

/// How far the middle of a kingdom lies from that of the viewed one.
Vec2 wayAcross(Vec2 cells) { return {(cells.x - cells.y) * 957, (cells.x + cells.y) * 477}; }

/// Points to a neighbouring kingdom, and names it.
class NeighbourArrow : public CCAniNode {
public:
    NeighbourArrow(Vec2 cells, std::function<void()> onClick) : cells(cells), m_onClick(std::move(onClick)) {
        setLayout("MinimapArrow");
        Vec2 way = wayAcross(cells);
        bool isUp = way.y > 0;
        setPosition(std::copysign(452.f, way.x), std::copysign(309.f, way.y));
        m_arrow->setFrame(CCLoadSprite::getSF(isUp ? "minimap_arrow1.png" : "minimap_arrow2.png"));
        m_arrow->setFlipX(way.x < 0);
        m_plate->setPosition(std::copysign(45.f, way.x), isUp ? 70 : -70);  // comes into view with the arrow, not before
    }

    /// Null for a kingdom that is not in the list.
    void showName(const ServerListInfo* kingdom) {
        m_plate->setVisible(kingdom != nullptr);
        if (!kingdom) return;
        showFitted(m_name, kingdom->name);
        m_flag->setFrame(flagOfKingdom(*kingdom));
        m_flag->setContentSize({42, 28});
    }

    const Vec2 cells;

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_arrow, m_plate, m_name, m_flag));
        layout.handler("onClick", this, &NeighbourArrow::onClick);
    }
    void onClick() { m_onClick(); }

    std::function<void()> m_onClick;
    CCSafeObject<Sprite> m_arrow, m_flag;
    CCSafeObject<Node> m_plate;
    CCSafeObject<Label> m_name;
};

}  // namespace

bool MinimapView::init(int kingdom) {
    m_kingdom = kingdom;
    resourcePacks().loadNameTypeResource("miniMapView", false);
    if (!initOverview("MinimapView")) return false;
    Size scene{kingdomSize.width, std::max(getContentSize().height + 40, 1160.f)};
    setSceneSize(scene);
    m_viewport->setZoomable(false);
    m_middle->setPosition(scene.width / 2, scene.height / 2);
    m_middle->addChild(m_markers);

    addKingdomPictures();
    addEdgeGlow();
    addArrows();
    addLegend();
    m_viewport->centOnPoint(m_middle->getPosition(), false);
    m_markers->showsOwnCity = !GuideController::share()->isInTutorial();
    if (m_markers->showsOwnCity) showSelfCity();

    observe("serverListBack", &MinimapView::refresh);
    observe("msg_mark_line_al", &MinimapView::refresh);
    observe("getMemberPointBack", [this](Dictionary& params) { onMemberPoints(&params); });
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

void MinimapView::fill() {
    refresh();
    KingdomList::getServerList();
    (new GetAllianceMemberPointCommand)->sendAndRelease();
}

Node* MinimapView::getGuideNode(std::string_view name) const {
    return name == "throne" ? m_markers->getChildByTag(world().getIndexByPoint(WorldGeometry::thronePoint)) : nullptr;
}

// What never changes

/// Two rings of neighbours: the second comes into view on the way to the first.
void MinimapView::addKingdomPictures() {
    for (float x = -2; x <= 2; ++x) {
        for (float y = -2; y <= 2; ++y) {
            if (std::abs(x) + std::abs(y) > 3) continue;
            auto* picture = CCLoadSprite::createSprite("minimap_1.png");
            picture->setContentSize(kingdomSize);
            picture->setPosition(wayAcross({x, y}));
            m_land->addChild(picture);
            m_pictures.emplace_back(Vec2{x, y}, picture);
        }
    }
}

void MinimapView::addEdgeGlow() {
    constexpr int frameCount = 7, piecesOfSide = 8;
    constexpr float across = kingdomSize.width / 2, up = kingdomSize.height / 2;
    constexpr Vec2 corners[] = {{-across, 0}, {0, -up}, {across, 0}, {0, up}, {-across, 0}};
    std::vector<Ref<SpriteFrame>> frames;
    for (int frame = 0; frame < frameCount; ++frame)
        frames.emplace_back(CCLoadSprite::getSF(CCCommonUtils::numbered("edge_light_%d.png", frame)));
    auto* flicker = FrameAnimation::create(frames, 1.f / frameCount);
    if (!frames.front()) return;

    for (int side = 0; side < 4; ++side) {
        Vec2 way = (corners[side + 1] - corners[side]) / piecesOfSide;
        for (int number = 0; number < piecesOfSide; ++number) {
            auto* piece = Sprite::create(frames.front().get());
            piece->setAnchorPoint({});
            piece->setScale(way.length() / piece->getContentSize().width, 0.4f);
            piece->setPosition(corners[side] + way * float(number));
            piece->setRotation(-CCMathUtils::getAngle({}, way));
            piece->runAction(repeatForever(animate(flicker)));
            m_land->addChild(piece);
        }
    }
}

void MinimapView::addArrows() {
    for (Vec2 cells : {Vec2{1, 0}, {0, -1}, {0, 1}, {-1, 0}})
        m_arrows->addChild(make<NeighbourArrow>(cells, [this, cells] { askToBrowse(cells); }));
}

void MinimapView::addLegend() {
    using Entries = std::vector<std::pair<const char*, const char*>>;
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
    if (player().isInAlliance())
        own.insert(own.begin(), {{Text::allianceTerritoryName, "position_territory.png"},
                                 {Text::alliesTitle, "position_alli.png"},
                                 {Text::minimapLeader, "position_lord.png"}});
    addColumn(8, own);
    addColumn(206, {{Text::minimapLowLevels, "allance_icon1.png"},
                    {Text::minimapLevel5, "allance_icon2.png"},
                    {Text::minimapLevel6, "allance_icon3.png"}});
}

/// Draws back from the place that the world map shows.
void MinimapView::showSelfCity() {
    auto* map = WorldMapView::instance();
    Vec2 place = MinimapMarkers::placeOf(map ? map->getViewCenterTilePoint() : world().ownCityPoint);
    m_pointer->setVisible(true);
    m_pointer->setPosition(place);
    m_viewport->centOnPoint(m_middle->getPosition() + place, false);
    holdStill(zoomSeconds);
    m_content->runAction(parallel({moveTo(zoomSeconds, m_content->getPosition()), scaleTo(zoomSeconds, 1)}));
    m_content->setScale(closeUp);
    m_content->setPosition(positionZoomedOn(place));
}

Vec2 MinimapView::positionZoomedOn(Vec2 place) const { return windowMiddle() - (m_middle->getPosition() + place) * closeUp; }

// The viewed kingdom

void MinimapView::refresh() {
    m_markers->show(m_kingdom, m_info);
    m_legend->setVisible(m_markers->showsMembers);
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

void MinimapView::showNeighbours() {
    constexpr Color3 lit{255, 255, 255}, dimmed{153, 153, 153};
    for (auto& [cells, picture] : m_pictures) picture->setColor(WorldGeometry::isInSelfServer(kingdomAt(cells)) ? lit : dimmed);
    for (auto& node : m_arrows->getChildren()) {
        auto& arrow = static_cast<NeighbourArrow&>(*node);
        int neighbour = kingdomAt(arrow.cells);
        arrow.setVisible(neighbour != 0);
        arrow.showName(world().findKingdom(neighbour));
    }
}

void MinimapView::showCountdown() {
    using enum WorldActivityState;
    auto state = world().getKingActivityStateByType(WorldActivityType::ThroneWar);
    m_warBanner->setVisible(WorldGeometry::isInSelfServer(m_kingdom) && state != None && state != Extended);
    if (!m_warBanner->isVisible()) return;
    auto& war = world().activities[WorldActivityType::ThroneWar];
    double left = secondsUntil(state == Fighting ? war.endTime : war.startTime);
    m_warState->setString(textFor(state == Closed ? Text::throneOpeningSoon
                                  : state == Open ? Text::mapWarBeginsIn
                                                  : Text::mapWarEndsIn));
    m_warTime->setString(CC_SECTOA(int64_t(std::max(left, 0.0))));
}

void MinimapView::onMemberPoints(const Dictionary* params) {
    m_info = MinimapInfo(params);
    refresh();
}

void MinimapView::onMembersClick() {
    playSoundEffect("currency");
    m_markers->showsMembers = !m_markers->showsMembers;
    refresh();
}

void MinimapView::onNamesClick() {
    playSoundEffect("currency");
    m_markers->showsNames = !m_markers->showsNames;
    refresh();
}

// Going elsewhere

int MinimapView::kingdomAt(Vec2 cells) const {
    int kingdom = WorldGeometry::getServerIdByServerPoint(WorldGeometry::getServerPosById(m_kingdom) + cells);
    return kingdom <= state().serverMax ? kingdom : 0;
}

void MinimapView::askToBrowse(Vec2 cells) {
    playSoundEffect("currency");
    auto* neighbour = world().findKingdom(kingdomAt(cells));
    YesNoDialog::show(textFor(Text::askToVisitKingdom, neighbour ? neighbour->name : ""),
                      Callback::create(this, [this, cells](Object*) { browse(cells); }));
}

void MinimapView::browse(Vec2 cells) {
    constexpr float seconds = 0.5f;
    holdStill(2 * seconds, [this, kingdom = kingdomAt(cells)] { arriveIn(kingdom); });
    m_content->stopAllActions();
    m_content->runAction(moveTo(seconds, windowMiddle() - m_middle->getPosition() - wayAcross(cells)));
}

/// The viewed kingdom always lies in the middle, so all shifts back.
void MinimapView::arriveIn(int kingdom) {
    if (kingdom != 0) m_kingdom = kingdom;
    m_viewport->centOnPoint(m_middle->getPosition(), false);
    m_pointer->setVisible(WorldGeometry::isInSelfServer(m_kingdom));
    m_pointer->setPosition(MinimapMarkers::placeOf(world().ownCityPoint));
    refresh();
}

void MinimapView::onSingleTouchEnd(Vec2 place) {
    Vec2 inKingdom = place - m_middle->getPosition();
    int marked = m_markers->markedTileAt(inKingdom);
    Vec2 tile = marked != 0 ? world().getPointByIndex(marked) : MinimapMarkers::tileAt(inKingdom);
    auto* map = WorldMapView::instance();
    if (!map || !world().isInMap(tile)) return;

    map->removeCover();
    map->gotoTilePoint(tile, m_kingdom);
    m_hasJumped = true;
    m_pointer->setVisible(true);
    m_pointer->setPosition(inKingdom);
    holdStill(zoomSeconds, [this] { moveBack(); });
    m_viewport->centOnPoint(place, true);
    if (tile == WorldGeometry::thronePoint) tellGuide("MinMap_throne");
}

void MinimapView::moveBack() {
    holdStill(zoomSeconds, [this] { goBack(); });
    m_content->runAction(
        parallel({moveTo(zoomSeconds, positionZoomedOn(m_pointer->getPosition())), scaleTo(zoomSeconds, closeUp)}));
}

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
    holdStill(0.1f, [] { openFullView(ServerListPopUpView::create()); });
}
