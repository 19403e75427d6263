/*
 * Turns a march into list rows: resources, soldiers, research and talents. Each add function
 * checks whether its section applies, then adds a title and the rows below it. The soldiers take
 * an extra step: armiesOf() first brings leader, followers and monsters into one common form,
 * Army, so that addArmyInfo() can count and show them alike.
 */
#include "game/buildings/watchtower/MarchRows.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/watchtower/MarchSighting.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/mail/reports/ReportCells.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/Watchtower.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

void TitleCell::setData(const std::string& title, const std::string& subtitle) {
    m_title1->setString(title);
    m_title2->setString(subtitle);
}

void TitleCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_title1, m_title2)); }

void ItemMsgCell::setData(const std::string& picture, const std::string& text, const std::string& figure) {
    showIcon(m_picNode, picture, 60);
    m_msgLabel->setString(text);
    m_numLabel->setString(figure);
}

void ItemMsgCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_picNode, m_msgLabel, m_numLabel)); }

// Looks up picture and name and passes them to the setData() above. An item whose row names no
// icon gets a fixed picture.
void ItemMsgCell::setData(int id, const std::string& figure) {
    auto picture = rowFor(id)->has("icon") ? CCCommonUtils::getIcon(id) : "quest_tianfu.png";
    setData(picture, CCCommonUtils::getNameById(std::to_string(id)), figure);
}

namespace {

/// The part of a march that one lord or one monster leads.
struct Army {
    std::string name, pic;
    // Set for monsters only; it decides whether ArmyInfoCell draws a monster or a lord's portrait.
    std::optional<std::string> monsterLook;
    int level = 0;
    // The number shown beside the army's name. For lords it is the total given in the data, which
    // need not equal the sum of the soldiers listed.
    int64_t size = 0;
    std::vector<std::pair<int, int64_t>> soldiers;

    // Adds to the soldiers already there. An entry names its type under "armyId" or, if it has no
    // such field, under "id".
    void takeSoldiers(const Array* list) {
        for (auto* entry : recordsOf(list))
            soldiers.emplace_back(entry->integer(entry->has("armyId") ? "armyId" : "id"), entry->integer64("count"));
    }
    // The sum of the soldiers listed, and 0 if none are.
    int64_t counted() const {
        int64_t sum = 0;
        for (auto [id, count] : soldiers) sum += count;
        return sum;
    }
};

/// Stands above an army's soldiers.
class ArmyInfoCell : public ListRow {
public:
    ArmyInfoCell() { setLayout("EnemyArmyCell"); }

    void setData(const Army& army) {
        if (army.monsterLook) MarchSighting::showMonster(m_picNode, *army.monsterLook, 84);
        else showPortrait(m_picNode, "", army.pic, 0, 84);
        m_nameLabel->setString(army.name + "  " + levelText(army.level));
        m_numLabel->setString(textFor(Text::marchSoldierCount, CC_CMDITOA(army.size)));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_nameLabel, m_numLabel)); }

    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_nameLabel, m_numLabel;
};

Army leaderOf(const EnemyInfo& march) {
    Army army{.name = MarchSighting::senderOf(march), .pic = march.pic, .level = march.level, .size = march.totalTroops};
    // For a monster's march, uid is the id of a row in the data table, not of a player.
    if (march.type == EnemyInfo::Monster) army.monsterLook = rowFor(march.uid)->text("monster");
    army.soldiers.assign(march.soldiers.begin(), march.soldiers.end());
    return army;
}

// The level is passed in from the march and applies to each of its groups.
Army monstersOf(const Dictionary& group, int level) {
    auto id = group.text("monsterId");
    Army army{.name = CCCommonUtils::getNameById(id), .monsterLook = rowFor(id)->text("monster"), .level = level};
    army.takeSoldiers(group.array("soldiers"));
    // Must come after takeSoldiers(), as it sums up what that has read.
    army.size = army.counted();
    return army;
}

Army followerOf(const Dictionary& member) {
    Army army{.name = nameWithAlliance(member.text("abbr"), member.text("name")),
              .pic = member.text("pic"),
              .level = member.integer("level"),
              .size = member.integer64("totalTroops")};
    army.takeSoldiers(member.array("soldiers"));
    return army;
}

// Lists the armies in the order of their rows. A team of three in a rally gives four armies, the
// leader first. A horde of three groups gives three, because the groups are the whole march and
// there is no leader apart from them. Any other monster's march gives one, even if it has a team.
// The march's params must not be null, which addArmyInfo() checks beforehand.
std::vector<Army> armiesOf(const EnemyInfo& march) {
    auto team = recordsOf(march.params->array("team"));
    bool isHorde = march.monsterCount > 0 && !team.empty();
    std::vector<Army> armies;
    if (!isHorde) armies.push_back(leaderOf(march));
    for (auto* member : team) {
        if (isHorde) armies.push_back(monstersOf(*member, march.level));
        else if (march.type != EnemyInfo::Monster) armies.push_back(followerOf(*member));
    }
    return armies;
}

}  // namespace

void addResourceInfo(ListRows& rows, const EnemyInfo& march) {
    // The kind is tested first, then params before it is read, so a march without them adds
    // nothing.
    if (march.type != EnemyInfo::Transport || !march.params || !march.params->has("tradeRes")) return;
    rows.add<TitleCell>(textFor(Text::marchResources), "");
    for (auto* goods : recordsOf(march.params->array("tradeRes"))) {
        int type = goods->integer("t");
        // Goods with an amount of 0 or less get no row.
        if (int64_t amount = goods->integer64("v"); amount > 0)
            rows.add<ItemMsgCell>(CCCommonUtils::getResourceIconByType(type), CCCommonUtils::getResourceNameByType(type),
                                  CC_CMDITOA(amount));
    }
}

void addArmyInfo(ListRows& rows, const EnemyInfo& march) {
    bool hasSoldiers = isAmong(march.type, {EnemyInfo::Attack, EnemyInfo::Rally, EnemyInfo::RallyMember, EnemyInfo::Monster});
    if (!march.params || !hasSoldiers) return;
    auto armies = armiesOf(march);
    int64_t total = 0;
    // Adds up the listed soldiers rather than the sizes: armies that list 300 and 200 make 500,
    // whatever sizes they state.
    for (auto& army : armies) total += army.counted();

    rows.add<TitleCell>(textFor(Text::soldiersHeading), CC_CMDITOA(total));
    for (auto& army : armies) {
        // A single lord's soldiers follow the title directly, since there is nobody to tell him
        // apart from. Monsters get the extra row even when alone.
        if (armies.size() > 1 || march.type == EnemyInfo::Monster) rows.add<ArmyInfoCell>(army);
        for (auto [id, count] : army.soldiers) rows.add<DetectArmyCell>(std::to_string(id), count);
    }
}

void addScienceInfo(ListRows& rows, const EnemyInfo& march) {
    // The title depends on there being research, so that it never stands over nothing.
    if (!march.science.empty()) rows.add<TitleCell>(textFor(Text::marchResearch), "");
    for (auto [id, level] : march.science) rows.add<ItemMsgCell>(id, CC_ITOA(level));
}

void addAbilityInfo(ListRows& rows, const EnemyInfo& march) {
    if (!march.ability.empty()) rows.add<TitleCell>(textFor(Text::marchTalents), "");
    for (int id : march.ability) rows.add<ItemMsgCell>(id, "");
}
