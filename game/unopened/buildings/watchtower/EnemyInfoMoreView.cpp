/*
 * Shows one march seen from the watchtower as a list: who comes and when, the soldiers, power,
 * research and talents. init picks the march by its index in watchtower().enemies, and linesOf
 * turns it into rows in the order they appear. The list is filled once, in init, so it shows the
 * march as it was at that moment. Tapping a talent opens the skill tree of the march's general.
 */
#include "game/unopened/buildings/watchtower/EnemyInfoMoreView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/buildings/watchtower/MarchRows.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/models/State.h"
#include "game/models/world/EnemyInfo.h"
#include "game/texts/castle/Watchtower.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

class EnemyMsgCell : public ListRow {
public:
    EnemyMsgCell() { setLayout("EnemyMsgCell"); }
    void setData(const std::string& text) { m_msgLabel->setString(text); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_msgLabel)); }

    CCSafeObject<Label> m_msgLabel;
};

/// A talent of the march's general, which leads to its tree.
class AbilityCell : public ItemMsgCell {
public:
    // Keeps the march's data along with the talent, because GeneralInfo is made from it only when
    // the cell is tapped.
    void setData(int abilityId, Dictionary* march) {
        ItemMsgCell::setData(abilityId, "");
        m_abilityId = abilityId;
        m_march = march;
    }

    void onTapped() override {
        if (GeneralSkillListPopUpView::tellIfNotOpenYet()) return;
        openFullView(GeneralSkillListPopUpView::createForStranger(make<GeneralInfo>(m_march.get()), std::to_string(m_abilityId)));
    }

private:
    int m_abilityId = 0;
    CCSafeObject<Dictionary> m_march;
};

// A type that is not listed gives an empty purpose; contains is asked first because at throws on a
// missing key.
std::string purposeOf(const EnemyInfo& march) {
    static const std::map<int, const char*> keys{{EnemyInfo::Attack, Text::sightingAttack},
                                                 {EnemyInfo::Scout, Text::sightingScouting},
                                                 {EnemyInfo::Transport, Text::sightingResources},
                                                 {EnemyInfo::Rally, Text::sightingRally},
                                                 {EnemyInfo::RallyMember, Text::sightingRallyMember}};
    return keys.contains(march.type) ? textFor(keys.at(march.type)) : "";
}

ListRows linesOf(const EnemyInfo& march) {
    ListRows rows;
    rows.add<TitleCell>(textFor(Text::marchOfPlayer, march.name), "");
    for (auto& line : {textFor(Text::enemyArmySighted, "", ""), textFor(Text::enemyComesFrom, march.xyText),
                       textFor(Text::enemyPurpose, purposeOf(march)),
                       textFor(Text::enemyArrivesAt, CCCommonUtils::timeStampToDate(march.arrivalTimeRaw)),
                       levelText(march.level), textFor(Text::enemySoldierCount, CC_CMDITOA(march.totalTroops))})
        rows.add<EnemyMsgCell>(line);
    // Soldiers and research share ItemMsgCell: the id goes first, and the count or the level
    // follows as text.
    for (auto [id, count] : march.soldiers) rows.add<ItemMsgCell>(id, CC_CMDITOA(count));
    rows.add<EnemyMsgCell>(textFor(Text::enemyPower, CC_CMDITOA(march.power)));
    rows.add<TitleCell>(textFor(Text::enemyResearch), "");
    for (auto [id, level] : march.science) rows.add<ItemMsgCell>(id, CC_ITOA(level));
    rows.add<TitleCell>(textFor(Text::enemyTalents, ""), "");
    // Makes an AbilityCell for each talent and gives them all the same march.params, from which a
    // tap builds the general.
    rows.addAll<AbilityCell>(march.ability, march.params);
    return rows;
}

}  // namespace

bool EnemyInfoMoreView::init(int index, int buildingKey) {
    auto& enemies = watchtower().enemies;
    // With three marches the index runs from 0 to 2, and an empty list refuses every index. The
    // bounds are checked before the layout is loaded, and enemies[index] below relies on them.
    if (index < 0 || index >= int(enemies.size()) || !setLayout("EnemyInfoMoreView")) return false;
    setTitleOfBuilding(this, buildingKey);
    // Has to follow setLayout, which binds m_infoList. The list is not kept in a member, as
    // nothing here fills it again.
    ListView::create(m_infoList)->show(linesOf(enemies[index]));
    return true;
}

void EnemyInfoMoreView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList)); }
