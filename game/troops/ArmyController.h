#pragma once

#include "engine/base/Object.h"

#include <cstdint>

/// Keeper of the soldiers' training and healing.
class ArmyController : public engine::Object {
public:
    static ArmyController* getInstance();

    /// How many wounded are being healed.
    int64_t getTotalTreat() const;
    /// Takes the server time at which the hospital is done; 0 when nobody is being healed.
    void setTreatFinishTime(int64_t serverSeconds);
    int64_t getTreatFinishTime() const { return m_treatFinishTime; }

private:
    int64_t m_treatFinishTime = 0;  // game clock
};
