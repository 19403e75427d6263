/*
 * Takes a siege's start and end from the news and clears its rounds once the start differs from
 * the known one.
 */
#include "game/models/alliance/SiegeNews.h"

#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/Fields.h"

void takeSiegeTimes(AllianceActivityInfo& siege, const engine::Dictionary* news) {
    double known = siege.siegeST;
    readPresent(news, {{"siegeST", gameClock(siege.siegeST)}, {"siegeET", gameClock(siege.siegeET)}});
    // News that repeat the known start keep the rounds, even if the end moves.
    if (siege.siegeST != known) siege.nextRoundTime = siege.round = 0;
}
