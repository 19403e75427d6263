#include "game/research/Advice.h"

#include "game/app/Controllers.h"
#include "game/app/CurrentScene.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/city/CityFocus.h"
#include "game/city/popups/RoomBuild.h"
#include "game/city/popups/RoomMake.h"
#include "game/events/ActivityController.h"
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
    popups().removeLastPopupView();
    openFullView(View::create(arguments...));
}

template <class View, class... Arguments>
void openAlone(const Arguments&... arguments) {
    popups().removeAllPopupView();
    openFullView(View::create(arguments...));
}

/// The key of the best building of a type; 0, with a hint, when the player has none.
int bestBuilding(int type, const char* hintKey) {
    int key = city().getMaxLvBuildByType(type);
    if (key == 0) CCCommonUtils::flyWarning(textFor(hintKey));
    return key;
}

void upgradeMusterYard() {
    if (int key = bestBuilding(BuildingType::Stone, "X000172")) openInstead<RoomBuild>(FunBuildController::posOfKey(key));
}

void research() {
    int key = bestBuilding(BuildingType::Research, "X000170");
    if (key == 0) return;
    if (city().getFunbuildById(key).state == BuildingState::Upgrading) CCCommonUtils::flyWarning(textFor("X000249"));
    else openInstead<ScienceListView>(key);
}

void visitLord() {
    openInstead<GeneralsPopupView>();
    tellGuide("UI_head");
}

void makeItems() {
    if (int key = bestBuilding(BuildingType::Forge, "X000171")) openInstead<RoomMake>(key);
}

void trade() {
    if (int key = bestBuilding(BuildingType::TradingPost, "X000248")) openAlone<RoomMake>(key);
}

void gatherMilitia() {
    int key = bestBuilding(BuildingType::Iron, "2000009");
    if (key == 0) return;
    popups().removeAllPopupView();
    if (isInScene(SceneController::City)) focusBuilding(key, true);
}

void goToWorld(const char* target, int hudButton) {
    popups().removeAllPopupView();
    if (!isInScene(SceneController::World)) SceneController::getInstance()->gotoScene(SceneController::World);
    TaskGuideController::share()->getTypeByEnum(target);
    UIComponent::getInstance()->onMoveAndPlay(hudButton);
}

void search(const char* target, SearchInfoView::Kind kind) {
    constexpr int searchButton = 6;
    goToWorld(target, searchButton);
    WorldController::getInstance()->openSearchType = kind + 1;
}

void collectFromVillage() {
    constexpr int villageButton = 5;
    goToWorld("village_recouse", villageButton);
}

void joinEvents() {
    popups().removeAllPopupView();
    ActivityController::getInstance()->openActivityView();
}

void campaign() {
    if (checkLevel("carbon", "S000278")) openAlone<CarbonPopView>();
}

void learnTalents() {
    auto* lord = GeneralManager::getLord();
    if (lord && hasLevelFor("talent")) openInstead<GeneralSkillListPopUpView>(lord->uuid, "50000");
    else YesNoDialog::showYesDialog(textFor("S000250"));
}

void train() {
    if (int key = bestBuilding(BuildingType::Barracks, "advice_no_barracks")) openInstead<ProductionSoldiersView>(key);
}

void raiseVip() { openAlone<VipDetailView>(); }

constexpr Advice allAdvice[] = {
    {"icon_huicheng.png", "X000162", upgradeMusterYard},  // 0
    {"battle_keji.png", "X000163", research},
    {"fuben_lingzhu.png", "X000164", visitLord},
    {"fuben_kuijia.png", "X000165", visitLord},
    {"dailyquest_012.png", "102006", makeItems},
    {"dailyquest_003.png", "X000167", [] { search("9400", SearchInfoView::Monster); }},  // 5
    {"quest_juan_allance.png", "102148", [] { openInstead<UseResToolView>(Resource::Food); }},
    {"dailyquest_001.png", "102148", [] { openAlone<UseResToolView>(UseResToolView::Militia); }},
    {"icon_goumai.png", "102148", [] { openAlone<UseResToolView>(Resource::Wood); }},
    {"icon_goumai.png", "X000245", [] { openAlone<NewGoldChangeView>(NewGoldChangeView::Gold); }},
    {"dailyquest_009.png", "108655", [] { search("90013", SearchInfoView::Relic); }},  // 10
    {"dailyquest_renwu.png", "107500", [] { openAlone<TaskCollectionView>(); }},
    {"dailyquest_huoyuedu.png", "X000190", [] { openAlone<TaskCollectionView>(); }},
    {"dailyquest_vip.png", "X000246", raiseVip},
    {"dailyquest_010.png", "102004", trade},
    {"dailyquest_baoxiang.png", "139003", [] { search("9701", SearchInfoView::Goblin); }},  // 15
    {"dailyquest_zhengshou.png", "X000094", [] { CollectionInfoView::open(true); }},
    {"dailyquest_005.png", "3110125", collectFromVillage},
    {"huodong_new_icon.png", "133000", joinEvents},
    {"dailyquest_009.png", "W000600", campaign},
    {"dailyquest_copy_sweep.png", "S000269", campaign},  // 20
    {"item932.png", "X000319", [] { search("90013", SearchInfoView::FishingWater); }},
    {"yubeibing_big.png", "102012", gatherMilitia},
    {"quest_tianfu.png", "S000323", learnTalents},
    {"quest_Solider.png", "133118", train},
    {"dailyquest_vip.png", "103003", raiseVip},  // 25
};

}  // namespace

const Advice& Advice::byNumber(int number) { return allAdvice[number]; }
