#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName packBought{"pay_return"};           // the pack's id
constexpr NewsName paymentFailed{"pay_failed"};        // nothing was bought
constexpr NewsName firstPaymentMade{"repay.pay.one"};  // the player had never paid before

}  // namespace News
