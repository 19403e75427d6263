#pragma once

#include "game/ui/figures/QoSkeletonNode.h"

/// A monster that stands on the world map, fights and dies.
class QoFieldMonsterNode : public QoStateNode {
public:
    enum State : int { Attack = 17, Die = 19, Idle = 21 };  // others leave the animation as it is

    static QoFieldMonsterNode* create() { return engine::make<QoFieldMonsterNode>(); }
    QoFieldMonsterNode() : QoStateNode({}) {}

    /// Calls back once, after so many plays. Null when the monster's files are missing.
    QoSkeletonAnimation* setSpineState(const std::string& name, int state, bool loops, engine::Callback* onEnd, int repeatCount);

    /// Whether there is a figure of that name.
    static bool isSkeExit(const std::string& name);
    static std::string getJsonPath(const std::string& name) { return WorldFigures::jsonFile(name); }
    static std::string getAtlasPath(const std::string& name);

    // Nothing in the game calls these.
    static bool isSkeTextureExit() { return true; }

private:
    std::string jsonFile() const override { return getJsonPath(m_skeletonName); }
    std::string atlasFile() const override { return getAtlasPath(m_skeletonName); }
};
