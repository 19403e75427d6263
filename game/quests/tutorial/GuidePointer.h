#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"
#include "game/quests/tutorial/GuideStep.h"

class GuideView;

/// Looks for the target of one step until it is there, and keeps the overlay's hole and arrow on it.
class GuidePointer : public engine::Object {
public:
    GuidePointer(GuideStep step, GuideView* view);
    ~GuidePointer() override;

    void start();
    void stop();
    /// The step's target; null while it is sought.
    engine::Node* getTarget() const { return m_guideNode; }
    /// Whether the target is sought again. What is drawn on the map always comes back.
    bool hasLostTarget() const;

private:
    void getPositionNode(float = 0);  // seeks the target
    void movingCallBack(float);
    void addGuideView();  // follows the target from now on
    void follow(float = 0);

    GuideStep m_step;
    CCSafeObject<GuideView> m_view;  // null once the step is over
    CCSafeObject<engine::Node> m_guideNode;
    std::optional<engine::Rect> m_place;
};
