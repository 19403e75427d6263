#pragma once

#include "game/ui/figures/QoSkeletonNode.h"

/// Soldiers that march on the spot while the game loads.
class QoLoadingSceneArmyNode : public QoSkeletonNode {
public:
    /// Null when a file is missing.
    static QoLoadingSceneArmyNode* create(const std::string& atlasFile, const std::string& jsonFile, std::string_view animation,
                                          float timeScale) {
        return engine::makeInitialised<QoLoadingSceneArmyNode>(atlasFile, jsonFile, animation, timeScale);
    }

    bool init(const std::string& atlasFile, const std::string& jsonFile, std::string_view animation, float timeScale) {
        if (!makeSkeleton(jsonFile, atlasFile)) return false;
        m_skeleton->setVisibleStop(false);
        m_skeleton->play(animation, engine::Plays::Forever);
        m_skeleton->setTimeScale(timeScale);
        return true;
    }
};
