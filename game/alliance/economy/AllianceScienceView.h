#pragma once

#include <set>

#include "game/alliance/economy/AllianceSciences.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The research of the player's alliance, in floors that fold.
class AllianceScienceView : public PopupBaseView {
public:
    static AllianceScienceView* create() { return engine::makeInitialised<AllianceScienceView>(); }
    bool init();

    void fold(int floor);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    bool isOpen(const AllianceSciences::Floor& floor) const { return floor.isLocked == m_turnedFloors.contains(floor.number); }
    void updateInfo();
    void updatePoint();
    void onTipBtnClick();

    Sheets m_sheets{Sheet::common(5), Sheet::common(7)};
    int m_shownPoints = 0;
    std::set<int> m_turnedFloors;  // those that are not as at first, when only the locked one is folded
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_contrLabel;
    CCSafeObject<engine::Node> m_listNode;
};
