#pragma once

#include "game/models/world/EnemyInfo.h"

#include <string>
#include <vector>

/// The watchtower: knows who marches towards the player.
class EnemyInfoController : public engine::Object {
public:
    static constexpr int noAlert = -1;

    static EnemyInfoController* getInstance();
    EnemyInfoController();

    void initEnemyData(const engine::Dictionary* world);
    /// Notes a march that has set out, or will arrive at another time.
    void pushEnemyData(engine::Dictionary* data);
    /// Sorts friends from enemies and drops what has arrived: call it before the lists are read.
    void checkEnemyData();
    void clearAllEnemy();
    /// Forgets the marches against a tile from which their target has moved away: they lose their way.
    void forgetBoundFor(int tile);

    /// Whether the march to be warned of is one on the city: an attack, a rally or a monster.
    bool isCityInDanger() const { return isDanger(alertLevel); }

    /// Whether an ally sends a march: nobody is warned of that.
    static bool isFriend(const EnemyInfo& march);

    // Marches that the player does not want to be warned of; the device remembers them
    static bool isIgnored(const std::string& uuid);
    static void ignore(const std::string& uuid);

    // Nothing in the game calls these.
    /// Whether monsters are on their way.
    bool checkMonsterWar() const;

    std::vector<EnemyInfo> enemies;
    std::vector<EnemyInfo> friends;
    std::vector<EnemyInfo> displayList;  // friends, then enemies
    int alertLevel = noAlert;            // the type of the march to be warned of

private:
    static bool isDanger(int type) { return type == EnemyInfo::Attack || type == EnemyInfo::Rally || type == EnemyInfo::Monster; }

    /// Drops marches that have arrived, and finds the one to be warned of.
    void onEnterFrame();
    int findAlertLevel() const;
    void pruneIgnoreList() const;
};

inline EnemyInfoController& watchtower() { return *EnemyInfoController::getInstance(); }
