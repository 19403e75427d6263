#pragma once

#include "engine/base/Values.h"

// The log-in data: everything that the server knows of the player, and all its settings, in one dictionary.

/// Applies the log-in data one step a frame, so that the loading scene keeps moving meanwhile.
///
/// It lives from `parseObject` until the frame after the last step, or until the player changes his account or logs out.
class DataParse : public engine::Object {
public:
    /// Begins with the first step. While data are being applied, others are ignored.
    static void parseObject(engine::Dictionary* data);
    /// Whether data are being applied.
    static bool isRunning();

    explicit DataParse(engine::Dictionary* data) : m_data(data) {}

private:
    void update();
    void killSelf(engine::Object* = nullptr);

    engine::Ref<engine::Dictionary> m_data;
    int m_step = 0;
};

namespace CCCommonUtils {

inline constexpr int lastInitStep = 48;

/// Forgets what an earlier log-in has left behind where the steps would only add to it.
void resetData(engine::Dictionary* data);
/// Applies one of the steps from 0 to `lastInitStep`.
void initOperation(int step, engine::Dictionary* data);
/// Applies all of them at once.
void parseData(engine::Dictionary* data);

}  // namespace CCCommonUtils
