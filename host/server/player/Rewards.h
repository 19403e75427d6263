#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <string_view>

class PracticeServer;

// A reward is promised as {"type": 0, "value": 500}, an item or equipment as {"type": 7, "value": {"id": 200201, "num": 2}}.
// The types are those of `Resource` up to `Power`, and of `RewardType`.

/// One promise; `id` for items, equipment and generals.
engine::Dictionary* rewardOf(int type, int64_t amount, int id = 0);
/// The promises of a text of types, ids and amounts such as "0,0,500|7,200201,2".
engine::Array* rewardsOf(std::string_view text);

/// Gives the player what is promised, so many times over. Returns the list that the game applies: amounts with their new "total",
/// items with their new "count". The game learns of them only from this list.
engine::Array* grant(PracticeServer& server, const engine::Array& promised, int times = 1);
/// Turns such a list into the other form that the game applies: {"wood": total, "goods": [item], "equip": […], "general": […]}.
engine::Dictionary* totalsOf(const engine::Array& granted);

/// Runs after each reward of a type is given, and may change its entry of the list: experience brings levels.
void afterReward(PracticeServer& server, int type, std::function<void(PracticeServer&, engine::Dictionary& granted)> step);
