/*
 * Builds lists of soldiers or monsters from what the server tells. One source is the details of
 * marches, split into groups; the other is a text of defenders. Both become groups of id and
 * count, which addGroup() turns into rows and showList() puts into a list below the holder's upper
 * edge.
 */
#include "game/world/marches/TroopInformation.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/common/texts/Names.h"
#include "game/models/State.h"
#include "game/texts/world/MarchMap.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

constexpr float listWidth = 530;

// The bar above a group, with a name and the group's total.
class TroopTitle : public ListRow {
public:
    TroopTitle() { setLayout("TroopTitle"); }
    void setData(const std::string& name, int64_t total) {
        showFitted(m_nameTxt, name);
        m_numTxt->setString(textFor(Text::troopsTotal) + ": " + CC_CMDITOA(total));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_nameTxt, m_numTxt)); }

    Sheets m_sheets{Sheet::common(204)};
    CCSafeObject<Label> m_nameTxt, m_numTxt;
};

void addGroup(ListRows& rows, const std::vector<MarchSoldierDetail>& group, const TroopInformation::Look& look) {
    // The total is summed in a pass of its own because the title row comes before the cells:
    // counts of 200 and 50 give 250.
    int64_t total = 0;
    for (auto& soldiers : group) total += soldiers.count;
    // The name is taken from the group's last entry; an empty group gets a blank name and a total
    // of 0.
    if (look.showTitle) rows.add<TroopTitle>(group.empty() ? "" : group.back().name, total);
    for (auto& soldiers : group) {
        if (look.gridMode) rows.add<TroopArmyCellSec>(soldiers.armyId, soldiers.count, look.background);
        else rows.add<TroopArmyCell>(soldiers.armyId, soldiers.count, look.background);
    }
    rows.addSpace(4);
}

ListView* showList(Node* holder, ListRows rows, float height) {
    // With the anchor on the upper edge, a later change of height moves the lower edge and leaves
    // the top in place.
    holder->setAnchorPoint({0.5f, 1});
    holder->setContentSize({listWidth, height});
    auto* list = ListView::create(holder);
    list->show(std::move(rows));
    return list;
}

}  // namespace

TroopArmyCell::TroopArmyCell(std::string_view layout, float iconSize) : m_iconSize(iconSize) { setLayout(layout); }

void TroopArmyCell::setData(const std::string& id, int64_t count, bool hasBackground) {
    // Which sheet holds the picture depends on the id, so it is chosen here and not among the
    // row's fixed sheets.
    Sheets picture{sheetOfSoldier(intOf(id))};
    showIcon(m_iconNode, CCCommonUtils::getIcon(id), m_iconSize);
    m_nameTxt->setString(CCCommonUtils::getNameById(id));
    m_numTxt->setString(CC_CMDITOA(count));
    m_background->setVisible(hasBackground);
}

void TroopArmyCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_nameTxt, m_numTxt, m_iconNode, m_background)); }

TroopInformation::TroopInformation(const Details& marches, const Look& look) {
    ListRows rows;
    for (auto* detail : marches) {
        MarchDetailInfo march;
        march.setInfo(detail);
        for (auto& [number, group] : march.soldierGroups) addGroup(rows, group, look);
    }
    // The height of 350 stays for a list that scrolls; a fixed view replaces it below.
    auto* list = showList(this, std::move(rows), 350);
    if (!look.fixedView) return;
    // The height of the content can be read here because showList() has already filled in the
    // rows. Node and list both take it, so nothing is left to scroll.
    setContentSize({listWidth, list->getContainer()->getContentSize().height});
    list->setContentSize(getContentSize());
    list->setScrollEnabled(false);
}

MonstersInformation::MonstersInformation(std::string_view defenders, float height) {
    std::vector<MarchSoldierDetail> monsters;
    // The text "107000;200|107100;50" gives two entries, 200 of the first id and 50 of the second.
    for (auto& [id, count] : rowsIn<std::string, int>(defenders, "|;", rows::OrMore)) {
        auto* type = findIn(state().armyList, id);
        bool hasLook = type && !type->monsterId.empty();
        // A type with a `monsterId` is shown under that id; an unknown type, or one without it,
        // keeps the id from the text.
        monsters.push_back({hasLook ? type->monsterId : id, count});
    }
    ListRows rows;
    // `showTitle` keeps its default, so a bar with the total heads the defenders.
    addGroup(rows, monsters, {.background = true});
    showList(this, std::move(rows), height);
}
