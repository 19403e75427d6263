/*
 * Pairs each piece of advice with a picture, a caption and a function that takes the player to
 * where it is followed. The functions stand first and the table `allAdvice` after them;
 * `Advice::of` finds a row by its name, and the caller runs its `follow`. Where a building is
 * needed, `bestBuilding` supplies its key, or shows a hint and gives 0, upon which the function
 * stops and the popup in front stays open. Advice that leads to the map goes through `goToWorld`,
 * which shows the player's own map, hands on the target and then sets the HUD moving.
 */
#include "game/quests/advice/Advice.h"

#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/castle/CityCommands.h"
#include "game/castle/CityFocus.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/castle/popups/RoomMake.h"
#include "game/events/ActivityController.h"
#include "game/hud/HudGuide.h"
#include "game/hud/UIComponent.h"
#include "game/items/mall/StoreView.h"
#include "game/items/use/UseResToolView.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/TaskCollectionView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/research/ScienceListView.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/store/vip/VipDetailView.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/Hud.h"
#include "game/texts/items/Bag.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/campaign/CarbonPopView.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/navigation/SearchInfoView.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

/// The key of the best building of a type; 0, with a hint, while the player has none or only its site.
int bestBuilding(int type, const char* hintKey) {
    // The level is checked first because a mere site has level 0. Callers test the result in an
    // `if`, so 0 must stay free as the key that means none.
    if (city().getMaxLvByType(type) > 0) return city().getMaxLvBuildByType(type);
    CCCommonUtils::flyWarning(textFor(hintKey));
    return 0;
}

void upgradeMusterYard() {
    // `RoomBuild` is opened with a position, unlike the other building popups here, which take the
    // key itself.
    if (int key = bestBuilding(BuildingType::Stone, Text::adviceNoMusterYard))
        openFromPopup<RoomBuild>(FunBuildController::posOfKey(key));
}

void research() {
    int key = bestBuilding(BuildingType::Research, Text::adviceNoAcademy);
    if (key == 0) return;
    // `bestBuilding` looks at the level alone, so an academy that is being upgraded gets past it
    // and has to be turned away here. The hint then takes the place of the list.
    if (city().getFunbuildById(key).state == BuildingState::Upgrading)
        CCCommonUtils::flyWarning(textFor(Text::adviceAcademyIsUpgrading));
    else openFromPopup<ScienceListView>(key);
}

// Serves two rows of the table, the lord's level and his equipment, since both lead to the same
// popup.
void visitLord() {
    openFromPopup<GeneralsPopupView>();
    tellGuide("UI_head");
}

void makeItems() {
    if (int key = bestBuilding(BuildingType::Forge, Text::adviceNoForge)) openFromPopup<RoomMake>(key);
}

// Opens the same popup as `makeItems`; the key alone tells it which of the two buildings it is
// for.
void trade() {
    if (int key = bestBuilding(BuildingType::TradingPost, Text::adviceNoTradingPost)) openFromPopup<RoomMake>(key);
}

/// Calls the militia at once, when they can be called. Else the mine says when that will be.
void gatherMilitia() {
    int key = bestBuilding(BuildingType::Iron, Text::adviceNoIronMine);
    // Without a mine nothing more happens: no command is sent, even if the militia could be
    // called.
    if (key == 0) return;
    // Comes before the check, so the player is taken to the mine whether or not the militia can be
    // called.
    visitBuilding(key);
    if (state().isCanGetMilitiaMan()) sendAndWait(new HavestMilitiaManCommand);
}

/// `target` tells what a hand is to point at on the map, as tables name it.
void goToWorld(const char* target, HudGuide::Button button) {
    showOwnMap();
    TaskGuideController::share()->getTypeByEnum(target);
    hud().onMoveAndPlay(button);
}

/// Fishing waters are sought under the number of the relics.
void search(const char* target, SearchInfoView::Kind kind) {
    goToWorld(target, HudGuide::Search);
    // The kind is stored one higher than its enumerator, so whoever reads it has to take that 1
    // off to get back to the kind.
    world().openSearchType = kind + 1;
}

void collectFromVillage() { goToWorld("village_recouse", HudGuide::Village); }

void joinEvents() {
    // `events()` opens its own view, so there is no popup type to give to `openFromPopup`; the
    // opening is wrapped in a function for `coverPopups` instead.
    coverPopups([] { events().openActivityView(); });
}

void campaign() {
    // `tellIfNotOpenYet` gives true when it has told the player that the campaign is still shut,
    // hence the negation. Both the fighting and the sweeping of the campaign lead here.
    if (!CarbonPopView::tellIfNotOpenYet()) openFromPopup<CarbonPopView>();
}

void learnTalents() {
    auto* lord = GeneralManager::getLord();
    // The check on the talents runs first, so its hint appears even when there is no lord. The
    // lord is tested before his `uuid` is read, and the popup opens at the first ability tree.
    if (!GeneralSkillListPopUpView::tellIfNotOpenYet() && lord)
        openFromPopup<GeneralSkillListPopUpView>(lord->uuid, abilityTrees[0]);
}

void train() {
    if (int key = bestBuilding(BuildingType::Barracks, Text::adviceNoBarracks)) openFromPopup<ProductionSoldiersView>(key);
}

void raiseVip() { openFromPopup<VipDetailView>(); }

// Each enumerator of `Advice::Name` has one row. The lambdas capture nothing, which lets them
// become plain function pointers and the table a constant; one that captured something would not
// compile here. Pictures and captions may recur: the six rows for buying share `Text::buyGoods`
// and differ in what they open.
constexpr Advice allAdvice[] = {
    {Advice::UpgradeMusterYard, "icon_huicheng.png", Text::adviceUpgradeMusterYard, upgradeMusterYard},
    {Advice::Research, "battle_keji.png", Text::adviceResearch, research},
    {Advice::RaiseLordLevel, "fuben_lingzhu.png", Text::adviceRaiseLordLevel, visitLord},
    {Advice::WearEquipment, "fuben_kuijia.png", Text::adviceWearEquipment, visitLord},
    {Advice::Forge, "dailyquest_012.png", Text::adviceForge, makeItems},
    {Advice::HuntMonsters, "dailyquest_003.png", Text::adviceHuntMonsters, [] { search("9400", SearchInfoView::Monster); }},
    {Advice::BuyFood, "quest_juan_allance.png", Text::buyGoods, [] { openFromPopup<UseResToolView>(Resource::Food); }},
    {Advice::BuyMilitia, "dailyquest_001.png", Text::buyGoods, [] { openFromPopup<UseResToolView>(Resource::Militia); }},
    {Advice::BuyWood, "icon_goumai.png", Text::buyGoods, [] { openFromPopup<UseResToolView>(Resource::Wood); }},
    {Advice::BuyStone, "icon_goumai.png", Text::buyGoods, [] { openFromPopup<UseResToolView>(Resource::Stone); }},
    {Advice::BuyIron, "icon_goumai.png", Text::buyGoods, [] { openFromPopup<UseResToolView>(Resource::Iron); }},
    {Advice::BuyItems, "icon_goumai.png", Text::buyGoods, [] { openFromPopup<StoreView>(StoreType::Mall); }},
    {Advice::VisitStore, "icon_goumai.png", Text::adviceVisitStore,
     [] { openFromPopup<NewGoldChangeView>(NewGoldChangeView::Gold); }},
    {Advice::ExploreRelics, "dailyquest_009.png", Text::ruinsToExplore, [] { search("90013", SearchInfoView::Relic); }},
    {Advice::SeeQuests, "dailyquest_renwu.png", Text::questsTitle,
     [] { openFromPopup<TaskCollectionView>(TaskCollectionView::Quests); }},
    {Advice::SeeDailyTasks, "dailyquest_huoyuedu.png", Text::dailyTaskList,
     [] { openFromPopup<TaskCollectionView>(TaskCollectionView::Daily); }},
    {Advice::RaiseVip, "dailyquest_vip.png", Text::adviceRaiseVipLevel, raiseVip},
    {Advice::Craft, "dailyquest_010.png", Text::adviceTradingPost, trade},
    {Advice::HuntGoblins, "dailyquest_baoxiang.png", Text::goblinHoarder, [] { search("9701", SearchInfoView::Goblin); }},
    {Advice::CollectTaxes, "dailyquest_zhengshou.png", Text::castleTaxes, [] { CollectionInfoView::open(); }},
    {Advice::CollectFromVillages, "dailyquest_005.png", Text::adviceCollectFromVillage, collectFromVillage},
    {Advice::JoinEvents, "huodong_new_icon.png", Text::adviceEvents, joinEvents},
    {Advice::FightCampaign, "dailyquest_009.png", Text::adviceCampaign, campaign},
    {Advice::SweepCampaign, "dailyquest_copy_sweep.png", Text::campaignSweep, campaign},
    {Advice::Fish, "item932.png", Text::tileFish, [] { search("90013", SearchInfoView::FishingWater); }},
    {Advice::GatherMilitia, "yubeibing_big.png", Text::adviceMilitia, gatherMilitia},
    {Advice::LearnTalents, "quest_tianfu.png", Text::talentsTitle, learnTalents},
    {Advice::TrainSoldiers, "quest_Solider.png", Text::adviceTrainSoldiers, train},
    {Advice::ActivateVip, "dailyquest_vip.png", Text::adviceActivateVip, raiseVip},
};

}  // namespace

// The result of the search is dereferenced without a test for the end, so a new enumerator must
// get its row in `allAdvice` before it is used. The order of the rows doesn't matter. The
// reference stays valid for the whole run, so callers may keep its address.
const Advice& Advice::of(Name name) { return *std::ranges::find(allAdvice, name, &Advice::name); }
