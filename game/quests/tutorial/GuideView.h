#pragma once

#include "engine/base/Weak.h"
#include "engine/draw/Particles.h"
#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"
#include "game/quests/tutorial/GuideStep.h"
#include "game/ui/layout/CCAniNode.h"

class ArrowAni;
class GuidePlotView;
class PopupBaseView;

/// What is seen of one step of the tutorial: a cover that keeps all touches but those in its hole, flames and an arrow at the
/// hole, and the step's words.
class GuideView : public CCAniNode {
public:
    /// A dialog that lies over the last step lies over this one too.
    static GuideView* create(bool isInterrupted) { return engine::makeInitialised<GuideView>(isInterrupted); }
    GuideView();
    ~GuideView() override;
    bool init(bool isInterrupted);

    /// Joins the step to the view that is in front now. For any other dialog it steps aside, until that is closed.
    void joinFront();
    bool isAside() const { return m_isAside; }
    /// Whether another view has come in front.
    bool isCovered() const;
    /// Hides the view and lets taps through while its target is out of reach: otherwise nothing could be tapped.
    void setReachable(bool reachable);

    /// Covers the screen, from 0 for unseen to 255. A hole stays.
    void setModelLayerOpacity(int opacity);
    void removeModelLayer();
    void addCover(engine::Rect hole, bool withFire);
    bool hasHole() const { return m_holeRect != engine::Rect(); }
    engine::Rect getHole() const { return m_holeRect; }
    /// Frames a place and points at it from an `ArrowAni::Side`; 0 does neither.
    void setArrow(engine::Rect place, int side);

    /// Shows a dialogue, by the ids of its lines.
    void doPlot(const std::string& plot, bool withCover);
    /// Shows a caption, by its key. One that tells of a place on the map or in the city is read when that has come into view, and
    /// takes taps.
    void doPlot1(const std::string& key);
    void revealCaption();
    /// What is tapped in the dialogue; null without one.
    engine::Node* getGuideNode() const;

    // Nothing in the game calls these.
    void addToFlyContainer(engine::Node* node) { m_flyNode->addChild(node); }
    void clearFlyContainer() { m_flyNode->removeAllChildren(); }
    /// Takes words, arrow and flames away too.
    void removeCover();

    int tapsInHole = 0;
    bool swallowAll = false;  // cover or not, hole or not

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    bool keeps(engine::Vec2 place) const;
    void leadOn();
    bool onBackKey();
    void stepAside();
    void shapeCover();
    void addFlames(std::string_view name, engine::Vec2 middle, engine::Vec2 reach);
    void showGoToBtn();  // the button that skips the story
    /// Skips the rest of the opening story.
    void gotoEnd();
    void clearArrow();

    const GuideStep m_step = GuideStep::current();
    engine::Weak<PopupBaseView> m_front;  // the step's own view
    bool m_isAside = false, m_isReachable = true;
    engine::Rect m_holeRect;
    CCSafeObject<ArrowAni> m_arrow;
    CCSafeObject<GuidePlotView> m_caption;
    CCSafeObject<engine::Node> m_cover, m_plotNode, m_flyNode, m_fireNode, m_skipNode;
};
