#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <string>
#include <vector>

class ArmyInfo;

/// Keeper of the soldiers' training and healing.
class ArmyController : public engine::Object {
public:
    static ArmyController* getInstance();

    /// The soldiers that the barracks open next, above a level.
    std::vector<const ArmyInfo*> getAllNextLVCanLockArmy(int level) const;

    /// Takes how many soldiers of a type are at home and on marches.
    void refreshArmyFreeNum(const engine::Dictionary* data, bool notify);

    /// How many wounded are being healed.
    int64_t getTotalTreat() const;
    /// Sets when the hospital is done; at 0 the healed return to the army.
    void setTreatEndTime(double time);
    /// Those who were being healed wait again.
    void cancelTreate();

    // Collecting what queues have made
    void startFinishHospital(const std::string& queueUuid);
    void startFinishForce(const std::string& armyId, const std::string& queueUuid, int flag);
    void startFinishFort(const std::string& fortId, const std::string& queueUuid);

    /// Takes the server time at which the hospital is done; 0 when nobody is being healed.
    void setTreatFinishTime(int64_t serverSeconds);
    int64_t getTreatFinishTime() const { return m_treatFinishTime; }

private:
    int64_t m_treatFinishTime = 0;  // game clock
};
