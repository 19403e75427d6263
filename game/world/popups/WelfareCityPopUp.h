#pragma once

#include "game/ui/popups/PopupBaseView.h"
#include "game/world/marches/MarchTarget.h"
#include "game/world/model/WorldCityInfo.h"

/// Tells what a welfare town still holds, and sends a march or a rally against it.
class WelfareCityPopUp : public PopupBaseView {
public:
    static WelfareCityPopUp* create(const WorldCityInfo& tile) { return engine::makeInitialised<WelfareCityPopUp>(tile); }
    bool init(const WorldCityInfo& tile);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onAttackButton();
    void onAggClick();

    MarchTarget m_target;
    CCSafeObject<engine::Node> m_tileBg, m_picNode;
    CCSafeObject<engine::Label> m_name, m_recoureInfo;
    CCSafeObject<engine::ControlButton> m_attackBtn, m_aggBtn;
};
