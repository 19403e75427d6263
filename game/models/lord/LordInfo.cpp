/*
 * Keeps the counters of the wishing pool as replies bring them, and works out from them whether
 * another wish, paid or free, is possible.
 */
#include "game/models/lord/LordInfo.h"

#include "game/models/Fields.h"

#include <algorithm>

void SacrificeInfo::parse(const engine::Dictionary* data) {
    readAll(data, {{"ct", seconds(ct)}});
    readPresent(data, {{"prayCount", prayCount},
                       {"prayCountFree", prayCountFree},
                       {"prayCountMax", prayCountMax},
                       {"wood", wood},
                       {"food", food},
                       {"iron", iron},
                       {"silver", silver},
                       {"steel", steel},
                       {"goldfood", goldFood},
                       {"goldwood", goldWood},
                       {"goldsilver", goldSilver},
                       {"goldiron", goldIron},
                       {"goldsteel", goldSteel},
                       {"isFirstFree", isFirstFree}});
    if (data->has("freeFromItem")) setPrayCountFromItem(data->integer("freeFromItem"));
    if (data->has("isSteelOpen")) isSteelClosed = data->integer("isSteelOpen") == 0;
    // Each parsed reply also ends the wait for a paid wish.
    isReady = true;
}

// A count below 0 is kept as 0, so it can't lower the sum in getLeftFreeCount.
void SacrificeInfo::setPrayCountFromItem(int count) { freeFromItem = std::max(count, 0); }

bool SacrificeInfo::canPray() const { return prayCount < prayCountMax; }
bool SacrificeInfo::canFreePray() const { return freeFromItem > 0 || prayCount < prayCountFree; }

int SacrificeInfo::getLeftFreeCount() const {
    int64_t left = int64_t(prayCountFree) - prayCount;
    // With 5 free wishes, 3 made and 2 from items, this gives 2 + 2 = 4. The sum is made in 64
    // bits and capped, so it can't overflow an int.
    if (left > 0) return int(std::min<int64_t>(left + freeFromItem, INT32_MAX));
    // With 5 free wishes and 7 made, left is -2 and the answer -1; with 2 from items it is 2.
    return freeFromItem > 0 ? freeFromItem : int(std::max<int64_t>(left, -1));
}
