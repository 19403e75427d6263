/*
 * Answers its three calls with `notBuilt`, whose result must therefore convert to a `Rect` as well
 * as to pointers.
 */
#include "game/store/GoldPackAdverts.h"

#include "game/base/NotBuilt.h"

using namespace engine;

GoldExchangeAdvertisingCommCell* GoldExchangeAdvertisingCommCell::create(GoldExchangeItem*) { return notBuilt("advertise a pack of gold"); }
Rect GoldExchangeAdvertisingCommCell::getCostBtnRect() const { return notBuilt("find the price of a pack"); }
GoldExchangeHallweenCell* GoldExchangeHallweenCell::create(GoldExchangeItem*) { return notBuilt("advertise a holiday's pack"); }
