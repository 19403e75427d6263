#pragma once

#include "engine/draw/Sprite.h"
#include "engine/widgets/Label.h"
#include "game/hud/HudNodes.h"

/// The player's head with level, experience, stamina and VIP state, and the badge that calls him to his lord.
class HudPlayer : public engine::Object {
public:
    explicit HudPlayer(const HudNodes& nodes);

    void showLevel();
    /// Shows the experience, and asks the server for the next level once there is enough.
    void followExperience();
    void refreshVIPStatus();
    void onUpdateStamine();
    void onChangePic();
    void updateHeadTips();

    /// Stops waiting for the end of the VIP state, which the HUD need not notice while it isn't shown.
    void stopWaiting();

private:
    /// A bar that is cut, not squeezed.
    struct Bar {
        explicit Bar(engine::Sprite* sprite) : sprite(sprite), full(sprite->getTextureRect()) {}
        void show(double share);
        CCSafeObject<engine::Sprite> sprite;
        engine::Rect full;
    };

    void countEarnings();
    void askForLevel();
    void onVipEnd(float) { refreshVIPStatus(); }

    const HudNodes& m_nodes;
    CCSafeObject<engine::Label> m_level, m_vipText;
    Bar m_expBar, m_stamineBar;
    int m_levelRequests = 0, m_levelOfRequests = 0;
    int64_t m_expOfRequests = 0;
    bool m_isAskingForLevel = false;
};
