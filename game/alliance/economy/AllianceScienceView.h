#pragma once

#include "game/alliance/economy/AllianceSciences.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

#include <map>

/// The research of the player's alliance, in floors that fold.
class AllianceScienceView : public PopupBaseView {
public:
    static AllianceScienceView* create() { return engine::makeInitialised<AllianceScienceView>(); }
    bool init();

    void fold(const AllianceSciences::Floor& floor);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    /// Until the player folds or opens it, only the locked floor is folded.
    bool isOpen(const AllianceSciences::Floor& floor) const;
    void fill();
    void updateInfo();
    void updatePoint();
    void onTipBtnClick();

    Sheets m_sheets{Sheet::common(5), Sheet::common(7)};
    int m_shownPoints = 0;
    std::map<int, bool> m_chosenFloors;  // whether the player wants them open
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_contrLabel;
    CCSafeObject<engine::Node> m_listNode;
};
