/*
 * Shows sample rewards for the leagues, two rows with the same gold icon in an open level. init()
 * only sets the title and calls showLeagues(); the base class then calls addLevelContents() while
 * it builds the list.
 */
#include "game/legacy/dragon_battle/DragonBattleRewardView.h"

#include "game/base/LocalController.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

class DragonRewardCell : public ListRow {
public:
    DragonRewardCell() { setLayout("DragonRewardCell"); }
    void setData() { showIcon(m_icon, "ui_gold.png", 84); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_icon)); }

    CCSafeObject<Node> m_icon;
};

}  // namespace

bool DragonBattleRewardView::init() {
    constexpr size_t mostLevels = 3;
    if (!setLayout("DragonBattleRewardView")) return false;
    setTitleName(textFor(Text::dragonBattle));
    // Limits each league to its first three levels, so one with five in the rank table leaves out
    // the last two.
    showLeagues(m_infoList, mostLevels);
    return true;
}

void DragonBattleRewardView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList)); }

void DragonBattleRewardView::addLevelContents(ListRows& rows) const {
    constexpr int samples = 2;
    for (int sample = 0; sample < samples; ++sample) rows.add<DragonRewardCell>();
}
