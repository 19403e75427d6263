/*
 * Hands the parts of the log-in data to the controllers that own them: quests, troops, items,
 * dragons, queues, events and more. A step takes the whole data and picks its own keys. Many steps
 * leave the old values alone if their key is missing, and some clear them first or fall back to a
 * default. The order of the steps matters where one reads what another has filled in: the step for
 * the app's platform asks the city for its level, and the dragon buildings complete the set before
 * work is announced.
 */
#include "game/app/DeviceCommands.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/DragonController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/channel/AppLibHelper.h"
#include "game/common/PushSettings.h"
#include "game/equipment/EquipmentController.h"
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/events/SocialController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/hud/notices/RollingNotices.h"
#include "game/initdata/InitSteps.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/ToolController.h"
#include "game/lord/TalentController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/research/ScienceController.h"
#include "game/scripts/LuaController.h"
#include "game/texts/Dialogs.h"
#include "game/troops/TroopsController.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace CCCommonUtils {

void initTranslation(const Dictionary* data) {
    // Keeps its old value if the key is missing, unlike the switch for mail below, which is read
    // in any case.
    readPresent(data, {{"translation", state().isTranslationOn}});
    readAll(data, {{"mail_translation", state().isMailTranslationOn}});
}

void initGaid(const Dictionary* data) {
    readPresent(data, {{"gaid", state().gaid}});
    // Runs even if the data bring no new identifier, and after the read, so that the state already
    // holds one that did come.
    bindMissedGaid();
}

void initPray(const Dictionary* data) {
    if (data->has("pray")) state().sacrificeInfo.parse(data->dictionary("pray"));
}

void initLord(const Dictionary* data) {
    // One group feeds several owners: the lord, the levels of monsters and bosses on the map, the
    // medal and the items' controller.
    auto& lord = state().lordInfo;
    auto* values = data->dictionary("lord");
    readAll(values, {{"singleRndGenFreeNum", lord.singleRndGenFreeNum},
                     {"firstRndGenFlag", lord.firstRndGenFlag},
                     {"buyGeneralTimes", state().buyGeneralTimes},
                     {"pveLevel", world().monsterLevel},
                     {"pvGblLevel", world().bossLevel},
                     {"medal", state().medalId},
                     {"lastAcceptEnergyTime", seconds(lord.lastAcceptEnergyTime)},
                     {"loginAward", state().isLoginAward},
                     {"energy", lord.energy},
                     {"nextEnergyRecoverTime", lord.nextEnergyRecoverTime},
                     {"buyEnergyTimesDaily", lord.buyEnergyTimesDaily}});
    // These may be missing, and then keep their values.
    readPresent(values, {{"exchange", tools().m_exchangeSwitch}, {"levelUp", lord.levelUp}, {"feedCount", lord.feedCount}});
    // The number is tested as it was sent, before it is converted to the game's clock. Zero or a
    // missing number leaves the known start of the next day in place.
    if (values->number("nextDay") > 0) readAll(values, {{"nextDay", gameClock(tools().m_nextDayTime)}});
}

void initPushSetting(const Dictionary* data) {
    auto* entries = data->as<Array>("pushSetting");
    // Without a list the player's settings stay; with one, even an empty one, they are replaced as
    // a whole.
    if (!entries) return;
    auto& settings = state().pushSettingList;
    settings.clear();
    for (auto* entry : recordsOf(entries)) {
        auto* setting = make<PushSettingInfo>();
        setting->parse(entry);
        settings.emplace_back(setting);
    }
    // Comes last, so that the notices are renewed from the complete new list.
    renewNotices();
}

void initBusinessMan(const Dictionary* data) {
    if (data->has("businessMan")) tools().initMerchanteInfo(data->as<Dictionary>("businessMan"));
}

void initResource(const Dictionary* data) { state().resourceInfo.setResourceData(data->dictionary("resource")); }

void initEnemyInfo(const Dictionary* data) {
    auto* world = data->dictionary("world");
    watchtower().initEnemyData(world);
    readPresent(world, {{"srcServerPointId", player().srcServerPointId}});
}

void initWall(const Dictionary* data) {
    auto* wall = data->dictionary("wall");
    troops().m_autoType = wall->integer("autoType");  // missing until the player has first switched it on
    // The defence is left as it is if the wall comes without it.
    if (wall->has("defense")) troops().initDefenceData(wall->dictionary("defense"));
}

void initActivity(const Dictionary* data) {
    events().currentEvent.parse(data->dictionary("scoreAct"));
    events().areaEvent.parse(data->dictionary("PTFActivity"));
    events().monsterAreaEvent.parse(data->dictionary("MAFActivity"));
    events().paraseEventObj(data->as<Array>("activity"));
    treasureMine().parse(data->dictionary("mine"));
    events().parseTrialInfo(data->dictionary("trialField"));
}

void initQueue(const Dictionary* data) {
    // The queues are replaced before those that finish at log-in are looked at, so the second call
    // does not meet the old ones.
    queues().replaceQueues(data);
    queues().initLoginFinishQueues(data);
}

void initBuilding(const Dictionary* data) { city().replaceBuildings(data); }

void initDragonBuilding(const Dictionary* data) {
    dragonBuildings().retDataFromServer(data);
    // For this reason the step has to come after the ones for queues and for the other buildings.
    queues().announceAllWork();  // all buildings are there now, and say what is done to them
}

void initDragonsInfo(const Dictionary* data) { dragons().setDragonDataFromServer(data); }

void initAppLibHelper(const Dictionary*) {
    // Read from the city and not from the data, so the buildings must have been filled in before.
    int level = city().getMainCityLv();
    AppLibHelper::triggerEventMainBuildingLevel(level);
    AppLibHelper::updatePlatformScore(level);
}

void initAllianceSceice(const Dictionary* data) { academy().initAllianceScienceData(data->as<Array>("allianceScience")); }

void initEquip(const Dictionary* data) {
    if (data->has("equip")) equipment().retInitData(data);
}

void initItems(const Dictionary* data) {
    // Items and store are independent: either can come without the other, and what is missing
    // stays untouched.
    if (data->has("items")) tools().initToolData(data);
    if (data->has("store")) tools().initToolReward(data);
}

void initScience(const Dictionary* data) {
    auto& research = state().scienceInfo;
    // Sets up the research itself before the states from the server are applied to it.
    research.initSelf();
    research.initScienceState(data->array("science"));
}

void initTalent(const Dictionary* data) { talents().initController(data); }

void initGCMReward(const Dictionary* data) { rewardFlights().initGCMRewardData(data); }

void initTask(const Dictionary* data) {
    // Comes before the three lists are read, so that progress from an earlier log-in is not mixed
    // with the new tasks.
    quests().forgetProgress();
    quests().initQuest(data->as<Array>("task"));
    quests().initCKFTask(data->as<Array>("ckfTask"));
    quests().initSDTask(data->as<Array>("sdTask"));
    readPresent(data, {{"taskCompleteNum", quests().taskCompleteNum}});
}

void initServerStopTime(const Dictionary* data) {
    // A stop that was announced earlier and is no longer sent has been called off, so its notice
    // goes.
    if (!data->has("serverStoptime")) return scripts().notices().forgetServerStop();
    int64_t stop = 0;
    readAll(data, {{"serverStoptime", gameClock(stop)}});
    // Both times are on the game's clock here, which is why the stop was converted first: 900
    // seconds ahead gives 15 minutes. The hint gets the unconverted time as well.
    auto minutes = (stop - gameTime()) / 60;
    flySystemUpdateHint(data->number("serverStoptime"), true, textFor(Text::maintenanceInMinutes, std::to_string(minutes)),
                        FlyHintType::ServerStop, "");
}

void initMixInfo(const Dictionary* data) {
    auto* mixed = data->dictionary("mixedInfo");
    state().isEvaluationOn = mixed->flag("scoreSwitch");
    // Set anew at each log-in, before the read, so that a count from an earlier one does not stay
    // when the server sends none.
    state().mixedInfoValue = 7;  // so often events have greeted the player, where the server does not say
    readPresent(mixed, {{"popupTimes", state().mixedInfoValue}});
}

void initNewPlayerReward(const Dictionary* data) {
    // The daily rewards of new players stay as they are if the server sends none.
    if (auto* rewards = data->as<Dictionary>("newSignIn")) port().initNewPlayerDailyRwdData(rewards);
}

void initAssets(const Dictionary* data) {
    if (auto* assets = data->as<Dictionary>("assets")) readAll(assets, {{"winPoint", player().winPoint}});
}

}  // namespace CCCommonUtils
