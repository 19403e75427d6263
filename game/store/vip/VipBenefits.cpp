/*
 * Holds what the VIP screens share: the row for one benefit of a level, the player's level by
 * points, and the way to the items that activate VIP. Values come from a level's row in VipUtil; a
 * benefit that is zero there gets no row.
 */
#include "game/store/vip/VipBenefits.h"

#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/VipUtil.h"
#include "game/items/use/UseToolView.h"
#include "game/models/State.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

class VipEffectCell : public ListRow {
public:
    VipEffectCell() { setLayout("VipEffectCell"); }

    void setData(const VipBenefit& benefit, int64_t value) {
        showIcon(m_picNode, benefit.picture, 46);
        m_nameText->setString(textFor(benefit.name, ""));
        m_valueText->setString(VipUtil::getTypeValStr(benefit.key, value));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_nameText, m_valueText)); }

    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_nameText, m_valueText;
};

/// The free minutes include those that everybody has: so many will be free.
int64_t valueOf(int level, std::string_view benefit) {
    int64_t value = VipUtil::getVipItemValueByKey(VipUtil::rowOf(level), benefit);
    // The row holds minutes and the setting seconds. With 300 free seconds for everybody, a level
    // that brings 10 minutes shows 15; one that brings none stays at 0 and so gets no row.
    return benefit == "speedup" && value > 0 ? value + city().settings.freeSpeedUpSeconds / 60 : value;
}

}  // namespace

void addVipBenefit(ListRows& rows, int level, const VipBenefit& benefit) {
    if (int64_t value = valueOf(level, benefit.key); value > 0) rows.add<VipEffectCell>(benefit, value);
}

// Held to the top level, however many points the player has, because callers use it to pick a row
// and a page.
int ownVipLevel() { return std::min(VipUtil::getVipLevel(player().score), VipUtil::topLevel); }

void offerVipTime() { openFullView(UseToolView::create("use.vip.activity", nullptr, Text::activateVip)); }
