#pragma once

#include "engine/base/Values.h"

// The steps in which the log-in data are applied. Each takes its own part of them; what is missing is no error.
namespace CCCommonUtils {

// Clock, bonuses and switches
void initTime(const engine::Dictionary* data);
void initEffect(const engine::Dictionary* data);
void initEffectState(const engine::Dictionary* data);
void initStatus(const engine::Dictionary* data);
void initTestSwitches(const engine::Dictionary* data);

/// Reads all settings of the server.
void initConfigData(const engine::Dictionary* data);
/// Reads who plays, with his account, his alliance and his VIP state.
void initPlayerInfo(const engine::Dictionary* data);
void initVip(const engine::Dictionary* data);
/// Reads where the player lives, and what happens there.
void initWorld(const engine::Dictionary* data);

// What the player owns
void initMonthLyCards(const engine::Dictionary* data);
void initMails(const engine::Dictionary* data);
void initTrain(const engine::Dictionary* data);
void initArmy(const engine::Dictionary* data);
void initFort(const engine::Dictionary* data);
void initTreat(const engine::Dictionary* data);
void initGeneral(const engine::Dictionary* data);
void initExchange(const engine::Dictionary* data);
void initFBShare(const engine::Dictionary* data);

// A few values, or a part of the data for the controller that looks after it
void initTranslation(const engine::Dictionary* data);
void initGaid(const engine::Dictionary* data);
void initPray(const engine::Dictionary* data);
void initLord(const engine::Dictionary* data);
void initPushSetting(const engine::Dictionary* data);
void initBusinessMan(const engine::Dictionary* data);
void initResource(const engine::Dictionary* data);
void initEnemyInfo(const engine::Dictionary* data);
void initWall(const engine::Dictionary* data);
void initActivity(const engine::Dictionary* data);
void initQueue(const engine::Dictionary* data);
void initBuilding(const engine::Dictionary* data);
void initDragonBuilding(const engine::Dictionary* data);
void initDragonsInfo(const engine::Dictionary* data);
void initAppLibHelper(const engine::Dictionary* data);
void initAllianceSceice(const engine::Dictionary* data);
void initEquip(const engine::Dictionary* data);
void initItems(const engine::Dictionary* data);
void initScience(const engine::Dictionary* data);
void initTalent(const engine::Dictionary* data);
void initGCMReward(const engine::Dictionary* data);
void initTask(const engine::Dictionary* data);
void initServerStopTime(const engine::Dictionary* data);
void initMixInfo(const engine::Dictionary* data);
void initNewPlayerReward(const engine::Dictionary* data);
void initAssets(const engine::Dictionary* data);

}  // namespace CCCommonUtils
