/*
 * Shows the details of one enemy march as a list under the title of a building. init() picks the
 * march by its index in the controller's enemies, linesOf() turns it into rows, and the list view
 * shows them. The rows hold finished texts, so they don't follow later changes of the march. A
 * talent's row also keeps the march's data, because a tap on it builds the general from them.
 */
#include "game/buildings/watchtower/EnemyInfoMoreView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/watchtower/MarchRows.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/models/State.h"
#include "game/models/world/EnemyInfo.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/EnemyInfoController.h"

using namespace engine;

namespace {

class EnemyMsgCell : public ListRow {
public:
    EnemyMsgCell() { setLayout("EnemyMsgCell"); }
    void setData(const std::string& text) { m_msgLabel->setString(text); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.member("m_msgLabel", m_msgLabel); }

    CCSafeObject<Label> m_msgLabel;
};

/// A talent of the march's general, which leads to its tree.
class AbilityCell : public ItemMsgCell {
public:
    // Hides the setData() of the base class, which it calls for the picture and name; talents have
    // no figure, so that text is empty.
    void setData(int abilityId, Dictionary* march) {
        ItemMsgCell::setData(abilityId, "");
        m_abilityId = abilityId;
        // Held by the row itself, so the data are still there when the player taps, however the
        // controller's lists have changed by then.
        m_march = march;
    }

    void onTapped() override {
        // Without the level for talents, the player gets a message instead of the talent tree.
        if (!hasLevelFor("talent")) YesNoDialog::showYesDialog(textFor("S000250"));
        else
            openFullView(
                GeneralSkillListPopUpView::createForStranger(make<GeneralInfo>(m_march.get()), std::to_string(m_abilityId)));
    }

private:
    int m_abilityId = 0;
    CCSafeObject<Dictionary> m_march;
};

std::string purposeOf(const EnemyInfo& march) {
    static const std::map<int, const char*> keys{{EnemyInfo::Attack, "108607"},
                                                 {EnemyInfo::Scout, "108605"},
                                                 {EnemyInfo::Transport, "108606"},
                                                 {EnemyInfo::Rally, "108608"},
                                                 {EnemyInfo::RallyMember, "108609"}};
    // A kind without a key, such as a monster's march, gives an empty text. It is asked for first
    // because `at` throws for a key that is missing.
    return keys.contains(march.type) ? textFor(keys.at(march.type)) : "";
}

ListRows linesOf(const EnemyInfo& march) {
    ListRows rows;
    rows.add<TitleCell>(textFor("108592", march.name), "");
    for (auto& line : {textFor("108595", "", ""), textFor("108597", march.xyText), textFor("108598", purposeOf(march)),
                       textFor("108599", CCCommonUtils::timeStampToDate(march.arrivalTimeRaw)),
                       textFor("102272", CC_ITOA(march.level)), textFor("108600", CC_CMDITOA(march.totalTroops))})
        rows.add<EnemyMsgCell>(line);
    for (auto [id, count] : march.soldiers) rows.add<ItemMsgCell>(id, CC_CMDITOA(count));
    rows.add<EnemyMsgCell>(textFor("108602", CC_CMDITOA(march.power)));
    // This title and the one for talents are added even if nothing follows them, unlike those of
    // addScienceInfo() and addAbilityInfo().
    rows.add<TitleCell>(textFor("108604"), "");
    for (auto [id, level] : march.science) rows.add<ItemMsgCell>(id, CC_ITOA(level));
    rows.add<TitleCell>(textFor("108603", ""), "");
    rows.addAll<AbilityCell>(march.ability, march.params);
    return rows;
}

}  // namespace

bool EnemyInfoMoreView::init(int index, int buildingKey) {
    auto& enemies = EnemyInfoController::getInstance()->enemies;
    // The index is checked before the layout is loaded, and the layout is loaded before m_infoList
    // is used below. The index counts in the order that enemies has at this moment, so it should
    // be taken from the list just before the view is opened.
    if (index < 0 || index >= int(enemies.size()) || !setLayout("EnemyInfoMoreView")) return false;
    setTitleOfBuilding(this, buildingKey);
    ListView::create(m_infoList)->show(linesOf(enemies[index]));
    return true;
}

void EnemyInfoMoreView::bindLayout(LayoutBinder& layout) { layout.member("m_infoList", m_infoList); }
