#pragma once

#include "game/app/SceneController.h"
#include "game/ui/CCAniNode.h"

/// Covers the screen with clouds while one scene takes the place of another.
class SceneTransition : public CCAniNode {
public:
    /// Puts a transition above the running scene; null while another one is there.
    static SceneTransition* createTransition(const SceneRequest& request, bool animated);
    SceneTransition(const SceneRequest& request, bool animated);

    void start();
    /// Ends as if the new scene had announced itself.
    void forceTransitionFinish() { handleFinishMsg(nullptr); }

    void update(float seconds) override;

protected:
    void onEnter() override;

private:
    void onTransitionMiddleFinish();
    bool isMapMissing() const;
    void handleFinishMsg(engine::Object*);
    void playTransitionEnd(float);
    void doFinish();

    SceneRequest m_request;
    bool m_animated;
    float m_waited = -1;  // for the map's pictures, in seconds; negative while not waiting
};
