/*
 * Holds a fixed table of advice, where an entry joins a picture and a caption with the function
 * that leads the player to the right place. The functions come first, and the table at the end
 * refers to them by pointer. Those that need a building ask bestBuilding for its key and stop when
 * it returns 0; those about the world map go through goToWorld. Other code reaches an entry by its
 * number alone, through Advice::byNumber.
 */
#include "game/research/Advice.h"

#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/city/CityFocus.h"
#include "game/city/popups/RoomBuild.h"
#include "game/city/popups/RoomMake.h"
#include "game/events/ActivityController.h"
#include "game/hud/HudGuide.h"
#include "game/hud/UIComponent.h"
#include "game/items/use/UseResToolView.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/quests/TaskCollectionView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/research/ScienceListView.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/store/vip/VipDetailView.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/city/City.h"
#include "game/texts/city/ResearchScreens.h"
#include "game/texts/city/Rooms.h"
#include "game/texts/Hud.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/campaign/CarbonPopView.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/LevelCheck.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/navigation/SearchInfoView.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

template <class View, class... Arguments>
void openInstead(const Arguments&... arguments) {
    // The popup in front goes first, and only then is the next view created. Callers do their
    // checks before they get here, because the popup can't be kept open afterwards.
    popups().removeLastPopupView();
    openFullView(View::create(arguments...));
}

/// The key of the best building of a type; 0, with a hint, while the player has none or only its site.
int bestBuilding(int type, const char* hintKey) {
    // A building at level 0 doesn't count, which is why the level is asked before the key. Callers
    // can use the 0 as "stop", since the player has been told by then.
    if (city().getMaxLvByType(type) > 0) return city().getMaxLvBuildByType(type);
    CCCommonUtils::flyWarning(textFor(hintKey));
    return 0;
}

void upgradeMusterYard() {
    // RoomBuild takes the building's position, unlike RoomMake and the other screens here, which
    // take the key itself.
    if (int key = bestBuilding(BuildingType::Stone, Text::adviceNoMusterYard))
        openInstead<RoomBuild>(FunBuildController::posOfKey(key));
}

void research() {
    int key = bestBuilding(BuildingType::Research, Text::adviceNoAcademy);
    if (key == 0) return;
    // An academy that is being upgraded gives a warning instead of its list, and the popup stays.
    // The key must be known to be other than 0 before the building is looked up with it.
    if (city().getFunbuildById(key).state == BuildingState::Upgrading)
        CCCommonUtils::flyWarning(textFor(Text::adviceAcademyIsUpgrading));
    else openInstead<ScienceListView>(key);
}

void visitLord() {
    openInstead<GeneralsPopupView>();
    tellGuide("UI_head");
}

void makeItems() {
    if (int key = bestBuilding(BuildingType::Forge, Text::adviceNoForge)) openInstead<RoomMake>(key);
}

void trade() {
    if (int key = bestBuilding(BuildingType::TradingPost, Text::adviceNoTradingPost)) openAlone<RoomMake>(key);
}

void gatherMilitia() {
    int key = bestBuilding(BuildingType::Iron, Text::adviceNoIronMine);
    if (key == 0) return;
    popups().removeAllPopupView();
    // The camera is sent to the building only in the city scene; in other scenes just the popups
    // close.
    if (isInScene(SceneController::City)) focusBuilding(key, true);
}

void goToWorld(const char* target, HudGuide::Button button) {
    popups().removeAllPopupView();
    // The scene is changed only when the player isn't in the world yet. The target and the button
    // of the HUD come after that, since both belong to the world.
    if (!isInScene(SceneController::World)) scenes().gotoScene(SceneController::World);
    TaskGuideController::share()->getTypeByEnum(target);
    hud().onMoveAndPlay(button);
}

void search(const char* target, SearchInfoView::Kind kind) {
    goToWorld(target, HudGuide::Search);
    // Stored one higher than the kind's own value, so a kind of value 2 is kept as 3; whoever
    // reads openSearchType has to take the 1 off again.
    world().openSearchType = kind + 1;
}

void collectFromVillage() { goToWorld("village_recouse", HudGuide::Village); }

void joinEvents() {
    replaceAllViews([] { events().openActivityView(); });
}

void campaign() {
    if (checkLevel("carbon", Text::campaignOpensAtLevel)) openAlone<CarbonPopView>();
}

void learnTalents() {
    auto* lord = GeneralManager::getLord();
    // A missing lord ends in the same dialog as too low a level, and the test for it has to come
    // first because the uuid is read from him.
    if (lord && hasLevelFor("talent")) openInstead<GeneralSkillListPopUpView>(lord->uuid, "50000");
    else YesNoDialog::showYesDialog(textFor(Text::talentsNeedHigherLevel));
}

void train() {
    if (int key = bestBuilding(BuildingType::Barracks, Text::adviceNoBarracks)) openInstead<ProductionSoldiersView>(key);
}

void raiseVip() { openAlone<VipDetailView>(); }

// An entry's position is its number, which the topics of PromoteInfoView name. New entries
// therefore belong at the end: one inserted at 4 would shift the monsters from 5 to 6, and topics
// that name 5 would show the forge. The lambdas capture nothing, as only such lambdas convert to
// the plain function pointer in `follow`.
constexpr Advice allAdvice[] = {
    {"icon_huicheng.png", Text::adviceUpgradeMusterYard, upgradeMusterYard},  // 0
    {"battle_keji.png", Text::adviceResearch, research},
    {"fuben_lingzhu.png", Text::adviceRaiseLordLevel, visitLord},
    {"fuben_kuijia.png", Text::adviceWearEquipment, visitLord},
    {"dailyquest_012.png", Text::adviceForge, makeItems},
    {"dailyquest_003.png", Text::adviceHuntMonsters, [] { search("9400", SearchInfoView::Monster); }},  // 5
    {"quest_juan_allance.png", Text::buyGoods, [] { openInstead<UseResToolView>(Resource::Food); }},
    {"dailyquest_001.png", Text::buyGoods, [] { openAlone<UseResToolView>(Resource::Militia); }},
    {"icon_goumai.png", Text::buyGoods, [] { openAlone<UseResToolView>(Resource::Wood); }},
    {"icon_goumai.png", Text::adviceVisitStore, [] { openAlone<NewGoldChangeView>(NewGoldChangeView::Gold); }},
    {"dailyquest_009.png", Text::ruinsToExplore, [] { search("90013", SearchInfoView::Relic); }},  // 10
    {"dailyquest_renwu.png", Text::questsTitle, [] { openAlone<TaskCollectionView>(); }},
    {"dailyquest_huoyuedu.png", Text::dailyTaskList, [] { openAlone<TaskCollectionView>(); }},
    {"dailyquest_vip.png", Text::adviceRaiseVipLevel, raiseVip},
    {"dailyquest_010.png", Text::adviceTradingPost, trade},
    {"dailyquest_baoxiang.png", Text::goblinHoarder, [] { search("9701", SearchInfoView::Goblin); }},  // 15
    {"dailyquest_zhengshou.png", Text::castleTaxes, [] { CollectionInfoView::open(true); }},
    {"dailyquest_005.png", Text::adviceCollectFromVillage, collectFromVillage},
    {"huodong_new_icon.png", Text::adviceEvents, joinEvents},
    {"dailyquest_009.png", Text::adviceCampaign, campaign},
    {"dailyquest_copy_sweep.png", Text::campaignSweep, campaign},  // 20
    {"item932.png", Text::tileFish, [] { search("90013", SearchInfoView::FishingWater); }},
    {"yubeibing_big.png", Text::adviceMilitia, gatherMilitia},
    {"quest_tianfu.png", Text::adviceTalents, learnTalents},
    {"quest_Solider.png", Text::adviceTrainSoldiers, train},
    {"dailyquest_vip.png", Text::adviceActivateVip, raiseVip},  // 25
};

}  // namespace

// The number indexes the table directly, so it must lie between 0 and 25. The reference stays
// valid for the whole run, and callers may keep a pointer to it.
const Advice& Advice::byNumber(int number) { return allAdvice[number]; }
