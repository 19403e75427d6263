#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class ArmyInfo;
class TreatInfo;
namespace engine {
class Callback;
}

/// Numbers of soldiers by their type.
using SoldierCounts = std::map<std::string, int64_t>;

/// Whom the city has only so much room for.
enum class Capacity { Soldiers = 0, Forts = 1, Wounded = 2 };

/// Keeper of the rules around soldiers, forts and the wounded: how many there are, what training and healing cost, and what the
/// server says of them. The records themselves are `armyList`, `fortList` and `treatList` of `GlobalData`.
class ArmyController : public engine::Object {
public:
    static ArmyController* getInstance();

    // The record of a type; null when the player has none such
    static ArmyInfo* findSoldiers(const std::string& id);
    static ArmyInfo* findForts(const std::string& id);
    static TreatInfo* findWounded(const std::string& id);
    /// Tells the player something of a type, whose name fills the text.
    static void tellOf(const ArmyInfo& type, const char* title, const char* text);
    /// Tells the player that a batch of soldiers or forts is ready.
    static void tellReady(const ArmyInfo& type);
    /// Tells everybody that there are other numbers of soldiers, forts or wounded.
    static void postChange();

    // How many there are
    /// Counts the soldiers at home and on marches.
    int64_t getTotalArmy() const;
    /// How many soldiers are at home.
    int64_t getTotalFree() const;
    int64_t getTotalFreeByPosition(int position) const;
    int64_t getTotalFortNum() const;
    /// Always 0, for soldiers eat nothing.
    int64_t getTotalUpKeep() const { return 0; }
    /// What the buildings hold; `raw` leaves the bonuses out.
    int getMaxNumByType(Capacity kind, bool raw = false) const;
    /// How the soldiers at home line up, by the lines 2, 1, 3 and 4: first the squares of each, at most 30 together, then the
    /// soldiers of each (ArmyControllerSquares.cpp).
    std::vector<int> getSoldierSqerNum() const;

    // Training
    int getTrainTime(int64_t count, const ArmyInfo& type) const;
    /// What so many can carry.
    float getLoad(const ArmyInfo& type, bool withGenerals, int64_t count) const;
    /// Orders soldiers or forts, and says whether the order went out; the player is told why not. `buysMissing` lets gold pay for
    /// what he lacks. `onEnd` hears how the order has ended.
    bool startTraining(const ArmyInfo& type, int count, bool buysMissing, engine::Callback* onEnd);
    /// The types that a building's "open_arms" names, those of the highest level first. Each learns the level that opens it.
    std::vector<std::string> getCreateSoldierIds(std::string_view openArms, bool isFort);
    /// The soldiers that the barracks open next, above a level.
    std::vector<const ArmyInfo*> getAllNextLVCanLockArmy(int level) const;
    /// Speeds up the queue that works on a key, with one item. False when nothing was sent.
    bool costCD(int queueKey, const std::string& itemId);

    // Collecting what queues have made
    /// Collects trained soldiers.
    void startFinishForce(const std::string& armyId, const std::string& queueUuid);
    /// Collects forts that were built.
    void startFinishFort(const std::string& fortId, const std::string& queueUuid);
    /// Collects the healed.
    void startFinishHospital(const std::string& queueUuid);

    // Healing
    /// How many wounded are being healed.
    int64_t getTotalTreat() const;
    /// How many wounded wait for healing.
    int64_t getTotalDead() const;
    /// Chooses all who wait, and returns how many they are.
    int64_t getTreatSolidierMaxNum();
    int getTreatTime(int64_t count, const TreatInfo& wounded) const;
    int64_t getTreatWood(int64_t count, const TreatInfo& wounded) const;
    int64_t getTreatFood(int64_t count, const TreatInfo& wounded) const;
    int64_t getTreatIron(int64_t count, const TreatInfo& wounded) const;
    int64_t getTreatStone(int64_t count, const TreatInfo& wounded) const;
    /// Takes the server time at which the hospital is done; 0 when nobody is being healed.
    void setTreatFinishTime(int64_t serverSeconds);
    int64_t getTreatFinishTime() const { return m_treatFinishTime; }
    /// Takes the time on the game clock at which the hospital is done; at 0 the healed return to the army.
    void setTreatEndTime(double time);
    /// Calls the healing off: those who were being healed wait again.
    void cancelTreate();
    static void tellOfHealed();

    // What the server says of one type
    void refreshArmyFreeNum(const engine::Dictionary* soldiers, bool notify);
    void refreshFortFreeNum(const engine::Dictionary* forts);
    /// Takes how many wounded are left after a healing.
    void refreshTreat(const engine::Dictionary* wounded);
    /// Takes how many wounded there are after a battle.
    void refreshTreatDeadNum(const engine::Dictionary* wounded);
    /// Takes the wounded of a type as the server describes them. It may also say when all that are treated will be well.
    void addWounded(const engine::Dictionary* wounded);

    // Nothing in the game calls these.
    int64_t getTrainWood(int64_t count, const ArmyInfo& type) const;
    int64_t getTrainFood(int64_t count, const ArmyInfo& type) const;
    int64_t getTrainIron(int64_t count, const ArmyInfo& type) const;
    int64_t getTrainSilver(int64_t count, const ArmyInfo& type) const;
    int64_t getTrainStone(int64_t count, const ArmyInfo& type) const;
    int64_t getTreatSilver(int64_t count, const TreatInfo& wounded) const;

    SoldierCounts chosenWounded;  // for the next healing

private:
    int64_t m_treatFinishTime = 0;  // game clock
};

inline ArmyController& army() { return *ArmyController::getInstance(); }
