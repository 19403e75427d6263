#pragma once

#include "engine/widgets/EditBox.h"
#include "game/models/world/OfficeInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// The king renames his kingdom. The server judges a name while he types it.
class KingdomNameChangeView : public PopupBaseView, public engine::EditBoxDelegate {
public:
    static KingdomNameChangeView* create(OfficeInfo* king) { return engine::makeInitialised<KingdomNameChangeView>(king); }
    bool init(OfficeInfo* king);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxChanged(engine::EditBox* box, const std::string& text) override;
    void checkName();
    void judge(bool isFit);

    void onChangeNameClick();
    /// Asks once more.
    void confirmFun1();
    /// Renames the kingdom.
    void confirmFun2();
    void modifyNameSuccess();

    CCSafeObject<OfficeInfo> m_king;
    std::string m_candidate;  // what the king is asked about
    CCSafeObject<engine::NineSlice> m_clickArea;
    CCSafeObject<engine::EditBox> m_editBox;
    CCSafeObject<engine::Node> m_nameOkNode;
    /// How long the name may be, and how often it may be chosen.
    CCSafeObject<engine::Label> m_tip2;
    CCSafeObject<engine::ControlButton> m_nameBtn;
};
