#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// The kinds of rewards besides those that are resources.
namespace RewardType {
enum : int {
    General = 8,
    Honour = 10,
    AlliancePoints = 11,
    Chip = 12,
    Diamond = 13,
    Equipment = 14,
    DragonFood = 15,
    DragonGold = 16,
    WinPoints = 18,
    Crystal = 19,
    Militia = 20,
};
}

/// A new list of the same rewards as players see them: experience first, then power, then the others.
engine::Array* rewardsInOrder(const engine::Array* rewards);

/// A reward that a pushed activity offers.
struct GCMRewardInfo {
    explicit GCMRewardInfo(const engine::Dictionary* data);

    std::string actId;
    std::string title;
    std::string contents;
    std::string reward;
};

/// A value and the rewards that it brings: one step of the port's timed exchange.
class TimeExInfo : public engine::Object {
public:
    TimeExInfo(const engine::Array* items, int value);

    int value = 0;
    CCSafeObject<engine::Array> items;
};

/// What one day of the sign-in calendar gives.
class DailyRwdInfo : public engine::Object {
public:
    explicit DailyRwdInfo(const engine::Dictionary* data);

    int day = 0;
    int showDay = 0;
    int multiple = 0;
    int vipMultiple = 0;
    CCSafeObject<engine::Array> reward = engine::Array::create();
    CCSafeObject<engine::Array> vipReward = engine::Array::create();
};
