/*
 * The score is copied before updateInfo overwrites it, so that the VIP effects are renewed only
 * when it has grown; the level's effects are renewed each time.
 */
#include "game/lord/PlayerNews.h"

#include "game/models/State.h"

void takeNewsOfPlayer(const engine::Dictionary* news) {
    auto formerScore = player().score;
    player().updateInfo(news);
    if (player().score > formerScore) player().updateVipEffect(false);
    player().updateLevelEffectMap(true);
}
