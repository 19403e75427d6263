#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <string>
#include <vector>

/// A type of soldier or fort, and how many of it the player has.
class ArmyInfo : public engine::Object {
public:
    ArmyInfo() = default;
    explicit ArmyInfo(const engine::Dictionary* data);

    /// Refreshes what a reply names.
    void setArmyInfo(const engine::Dictionary* data);
    /// Takes the batch in training, if the reply has one.
    void setFinishiTime(const engine::Dictionary* data);
    /// Sets when the batch ends; 0 ends it now. Its soldiers join the others, unless a silent end leaves it to the server to
    /// count them.
    void setEndTime(double time, bool silent);

    std::string getRealItemId() const { return armyId; }
    std::string getName() const;
    std::string getIcon() const;
    std::string getBodyIcon() const;
    std::string getHeadIcon() const;
    std::string getTypeSpecial() const;
    std::string getRank() const;
    std::string getDesc() const;
    std::string getAttrIcon(int index) const;
    /// Gives the name and the description of a feature, as text keys.
    void getAttrDesc(int index, std::vector<std::string>& out) const;

    int range = 0;
    std::string armyId;      // "id"
    std::string monsterId;   // "monster_id"
    int64_t healSilver = 0;  // "heal_silver"; this and the next costs are for one soldier
    int64_t healRes = 0;     // "heal_res"
    int64_t healTime = 0;    // "heal_time"
    int64_t trainTime = 0;   // "time"
    int64_t free = 0;        // at home
    std::string itemId;      // "item"
    int defence = 0;         // "defen"
    int move = 0;
    int attack = 0;
    int defence2 = 0;  // "defen", once more
    int pve = 0;
    int64_t wood = 0, food = 0, silver = 0, iron = 0, stone = 0;
    int level = 0;
    int armyIdNum = 0;  // `armyId` as a number
    int64_t load = 0;
    float power = 1;
    float speed = 0;
    int64_t finishTime = 0;  // "finish": end of the batch in training, game clock; 0 for none
    int64_t train = 0;       // soldiers in that batch
    bool isArmy = true;      // false for forts
    int64_t march = 0;       // out on marches
    int health = 0;
    int position = 0;                 // the line that it fights in
    int building = 0;                 // barracks level that opens the type
    int mirrorId = 0;                 // `armyIdNum` with its last digit counted from 9: 107002 gives 107007
    double currAttackAdd = 0;         // "curr_attack_add"
    double nextAttackAdd = 0;         // "next_attack_add"
    double healthAdd = 0;             // "health_add"
    double attackAdd = 0;             // "attack_add"
    double defenceAdd = 0;            // "defence_add"
    std::vector<std::string> strong;  // what each step of strengthening costs
};

/// The wounded of one type of soldier.
class TreatInfo : public engine::Object {
public:
    TreatInfo() = default;
    explicit TreatInfo(const engine::Dictionary* data);

    int64_t dead = 0;  // waiting to be healed
    int64_t heal = 0;  // being healed
    std::string id;
};
