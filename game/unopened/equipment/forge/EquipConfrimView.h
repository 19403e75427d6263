#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

class ListView;

/// Tells what putting a piece on or taking it off would change, and does it.
class EquipConfrimView : public PopupBaseView {
public:
    static EquipConfrimView* create(const std::string& uuid) { return engine::makeInitialised<EquipConfrimView>(uuid); }
    bool init(const std::string& uuid);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showChanges();
    bool isWorn() const;
    void onOKClick();

    std::string m_uuid;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_picNode, m_infoList;
    engine::Weak<ListView> m_list;
    CCSafeObject<engine::Label> m_nameLabel;
    CCSafeObject<engine::ControlButton> m_okBtn;
};
