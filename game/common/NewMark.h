#pragma once

#include "game/base/DeviceStore.h"
#include "game/models/State.h"

#include <fmt/format.h>
#include <string>

/// Whether a player has looked at something, which the device remembers: what he has not seen yet bears a mark.
class NewMark {
public:
    template <class Id>
    NewMark(const Id& id, std::string_view kind) : m_key(fmt::format("{}{}_showNewPic{}", id, kind, player().uid)) {}

    bool wasSeen() const { return deviceStore().integer(m_key) == 1; }
    void see() const { deviceStore().set(m_key, 1); }

private:
    std::string m_key;
};
