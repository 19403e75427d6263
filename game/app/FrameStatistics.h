#pragma once

#include "engine/widgets/Label.h"

/// For developers: how many frames a second the game manages, and how many of them had to be drawn anew.
class FrameStatistics : public engine::Label {
public:
    static FrameStatistics* create() { return engine::make<FrameStatistics>(); }
    FrameStatistics();

private:
    void update(float) override;
    void count(float);

    int m_frames = 0;
    int64_t m_start;  // of the count, on the steady clock
    uint64_t m_picture;
};
