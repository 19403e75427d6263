/*
 * Works out times, costs and capacities from percentages, and keeps the results from falling below
 * 0.
 */
#include "game/troops/TroopRules.h"

#include <algorithm>
#include <climits>
#include <cmath>

namespace {

// 25 percent gives 1.25, and a time divided by that shrinks from 100 to 80.
float factorOf(float percent) { return 1 + percent / 100; }

}  // namespace

// The negated test also turns NaN into 0. The limit is checked before the cast, which is undefined
// for a float outside the range of int.
int wholeCount(float number) { return !(number > 0) ? 0 : number < float(INT_MAX) ? int(number) : INT_MAX; }

int limited(int64_t sum) { return int(std::clamp<int64_t>(sum, 0, INT_MAX)); }

int trainingSeconds(int64_t seconds, int barracksSpeed, float bonus) {
    // 100 seconds at speed 25 become 80000 milliseconds, and a bonus of 100 then leaves 40
    // seconds.
    float milliseconds = std::trunc(float(seconds) / factorOf(float(barracksSpeed)) * 1000);
    return wholeCount(milliseconds / factorOf(bonus) / 1000);
}

int fortSeconds(int64_t seconds, int workshopSpeed, float bonus) {
    return wholeCount(float(seconds) / factorOf(float(workshopSpeed)) / factorOf(bonus));
}

int healingSeconds(int64_t secondsOfTraining, int64_t perMille, float speed) {
    return wholeCount(float(secondsOfTraining) * (float(perMille) / 1000) / factorOf(speed));
}

int64_t healingCost(int64_t costOfTraining, int64_t percent, float discount) {
    // A discount above 100 would make the factor negative, hence the lower limit of 0.
    return std::max<int64_t>(int64_t(double(costOfTraining) * (float(percent) / 100) * factorOf(-discount)), 0);
}

int woundedCapacity(int beds, float moreBeds, float percent) { return wholeCount((float(beds) + moreBeds) * factorOf(percent)); }
