#pragma once

#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"
#include "game/ui/viewport/VqViewport.h"

struct ServerListInfo;

/// Base of the maps that cover the world map and lead to a place on it. The world map holds still meanwhile.
class KingdomOverview : public PopupBaseView, public ITouchDelegate {
public:
    HudTitle hudTitle() const override { return HudTitle::Kingdom; }

protected:
    /// The layout has a node "m_content", which is what the player drags.
    bool initOverview(std::string_view layout);
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    void setSceneSize(engine::Size size);
    /// Takes no touches for a while, then goes on.
    void holdStill(float seconds, std::function<void()> then = {});
    /// Closes everything, and shows a kingdom's middle, or the player's city in his own.
    static void leaveTo(int kingdom);

    CCSafeObject<engine::Node> m_content;
    CCSafeObject<VqViewport> m_viewport;

private:
    bool onTouchBegan(engine::Touch*) override { return m_isHoldingStill; }

    Sheets m_sheets{Sheet::common(10), Sheet::common(208)};
    bool m_isHoldingStill = false;
};

/// The flag that the player is shown for a kingdom's "banner".
engine::SpriteFrame* flagOfKingdom(const ServerListInfo& kingdom);
