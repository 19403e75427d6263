#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName packsCame{"exchange.info"};                               // none, a pack's or card's id
constexpr NewsName shownPackChanged{"GoldExchange.Change"};                  // another pack is in front
constexpr NewsName repaymentChanged{"repay.info.init"};                      // what paying players get back
constexpr NewsName monthCardChanged{"msg.refresh.month.card.view"};          // the card's pack
constexpr NewsName advertsMayRoll{"goldexchange.advertising.scroll"};        // nothing covers them any more
constexpr NewsName advertsMustRest{"goldexchange.advertising.stop.scroll"};  // a pack lies in front

}  // namespace News
