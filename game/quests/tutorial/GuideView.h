#pragma once

#include "engine/draw/Particles.h"
#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

class ArrowAni;
class GuidePlotView;

/// What is seen of one step of the tutorial: a cover that keeps all touches but those in its hole, flames and an arrow at the
/// hole, and the step's words.
class GuideView : public CCAniNode {
public:
    static GuideView* create() { return engine::makeInitialised<GuideView>(); }
    GuideView();
    ~GuideView() override;
    bool init();

    /// Covers the screen, from 0 for unseen to 255. A hole stays.
    void setModelLayerOpacity(int opacity);
    void removeModelLayer();
    void addCover(engine::Rect hole, bool withFire);
    /// Takes words, arrow and flames away too.
    void removeCover();
    bool hasHole() const { return m_holeRect != engine::Rect(); }
    engine::Rect getHole() const { return m_holeRect; }
    /// Frames a place and points at it from an `ArrowAni::Side`; 0 does neither.
    void setArrow(engine::Rect place, int side);

    /// A dialogue, by the ids of its lines.
    void doPlot(const std::string& plot, bool withCover);
    /// A caption, by its key.
    void doPlot1(const std::string& key);
    /// What is tapped in the dialogue; null without one.
    engine::Node* getGuideNode() const;

    void addToFlyContainer(engine::Node* node) { m_flyNode->addChild(node); }
    void clearFlyContainer() { m_flyNode->removeAllChildren(); }

    int tapsInHole = 0;
    bool swallowAll = false;  // cover or not, hole or not

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    bool keeps(engine::Vec2 place) const;
    void shapeCover();
    void addFlames(std::string_view name, engine::Vec2 middle, engine::Vec2 reach);
    void showGoToBtn();
    void gotoEnd();
    void clearArrow();

    std::string m_stepAfterSkip;  // empty where the player may not skip
    engine::Rect m_holeRect;
    CCSafeObject<ArrowAni> m_arrow;
    CCSafeObject<GuidePlotView> m_caption;
    CCSafeObject<engine::Node> m_cover, m_plotNode, m_flyNode, m_fireNode, m_skipNode;
};
