/*
 * Translates the area code of a step into the node on screen, and that node into a rectangle for
 * the overlay. `getNode` picks a finder from the table, which searches the front view, the HUD,
 * the city, the map, a replay or the dialogue, and drops the result if it is not visible. Some
 * finders also act: they move the city or hide a room's buttons, so a lookup can change what is
 * shown. `rectOf` expects a node that was found and corrects its bounds for a few kinds of area.
 */
#include "game/quests/tutorial/GuideTargets.h"

#include "game/alliance/home/AllianceInfoView.h"
#include "game/app/SceneController.h"
#include "game/base/WindowSize.h"
#include "game/battle/BattleScene.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/MainLayer.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/castle/popups/RoomMake.h"
#include "game/equipment/EquipNewUseView.h"
#include "game/equipment/forge/EquipmentCreateView.h"
#include "game/equipment/forge/EquipmentListView.h"
#include "game/equipment/forge/EquipSiteView.h"
#include "game/events/signin/NewPlayerQianDaoView.h"
#include "game/hud/UIComponent.h"
#include "game/items/mall/StoreView.h"
#include "game/items/use/UseCDToolView.h"
#include "game/legacy/city/OldCityGuide.h"
#include "game/legacy/ImperialScene.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/lord/skills/GeneralSkillUpdatePopUpView.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/mail/reports/MailMonsterListView.h"
#include "game/models/State.h"
#include "game/quests/daily/DailyActiveBoxInfoView.h"
#include "game/quests/daily/DailyActiveItemInfoView.h"
#include "game/quests/TaskCollectionView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuideView.h"
#include "game/research/ScienceListView.h"
#include "game/research/SciencePopupView.h"
#include "game/research/ScienceView.h"
#include "game/settings/accounts/SetAccountView.h"
#include "game/settings/SettingPopUpView.h"
#include "game/troops/BuildingHospitalPopUpView.h"
#include "game/troops/campaign/CarbonPopInfoView.h"
#include "game/troops/campaign/CarbonPopView.h"
#include "game/troops/march/BattleView.h"
#include "game/troops/soldiers/SoldierRestrain.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapItems.h"
#include "game/world/navigation/MinimapView.h"
#include "game/world/popups/monsters/MonsterDetailView.h"
#include "game/world/popups/monsters/WildMonsterPopUp.h"
#include "game/world/villages/VillageExplain.h"
#include "game/world/villages/VillageManagePopView.h"
#include "game/world/villages/VillageUp.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// Null while it is still opening.
template <class View>
View* viewInFront() {
    // The cast gives null both when no view is open and when another kind of view is in front.
    auto* view = dynamic_cast<View*>(popups().getCurrentPopupView());
    return view && view->isAniComplete() ? view : nullptr;
}

/// What of an area a view wants to be told.
enum Key { Whole, Name, Number, Nothing };

// The key is fixed at compile time because the views take different arguments: the branches not
// chosen are discarded, so a view needs only the one overload it is listed with. "AI_top" with
// `Name` passes "top", with `Whole` it would pass all of it.
template <class View, Key key>
Node* inView(const GuideArea& area) {
    auto* view = viewInFront<View>();
    if (!view) return nullptr;
    if constexpr (key == Whole) return view->getGuideNode(area.whole);
    else if constexpr (key == Name) return view->getGuideNode(area.piece(1));
    else if constexpr (key == Number) return view->getGuideNode(area.number());
    else return view->getGuideNode();
}

/// The buttons of a room hide what lies in their place.
Node* onHud(const GuideArea& area) {
    auto* front = popups().getCurrentPopupView();
    // A replay hides the HUD from the guide, and so does a front view whose in-flag is not set.
    bool isOutOfReach = shownScene<BattleScene>() || (front && !front->getInFlag());
    if (isOutOfReach) return nullptr;
    auto* node = hud().getNodeByIndex(area.whole);
    bool isUnderButtons = shownCity() && shownCity()->isShowingButtons() && !GuideTargets::isShown(node);
    // The node is returned still hidden in this round, and `getNode` rejects it. A caller that
    // polls finds it once the buttons have gone.
    if (isUnderButtons) shownCity()->hideButtons();
    return node;
}

// Listed under whole codes, so that "SC2_out" leads to the HUD's button, although other "SC2"
// codes are sought inside `ScienceView`.
Node* wayBack(const GuideArea& area) {
    auto* view = viewInFront<PopupBaseView>();
    return view && view->getInFlag() ? hud().getNodeByIndex(area.whole) : nullptr;
}

// Null under any open view, so the finders for rooms and their buttons find nothing until the city
// is uncovered.
MainLayer* freeCity() { return isAnyViewOpen() ? nullptr : shownCity(); }

Node* room(const GuideArea& area) { return area.isRoom() && freeCity() ? freeCity()->getBuildById(area.number()) : nullptr; }

Node* roomInMiddle(const GuideArea& area) {
    constexpr int highestPosition = 99;
    auto* node = room(area);
    if (!node) return nullptr;
    // Numbers up to 99 are positions in the city, and larger ones are turned into a building key
    // first. "MC_12" moves by position, "MC_401000" by the key made from 401000 and 0.
    if (area.number() <= highestPosition) freeCity()->onMoveToBuildAndPlayByPos(area.number(), false);
    else freeCity()->onMoveToBuildAndPlay(FunBuildController::getBuildKey(area.number(), 0), false);
    return node;
}

/// The old city turns to it; the castle does not.
Node* specialBuilding(const GuideArea& area) {
    auto* oldCity = ImperialScene::current();
    if (!oldCity) return room(area);
    // The old city has its own lookup, so the check for open views is made here rather than by
    // `freeCity`.
    auto* node = area.isRoom() && !isAnyViewOpen() ? oldCity->guide().getBuildById(area.number()) : nullptr;
    if (node) oldCity->onMoveToSpeBuildAndPlay(area.number(), true);
    return node;
}

Node* roomButton(const GuideArea& area) {
    // "BU_401000_workBtn" asks building 401000 for "workBtn". A code with fewer than three pieces
    // names no button.
    return area.pieces.size() >= 3 && freeCity() ? freeCity()->getBuildNameById(area.number(), area.piece(2)) : nullptr;
}

Node* onMap(const GuideArea& area) {
    auto* map = WorldMapView::instance();
    // Only the second piece is passed on, so "WL_wood" looks for "wood". An open view makes the
    // search fail until it closes.
    return map && !isAnyViewOpen() ? map->mapItems().getNodeByType(area.piece(1)) : nullptr;
}

Node* inReplay(const GuideArea& area) {
    auto* replay = shownScene<BattleScene>();
    return replay ? replay->getGuideNode(area.piece(1)) : nullptr;
}

Node* inDialogue(const GuideArea&) {
    // There may be no dialogue view at the moment, which counts as not found.
    auto* view = GuideController::share()->getGView();
    return view ? view->getGuideNode() : nullptr;
}

Node* amongRewards(const GuideArea& area) {
    // Both lookups test the same front view, so at most one can succeed, and their order does not
    // matter.
    auto* node = inView<NewPlayerQianDaoView, Whole>(area);
    return node ? node : inView<TaskCollectionView, Whole>(area);
}

using Finder = Node* (*)(const GuideArea&);

/// By the whole area, or else by its prefix.
const std::map<std::string_view, Finder> finders{
    {"UI", onHud},
    {"SC2_out", wayBack},
    {"SO_back", wayBack},
    {"MC", roomInMiddle},
    {"SMC", specialBuilding},
    {"BU", roomButton},
    {"WL", onMap},
    {"WR", onMap},
    {"Battle", inReplay},
    {"plot", inDialogue},
    {"AC", amongRewards},
    {"AI", inView<AllianceInfoView, Name>},
    {"BH", inView<BuildingHospitalPopUpView, Name>},
    {"carbon", inView<CarbonPopView, Name>},
    {"carbonshow", inView<CarbonPopInfoView, Name>},
    {"CZ", inView<BattleView, Whole>},
    {"DA", inView<TaskCollectionView, Name>},
    {"DB_button", inView<DailyActiveBoxInfoView, Whole>},
    {"DI_button", inView<DailyActiveItemInfoView, Whole>},
    {"ED", inView<BattleView, Name>},
    {"Equip_btn", inView<EquipNewUseView, Whole>},
    {"FR1", inView<EquipSiteView, Whole>},
    {"FR2", inView<EquipmentListView, Whole>},
    {"FR3", inView<EquipmentCreateView, Whole>},
    {"GD", inView<StoreView, Whole>},
    {"General", inView<GeneralsPopupView, Whole>},
    {"GS", inView<GeneralSkillListPopUpView, Name>},
    {"GSU", inView<GeneralSkillUpdatePopUpView, Name>},
    {"LI", inView<RoomBuild, Name>},
    {"Magic", inView<RoomMake, Whole>},
    {"Mail_battle", inView<MailMonsterListView, Whole>},
    {"Mail_list", inView<MailPopUpView, Nothing>},
    {"MinMap", inView<MinimapView, Name>},
    {"NEW_reward", inView<NewPlayerQianDaoView, Whole>},
    {"SC1", inView<ScienceListView, Name>},
    {"SC2", inView<ScienceView, Number>},
    {"SC3", inView<SciencePopupView, Number>},
    {"Set_bangding", inView<SettingPopUpView, Whole>},
    {"SetAccount_bangding", inView<SetAccountView, Whole>},
    {"SO", inView<ProductionSoldiersView, Whole>},
    {"SR", inView<SoldierRestrain, Name>},
    {"TX_15", inView<MonsterDetailView, Whole>},
    {"UCT", inView<UseCDToolView, Name>},
    {"VI", inView<VillageManagePopView, Name>},
    {"Vi_all", inView<VillageExplain, Whole>},
    {"vl_collectAll", inView<VillageExplain, Whole>},
    {"VU", inView<VillageUp, Name>},
    {"WildMonster", inView<WildMonsterPopUp, Name>},
};

/// A node without a size is as large as what it shows.
Rect boundsOf(const Node& node) {
    auto [width, height] = node.getContentSize();
    // Both corners are converted to world coordinates, so the scale and position of all parents
    // are included. Uniting two points gives a proper rectangle even if the node is mirrored.
    Rect bounds = Rect(node.toWorld({0, 0}), {}).unite(Rect(node.toWorld({width, height}), {}));
    if (bounds.size != Size{}) return bounds;
    // Starts from the node's own origin, which therefore stays inside the result. With the origin
    // at 100, 100 and a child from 120, 110 to 160, 150, the bounds run from 100, 100 to 160, 150.
    // Hidden children are left out.
    for (auto& child : node.getChildren())
        if (child->isVisible()) bounds = bounds.unite(boundsOf(*child));
    return bounds;
}

/// The holder of a list names one of its rows by its own tag.
const Node& taggedRowOf(const Node& holder) {
    // Takes the first list that has a row for the tag. Without one the holder itself is returned,
    // so the caller always gets a node to measure.
    for (auto& child : holder.getChildren())
        if (auto* list = dynamic_cast<ListView*>(child.get()); list && list->rowAt(holder.getTag()))
            return *list->rowAt(holder.getTag());
    return holder;
}

Rect around(Vec2 middle, Size size) { return {middle - Vec2{size.width / 2, size.height / 2}, size}; }

// The middle stays and each side moves by the given amount, inwards when it is negative. A
// rectangle of 100 by 60 widened by -20 and -10 becomes 60 by 40.
Rect widened(const Rect& rect, float across, float up) {
    return around({rect.midX(), rect.midY()}, {rect.size.width + 2 * across, rect.size.height + 2 * up});
}

Vec2 tileOf(const GuideArea& area) {
    auto& found = GuideController::share()->targetTiles;
    // A monster stands at the point kept in the state. For wood the last tile found is taken, and
    // with none found it falls back to the guide point, as the other tiles do.
    if (area.whole == "WL_monster") return world().getPointByIndex(state().flushPoint);
    return area.whole == "WL_wood" && !found.empty() ? world().getPointByIndex(found.back()) : world().guidePoint;
}

/// The middle of a tile, or all of the monster that stands there.
Rect frameOnMap(const GuideArea& area, const DynamicTiledMap& map) {
    // Offsets from the tile's point, in the map's own units. The first is centred, as -64 and -40
    // are half of 128 and 80; the monster's reaches from -42 to 96 and so stands mostly above the
    // point.
    const Rect middleOfTile{-64, -40, 128, 80}, wholeMonster{-108, -42, 216, 138};
    auto& [corner, size] = area.whole == "WL_monster" ? wholeMonster : middleOfTile;
    Vec2 tile = map.getViewPointByTilePoint(tileOf(area));
    // `toWorld` converts only the corner, so the size has to be scaled by hand: at a scale of 0.5,
    // 128 by 80 becomes 64 by 40.
    return {map.toWorld(tile + corner), {size.width * map.getScale(), size.height * map.getScale()}};
}

}  // namespace

Node* GuideTargets::getNode(const GuideArea& area) {
    // The whole code goes first so that single targets can differ from the rest of their prefix.
    auto finder = finders.find(area.whole);
    if (finder == finders.end()) finder = finders.find(area.prefix());
    // A code without a second piece is not looked up at all, which also covers the empty area of a
    // step that points at nothing.
    auto* node = finder == finders.end() || area.pieces.size() < 2 ? nullptr : finder->second(area);
    return isShown(node) ? node : nullptr;
}

// A node can be visible itself and still sit in a hidden parent, so the whole chain up to the root
// is checked. Null is allowed and counts as not shown.
bool GuideTargets::isShown(const Node* node) {
    if (!node || !node->isRunning()) return false;
    for (; node; node = node->getParent())
        if (!node->isVisible()) return false;
    return true;
}

Rect GuideTargets::rectOf(const GuideArea& area, Node& node) {
    // Tiles are measured from the map's coordinates, not from the node, whose own size is not
    // used.
    if (auto* view = WorldMapView::instance(); view && area.isTile()) return frameOnMap(area, *view->getMap());
    if (area.whole == "AI_top") return {0, windowSize().height - 320, 640, 230};  // the whole card
    // The mail list's node is only a holder, so the row that its tag names is measured instead.
    Rect bounds = boundsOf(area.whole == "Mail_list" ? taggedRowOf(node) : node);
    // Rooms get a smaller hole than their bounds, while "collect" buttons get one 20 larger on
    // each side. The room test comes first, but a room code has just two pieces and so can never
    // be a "collect" one.
    if (area.isRoom()) return widened(bounds, -20, -10);
    if (area.piece(2) == "collect") return widened(bounds, 20, 20);
    return bounds;
}
