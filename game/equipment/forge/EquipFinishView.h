#pragma once

#include "engine/widgets/CheckBox.h"
#include "game/equipment/EquipmentLook.h"
#include "game/models/lord/EquipInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// Announces what the forge has made, and tells the alliance of it when it closes.
class EquipFinishView : public PopupBaseView {
public:
    static EquipFinishView* create(int itemId) { return engine::makeInitialised<EquipFinishView>(itemId); }
    bool init(int itemId);
    /// Sets the place of the body that the player has been looking at.
    void setCurPopType(int site) { m_shownSite = site; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    const EquipmentInfo& piece() const;
    void playBombEff();
    void playParticle();
    bool isOpening() const;
    void onShareClick();
    void onClickGoToBtn();

    int m_itemId = 0, m_shownSite = -1;
    bool m_mayBeShared = false;
    PropertyLines m_properties;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_iconNode, m_starsNode, m_finishShareNode, m_popNode;
    CCSafeObject<engine::Label> m_nameLabel, m_levelLabel;
    CCSafeObject<engine::CheckBox> m_checkBox;
};
