/*
 * Holds generals with their skill trees, and reads skill cooldowns, level-up gifts and attributes.
 * A general is built in two steps: addAbility creates the skills of each tree from the data table
 * with no points, then applyAbilities enters the points spent. Later updates through
 * updateGeneralData touch only plain values and leave the trees alone. A skill knows its general
 * just by uid and looks it up in the shared state, so isLocked depends on the general being stored
 * there.
 */
#include "game/models/lord/GeneralInfo.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/models/Fields.h"
#include "game/models/lord/SkillNeeds.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;

GeneralSkillInfo* GeneralSkillInfo::create(const std::string& skillId, int totalPoint, const std::string& generalUid,
                                           const std::string& abilityId) {
    auto* skill = make<GeneralSkillInfo>();
    skill->skillId = skillId;
    skill->totalPoint = totalPoint;
    skill->generalUid = generalUid;
    skill->abilityId = abilityId;
    // init finds the data table's row by skillId, so the id has to be set before it.
    skill->init();
    return skill;
}

void GeneralSkillInfo::init() {
    auto* item = rowFor(skillId);
    readAll(item, {{"max_lv", maxLv}, {"type", skillType}, {"type_value", typeValue}});
    baseValues = numbersIn<float>(item->text("base"), "|");
    addValues = numbersIn<float>(item->text("add"), "|");
    para1Values = numbersIn<int>(item->text("para1"), "|");
    desValues = CCCommonUtils::splitString(item->text("des_value"), "|");
}

// Points already spent keep a skill open whatever it needs. Otherwise one fulfilled need is
// enough: with 3 points in one skill or 5 in another, 5 in the second open it even if the first
// has none. A skill without needs is open, and one whose general is not known is locked.
bool GeneralSkillInfo::isLocked() const {
    if (generalUid.empty()) return true;
    if (totalPoint > 0) return false;
    auto& generals = state().generals;
    auto general = generals.find(generalUid);
    if (general == generals.end()) return true;
    auto needs = needsOfSkill(skillId);
    return !needs.empty() && std::ranges::none_of(needs, [&](auto& needed) {
        // Needs are looked up in the skill's own tree; a needed skill that is not found there
        // counts as not fulfilled.
        auto* skill = general->second.getSkill(abilityId, needed.skillId);
        return skill && skill->totalPoint >= needed.points;
    });
}

GeneralInfo::GeneralInfo(const Dictionary* data) {
    readPresent(data, {{"generalId", generalId},
                       {"level", level},
                       {"att", att},
                       {"defence", defence},
                       {"exp", exp},
                       {"maxExp", maxExp},
                       {"status", status},
                       {"uuid", uuid},
                       {"maxForces", maxForces},
                       {"pos", pos},
                       {"hp", hp},
                       {"num", num},
                       {"rank", rank}});
    // The order matters here: the uuid must be read before the trees are built, because each skill
    // takes it over, and the trees must exist before points can be entered into them.
    for (auto* tree : abilityTrees) addAbility(tree);
    applyAbilities(data->array("ability"));
}

/// Reads a general's trees. An entry either lists those to choose from ("ids") or has the points spent in one, by skill.
void GeneralInfo::applyAbilities(const Array* entries) {
    for (auto* points : recordsOf(entries)) {
        if (points->has("ids")) {
            ids = CCCommonUtils::splitString(points->text("ids"), "|");
            continue;
        }
        auto tree = skills.find(points->text("id"));
        // Points for a tree that this general does not have are ignored.
        if (tree == skills.end()) continue;
        // The loop goes over the known skills and not over the entry, so other keys such as "id"
        // do no harm and a skill that the entry leaves out keeps its points.
        for (auto& [skillId, skill] : tree->second) points->readIfPresent(skillId, skill->totalPoint);
    }
}

// The second parameter has no effect. Neither the uuid nor the generalId is read here, so an
// update cannot turn one general into another.
void GeneralInfo::updateGeneralData(const Dictionary* data, bool) {
    readFilled(data, {{"maxForces", maxForces},
                      {"level", level},
                      {"exp", exp},
                      {"maxExp", maxExp},
                      {"att", att},
                      {"defence", defence},
                      {"status", status},
                      {"hp", hp},
                      {"color", color},
                      {"rank", rank}});
}

void GeneralInfo::addAbility(const std::string& abilityId) {
    auto* ability = rowFor(abilityId);
    auto skillIds = CCCommonUtils::splitString(ability->text("skill"), "|");
    // Leaving before the map is touched keeps a tree without skills out of both skills and
    // abilityIds.
    if (skillIds.empty()) return;
    auto positions = CCCommonUtils::splitString(ability->text("position"), "|");
    auto relations = CCCommonUtils::split(ability->text("relation"), "|");  // a skill that leads nowhere has an empty one

    auto& tree = skills[abilityId];
    // Skills, positions and relations belong together by index, so an empty relation has to keep
    // its place in the list. A skill beyond the end of a shorter list is still created, but
    // without a position or followers.
    for (size_t i = 0; i < skillIds.size(); ++i) {
        auto* skill = GeneralSkillInfo::create(skillIds[i], 0, uuid, abilityId);
        if (i < positions.size()) {
            auto position = CCCommonUtils::getPointByString(positions[i], ";");
            skill->place.x = position.x;
            skill->place.y = position.y;
        }
        if (i < relations.size()) skill->place.next = CCCommonUtils::splitString(relations[i], ";");
        tree[skillIds[i]] = skill;
    }
    abilityIds.push_back(abilityId);
}

// Gives null for a tree that the general does not have; callers test the result before using it.
GeneralSkillInfo* GeneralInfo::getSkill(const std::string& abilityId, const std::string& skillId) const {
    auto* tree = findIn(skills, abilityId);
    return tree ? findObjectIn(*tree, skillId) : nullptr;
}

// An unknown tree counts as 0 points.
int GeneralInfo::getUsePoint(const std::string& abilityId) const {
    int points = 0;
    if (auto* tree = findIn(skills, abilityId)) {
        for (auto& [id, skill] : *tree) points += skill->totalPoint;
    }
    return points;
}

bool GeneralInfo::checkHaveStudy(const std::string& skillId) const {
    for (auto* tree : abilityTrees) {
        // The first tree that has the skill decides: with 0 points there the answer is false, and
        // later trees are not searched.
        if (auto* skill = getSkill(tree, skillId)) return skill->totalPoint > 0;
    }
    return false;
}

std::string GeneralInfo::getAbilityBySkillId(const std::string& skillId) const {
    // The first tree is not searched, as it is the answer for whatever the other two lack. A skill
    // that is in no tree gives it too, so the result does not prove that the skill exists.
    for (auto* tree : {abilityTrees[2], abilityTrees[1]}) {
        if (getSkill(tree, skillId)) return tree;
    }
    return abilityTrees[0];
}

void SkillCDInfo::parse(const Dictionary* data) {
    readPresent(data,
                {{"uuid", uuid}, {"ownerId", ownerId}, {"skillId", skillId}, {"stat", stat}, {"actTime", gameClock(actTime)}});
    readAll(data, {{"startTime", gameClock(startTime)}, {"endTime", gameClock(endTime)}});
}

// The id comes from the caller, who used it to find the row, and is not read from the row itself.
void LordLevelItem::read(const std::string& itemId, const Dictionary* item) {
    id = itemId;
    readAll(item, {{"name", name},
                   {"description", description},
                   {"micon", micon},
                   {"icon", icon},
                   {"unLockLevel", unLockLevel},
                   {"percent", percent},
                   {"count", count}});
}

PlayerSkillInfo* PlayerSkillInfo::create(const std::string& id) {
    auto* skill = make<PlayerSkillInfo>();
    skill->read(id, groupFor("playSkill")->dictionary(id));
    return skill;
}

LeveUpInfo* LeveUpInfo::create(const std::string& id) {
    auto* item = groupFor("LevelupGiftCell")->dictionary(id);
    auto* gift = make<LeveUpInfo>();
    // The fields shared with player skills are read in one place; only roleId is particular to
    // gifts.
    gift->read(id, item);
    gift->roleId = item->text("roleId");
    return gift;
}

AttributeInfo::AttributeInfo(const Dictionary* item) {
    // A row without an id leaves all fields at their defaults.
    if (!item->has("id")) return;
    readAll(item, {{"id", id},
                   {"area", area},
                   {"type", type},
                   {"effect", effect},
                   {"show", show},
                   {"buff", buff},
                   {"name", name},
                   {"icon", icon},
                   {"description", description},
                   {"mail_order", mailOrder}});
    // Looks for the word anywhere in the text, so an "attack_defend" that holds both words sets
    // both flags.
    auto names = [&](const char* key, std::string_view word) { return item->text(key).find(word) != std::string::npos; };
    showInMail = names("where", "mail");
    isAttack = names("attack_defend", "attack");
    isDefend = names("attack_defend", "defend");
}

// Nothing in the game calls these.

bool GeneralSkillInfo::canConnect(const std::string& from) const {
    // Only a known shortage blocks the connection: if 5 points are needed in the given skill, 3
    // give false and 5 give true. It is also true if the skill is not among the needs or is in
    // neither of the two trees. The points are those of the first general in the map, whichever
    // general this skill belongs to.
    auto& generals = state().generals;
    if (generals.empty()) return true;
    auto& general = generals.begin()->second;
    return std::ranges::none_of(needsOfSkill(skillId), [&](auto& needed) {
        if (needed.skillId != from) return false;
        auto* skill = general.getSkill(abilityTrees[0], from);
        if (!skill) skill = general.getSkill(abilityTrees[1], from);
        return skill && skill->totalPoint < needed.points;
    });
}

void GeneralInfo::setXMLGeneralInfo(const std::string& id) {
    generalId = id;
    name = CCCommonUtils::getNameById(id);
    level = 1;
    exp = 0;
    maxExp = 25;

    auto* item = groupFor("general")->dictionary(id);
    auto& config = state().generalConfig;
    readAll(item, {{"color", color}, {"captain", hp}, {"open", open}, {"ability", ability}});
    // Level must be set by now. At level 1, a heroUpAttack of 2 and an "attack" of 10 give (1 + 2)
    // * 10 = 30; fractions are cut off.
    att = int((level + config.heroUpAttack) * item->number("attack"));
    defence = int((level + config.heroUpDefense) * item->number("defense"));
    if (auto cost = fieldsIn<int, int64_t>(item->text("cost"), ";")) std::tie(costType, costValue) = *cost;
    // The ability has just been read from the row. The new skills take the uuid as it is at this
    // moment, and while that is empty isLocked holds them locked.
    addAbility(ability);
}

std::string GeneralInfo::getName() const { return CCCommonUtils::getNameById(generalId); }
std::string GeneralInfo::getDesc() const { return textFor(rowFor(generalId)->text("description")); }

std::string GeneralInfo::getCostName(int type) const {
    constexpr int firstText = 108639;
    // The names are consecutive text keys, so type 2 gives 108641. Types outside 0 to 5 have no
    // name.
    return type >= 0 && type <= 5 ? textFor(std::to_string(firstText + type)) : "";
}

int GeneralInfo::getAbilityIndex(const std::string& id) const {
    // An empty id gives the number of trees, one past the last index. An unknown id gives 0, the
    // same as the first tree.
    if (id.empty()) return int(abilityIds.size());
    auto found = std::ranges::find(abilityIds, id);
    return found == abilityIds.end() ? 0 : int(found - abilityIds.begin());
}
