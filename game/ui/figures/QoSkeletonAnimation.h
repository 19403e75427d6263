#pragma once

#include "engine/skeleton/SkeletonAnimation.h"

/// A figure of bones as the game's nodes show it.
class QoSkeletonAnimation : public engine::SkeletonAnimation {
public:
    /// Null when a file is missing.
    static QoSkeletonAnimation* create(std::string_view jsonFile, std::string_view atlasFile, float scale = 1) {
        auto* data = engine::SkeletonData::load(jsonFile, atlasFile);
        return data ? engine::make<QoSkeletonAnimation>(data, scale) : nullptr;
    }
    using SkeletonAnimation::SkeletonAnimation;

    /// Only remembers the value: figures move in every frame, whatever it says.
    virtual void setVisibleStop(bool stop) { m_visibleStop = stop; }

    // Nothing in the game calls these.
    virtual bool getVisibleStop() const { return m_visibleStop; }

private:
    bool m_visibleStop = true;
};
