#pragma once

#include "game/ui/figures/QoSkeletonNode.h"

/// The winged gem that marks an entrance.
class QoWingNode : public QoStateNode {
public:
    static QoWingNode* create() { return engine::make<QoWingNode>(); }
    QoWingNode() : QoStateNode({}) {}

    /// The figure and its animation are always the same. Null when the files are missing.
    QoSkeletonAnimation* setSpineState(const std::string& name, int state, bool loops, engine::Callback* onEnd, int repeatCount);

    static bool isSkeExit(const std::string& name);
    static bool isSkeTextureExit();
    static std::string getJsonPath(const std::string& name) { return "Spine/World/" + name + ".json"; }
    static std::string getAtlasPath() { return "World/World_3.atlas"; }

private:
    std::string jsonFile() const override { return getJsonPath(m_skeletonName); }
    std::string atlasFile() const override { return getAtlasPath(); }
};
