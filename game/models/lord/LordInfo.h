#pragma once

#include "engine/base/Values.h"

#include <array>
#include <cstdint>
#include <map>
#include <string>

/// The lord's energy, the day's feedings and the level-up gifts taken.
struct LordInfo {
    int energy = 0;
    double nextEnergyRecoverTime = 0;  // as sent
    int buyEnergyTimesDaily = 0;
    std::array<int, 4> physical{};           // "physical" k1 to k4; k1 is the most energy
    std::map<std::string, int> physicalBug;  // "physical_bug"
    int feedMaxCount = 3;                    // "serverConfig" "feed_maxCount"
    int feedCount = 0;
    int levelUp = 0;                   // the highest level whose gift has been taken
    int64_t lastAcceptEnergyTime = 0;  // server time
    int singleRndGenFreeNum = 0;       // free draws of one general
    int firstRndGenFlag = 0;
};

/// The wishing pool: what a wish yields, what it costs and how many are left today.
class SacrificeInfo : public engine::Object {
public:
    /// Applies what a reply says of the pool; what it does not name stays.
    void parse(const engine::Dictionary* data);
    void setPrayCountFromItem(int count);

    bool canPray() const;
    bool canFreePray() const;
    /// How many free wishes are left; -1 when the player has made more than those.
    int getLeftFreeCount() const;

    int64_t ct = 0;  // seconds; nothing reads it
    int64_t wood = 0, food = 0, iron = 0, silver = 0, steel = 0;
    int goldWood = 0, goldFood = 0, goldIron = 0, goldSilver = 0, goldSteel = 0;  // "goldwood" … "goldsteel": price of one wish
    int isFirstFree = 0;
    bool isReady = true;         // false while a paid wish is on its way
    bool isSteelClosed = false;  // "isSteelOpen" is 0
    int freeFromItem = 0;
    int prayCountFree = 0;
    int prayCountMax = 0;
    int prayCount = 0;
};
