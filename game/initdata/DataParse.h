#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

/// Applies the log-in data to the game state, one step a frame, so that the loading scene keeps moving.
class DataParse : public engine::Object {
public:
    /// Begins with the data, and drops older ones that are still being applied.
    static void parseObject(engine::Dictionary* data);
    /// Applies nothing more.
    static void stop();

    explicit DataParse(engine::Dictionary* data);

private:
    /// Reads the next part, one a frame.
    void update(float);

    CCSafeObject<engine::Dictionary> m_data;
    int m_step = 0;
};
