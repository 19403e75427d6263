/*
 * Overwrites the stored amounts from a reply. The old ones are copied first because
 * AdvancePayment::takeAgain needs them beside the reply, and the news goes out last, so that
 * listeners find the amounts after both steps.
 */
#include "game/models/city/ResourceInfo.h"

#include "game/base/News.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/models/Fields.h"
#include "game/models/News.h"

void ResourceInfo::setResourceData(const engine::Dictionary* data) {
    auto known = *this;
    readFilled(data, {{"silver", silver},
                      {"food", food},
                      {"wood", wood},
                      {"iron", iron},
                      {"stone", stone},
                      {"chip", chip},
                      {"diamond", diamond},
                      {"dragonFood", dragonFood},
                      {"dragonGold", dragonGold}});
    AdvancePayment::takeAgain(data, known);
    post(News::resourcesChanged);
}
