#pragma once

#include "game/app/SceneController.h"
#include "game/ui/layout/CCAniNode.h"

/// Covers the screen with clouds while one scene takes the place of another.
class SceneTransition : public CCAniNode {
public:
    /// Puts a transition above the running scene; null while another one is there.
    static SceneTransition* createTransition(const SceneRequest& request, bool animated);
    /// Takes away the transition that is under way, if any: its scene will not come.
    static void cancel();
    static bool isUnderWay();
    SceneTransition(const SceneRequest& request, bool animated);

    void start();
    void update(float seconds) override;

    // Nothing in the game calls these.
    /// Parts the clouds as if the new scene were there.
    void forceTransitionFinish() { handleFinishMsg(); }

private:
    /// Plays a part of the clouds' way, then goes on; at once without clouds.
    void play(std::string_view timeline, void (SceneTransition::*next)());
    void onTransitionMiddleFinish();
    /// Whether the scene's pictures may have to be downloaded first.
    bool needsDownload() const;
    void changeScene();
    void handleFinishMsg();
    void playTransitionEnd(float);
    void doFinish();

    SceneRequest m_request;
    bool m_animated;
    float m_waited = 0;  // for the download
};
