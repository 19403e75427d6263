#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Label.h"
#include "game/common/NewMark.h"
#include "game/ui/lists/ListRows.h"

class ArmyInfo;

/// One type of soldier in a grid: its picture, its numbers and the way to its details. A tap ends the hand of a
/// quest that points here, and the mark of a new type; what else it means is up to the list.
class RoomArmyMainItem : public ListRow {
public:
    enum class Purpose { Overview, Training, Promotion };

    RoomArmyMainItem() { setLayout("roomCampSoldier.csb"); }
    void setData(const std::string& id, Purpose purpose, const std::string& chosenId = {});
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Shows the soldier as he stands on the battlefield, in place of his picture.
    void showFigure(bool isWanted);
    void showMarks(const ArmyInfo& type, Purpose purpose);
    void onDetailsClick();
    bool isQuestTarget() const;
    NewMark newMark() const { return {m_id, "soldier"}; }

    std::string m_id;
    CCSafeObject<engine::ImageView> m_frame, m_icon;
    CCSafeObject<engine::Label> m_name, m_count, m_strength;
    CCSafeObject<engine::Node> m_selection, m_newMark, m_promoteMark, m_handPlace;
    CCSafeObject<engine::ControlButton> m_details;
};
