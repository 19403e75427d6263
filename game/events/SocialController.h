#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

/// The treasure mine that friends dig in together.
class SocialController : public engine::Object {
public:
    static SocialController* getInstance();

    /// Takes how the mine stands. What the data do not name stays.
    void parse(const engine::Dictionary* data);
    /// Takes how the mine stands after its treasure was dug out: the miners have gone home.
    void parseCollect(const engine::Dictionary* data);

    /// Whether the mine lies still after its last treasure.
    bool isResting() const;
    bool canDig() const { return xml_miner > 0 && miner >= xml_miner && !isResting(); }

    int miner = 0;                                                  // how many are there
    int xml_miner = 0;                                              // how many it takes
    double mineTime = 0;                                            // when the rest is over, game clock; 0 for none
    double helpTime = 0;                                            // when the player can send his own worker again, game clock
    CCSafeObject<engine::Array> rewards = engine::Array::create();  // what lies in it
};

inline SocialController& treasureMine() { return *SocialController::getInstance(); }
