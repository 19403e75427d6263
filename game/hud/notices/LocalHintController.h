#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>

/// Shows short tips now and then while the player looks at the city or the world map.
///
/// Each tip comes several times in a row, then there is a pause. None comes again before the player has seen all. A tip goes as
/// soon as the player has something else to look at: it would lie over that.
class LocalHintController : public engine::Object {
public:
    static LocalHintController* getInstance();
    LocalHintController();

    /// Chooses the next tip, by weight.
    std::string getDesStr();
    /// Begins the pause between two tips anew, when other news have taken their place.
    void postpone();

private:
    void update(float);
    void hideTip();

    CCSafeObject<engine::Node> m_banner;
    std::string m_tip;
    int m_timesLeft = 0;
    int64_t m_lastTime = 0;  // game clock
};

inline LocalHintController& localHints() { return *LocalHintController::getInstance(); }
