#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName packsCame{"exchange.info"};                               // all, or the id of the one that has changed
constexpr NewsName shownPackChanged{"GoldExchange.Change"};                  // the HUD's offer is out of date
constexpr NewsName repaymentChanged{"repay.info.init"};                      // what paying players get back
constexpr NewsName monthCardChanged{"msg.refresh.month.card.view"};          // the card's pack
constexpr NewsName advertsMayRoll{"goldexchange.advertising.scroll"};        // nothing covers them any more
constexpr NewsName advertsMustRest{"goldexchange.advertising.stop.scroll"};  // a pack lies in front

}  // namespace News
