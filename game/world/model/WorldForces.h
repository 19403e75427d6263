#pragma once

#include <string>

/// What grows for the player by itself and is counted here between two words of the server: stamina and militia. Times are on
/// the map's clock; nothing grows while a count or its time is -1.
class WorldForces {
public:
    /// Sets the stamina.
    void resetStaime(int count, double time);
    /// The seconds from one gain to the next.
    static int getStatmineIntervalTime();
    void autoAddStamine();
    bool canAttackMonster(const std::string& monsterId) const;
    /// The stamina that the monster on a tile takes; 0 where there is none.
    static int getMonsterUsePower(int index);

    void resetMilitiaMan(int count, double time);
    static int getMilitiaManIntervalTime();
    void autoAddMilitiaMan();

    int stamina = -1;  // for attacks on monsters; see WorldConfig::monsterCount
    double lastStaminaTime = -1;
    int militiaMan = -1;      // militia that wait to be led
    int kitchenMilitia = -1;  // militia that wait to be collected
    double lastMilitiaTime = -1;
};
