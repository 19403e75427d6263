#include "game/world/model/Palaces.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"

engine::Dictionary* palaceRow(int number) {
    constexpr int rowBeforeFirst = 90000;
    return itemFor(rowBeforeFirst + number);
}

int tileOfPalace(int number) { return palaceRow(number)->integer("index"); }

double appointmentEndAt(int tile) {
    for (auto [number, endTime] : player().palaceTimes)
        if (tileOfPalace(number) == tile) return endTime;
    return 0;
}
