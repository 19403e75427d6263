#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <vector>

class AllianceInfo;

/// Keeps what players find by shaking their device: monsters on the world map, alliances in the list of those to join.
class ShakeController : public engine::Object {
public:
    struct Monster {
        int index = 0;      // its tile
        int pointItem = 0;  // its id
    };

    static ShakeController* getInstance();
    ShakeController();
    ~ShakeController() override;

    // A screen that listens for shakes has come or gone
    void addAccelerometer();
    void removeAccelerometer();

    bool getcanshake() const { return m_canShake; }
    void setcanshake(bool can) { m_canShake = can; }

    /// Reads which monsters shaking has found.
    void resetShakeMonsterData(const engine::Dictionary* params);

    // Nothing in the game calls these.
    /// Forgets the alliances on offer.
    void resetShakeDate();

    std::vector<Monster> monsters;  // the nearest first
    std::vector<CCSafeObject<AllianceInfo>> alliances;

private:
    int m_users = 0;  // screens that listen; nothing asks, for a device reports its shakes to any screen
    bool m_canShake = true;
};

inline ShakeController& shaking() { return *ShakeController::getInstance(); }
