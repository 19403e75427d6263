#pragma once

#include "game/ui/figures/QoSkeletonNode.h"
#include "game/world/model/MarchInfo.h"

/// A black knight on the world map: rides, attacks a city with arrows, dies.
class QoHeiqishiNode : public QoStateNode {
public:
    enum State : int { Attack = 17, Die = 19, Ride = 21 };  // others leave the animation as it is

    static QoHeiqishiNode* create(const MarchInfo& march) { return engine::make<QoHeiqishiNode>(march); }
    explicit QoHeiqishiNode(const MarchInfo& march);

    /// Plays the animation of a `State`, and calls back once, after so many plays. Null when the knight's files are missing.
    QoSkeletonAnimation* setSpineState(const std::string& name, int state, int direction, bool loops, engine::Callback* onEnd,
                                       int repeatCount);
    int getDirection() const { return m_direction; }
    /// The direction that an animation shows for one of the eight headings of marches.
    static int getExchangeDir(int heading);
    static engine::Size getSpinSize() { return {80, 80}; }

    /// Shoots three volleys at the city that the march has reached.
    void onStartCityAttack();
    void onStopCityAttack();
    void cityAttack(float);
    /// Shoots one arrow.
    void playAttackAnimation();

    static bool isSkeExit(const std::string& name);
    static std::string getJsonPath(const std::string& name) { return WorldFigures::jsonFile(name); }
    static std::string getAtlasPath() { return WorldFigures::sharedAtlasFile(); }

    using Node::setScale;

    // Nothing in the game calls these.
    static bool isSkeTextureExit();
    /// Scales the knight. A mirrored one stays mirrored.
    void setScale(float scale) { setScale(getScaleX() < 0 ? -scale : scale, scale); }

protected:
    void onExit() override { unscheduleAll(); }

private:
    std::string jsonFile() const override { return getJsonPath(m_skeletonName); }
    std::string atlasFile() const override { return getAtlasPath(); }
    /// Null once the march is over.
    const MarchInfo* findMarch() const;

    const std::string m_marchUuid;
    int m_direction = 0;
};
