#pragma once

#include <string>

/// What grows for the player by itself and is counted here between two words of the server: stamina, militia and the stock of
/// villages. Times are on the world clock; nothing grows while a count or its time is -1.
class WorldForces {
public:
    void resetStaime(int count, double time);
    /// Seconds from one gain to the next.
    static int getStatmineIntervalTime();
    void autoAddStamine();
    bool canAttackMonster(const std::string& monsterId) const;
    /// The stamina that the monster on a tile takes; 0 where there is none.
    static int getMonsterUsePower(int index);

    void resetMilitiaMan(int count, double time);
    static int getMilitiaManIntervalTime();
    void autoAddMilitiaMan();

    /// Sends a cart to each village, one a second.
    void collectAllVillages();
    void methodAllVillageRes(float = 0);

    int stamina = -1;  // for attacks on monsters; see WorldConfig::monsterCount
    double lastStaminaTime = -1;
    int militiaMan = -1;      // militia that wait to be led
    int kitchenMilitia = -1;  // those who wait to be collected
    double lastMilitiaTime = -1;

private:
    int m_villageCounter = 0;
    bool m_isCollecting = false;  // the last village that was looked at had no cart on the way
};
