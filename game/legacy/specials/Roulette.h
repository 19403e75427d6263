#pragma once

#include "game/base/LocalController.h"
#include "game/events/lottery/LotteryOpening.h"
#include "game/models/State.h"
#include "game/texts/legacy/OldStreets.h"
#include "game/ui/hints/Hints.h"

inline bool hasRoulette() { return lottery().getOpenFlag2() == 1 && state().analyticID != "common"; }

/// Opens the wheel or the cards, but not in Korea while the lottery is closed there.
inline void openLotteryWhereAllowed() {
    bool isInKorea = state().fromCountry == "KR" || state().fromCountry == "kr";
    if (isInKorea && lottery().getOpenFlag2_ko() == 0) CCCommonUtils::flyWarning(textFor(Text::noLuckyWheelHere));
    else openLottery();
}
