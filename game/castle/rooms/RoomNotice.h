#pragma once

#include "game/castle/rooms/RoomActions.h"

#include <optional>
#include <string>

struct RoomOccupant;

/// A short word from a room to the player. There is none without a text.
struct RoomNotice {
    std::string text;
    float scale = 1;
    bool shakes = true;                 // asks for attention
    std::optional<RoomAction> offer{};  // what a tap on it does; else the room opens as ever
};

/// What a room has to say: that its work can be finished for free, that it has nothing to do, that something waits there. Goods
/// that can be collected have the same place: they give way only to an offer.
RoomNotice noticeOf(const RoomOccupant& room, bool hasGoods);

/// Whether the port's gift of the day can be fetched at the tavern.
bool isPortGiftWaiting();
