#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <string>

/// A training programme for generals.
class TrainInfo : public engine::Object {
public:
    explicit TrainInfo(const engine::Dictionary* item);

    /// What `updateTrainInfo` returns of a paid programme past its end: it is over, or the server has yet to finish it.
    enum Outcome : int64_t { Over = 0, Finishing = 1 };

    /// Applies how far the player's training is; gives the seconds left, or an `Outcome`.
    int64_t updateTrainInfo(const engine::Dictionary* data);

    std::string id;
    std::string genUid;  // the general who trains
    double finish = -1;  // 0 until the server has finished a training that is over
    double end = -1;     // map's clock in milliseconds
    std::string name;
    int64_t cost = 0;
    std::string icon;
    int rateExp = 0;        // "rate_exp"
    int64_t totalTime = 0;  // "total_time"
    int64_t spending = 0;
    int suddenly = 0;
    double entryTime = 0;  // "entry_time"
    bool usable = false;
};
