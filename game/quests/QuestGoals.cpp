/*
 * Builds goals for the coming levels of buildings and research and keeps them by id in three maps,
 * next to the quests added one by one. The two reset methods empty and refill the level maps from
 * the player's present levels, so a state or reward set on such a goal is lost with it.
 * getShowQuest then sorts the ids of all three maps into groups by sortValue. questGroupConfig has
 * to be filled before building goals are made, or they are built from an empty row.
 */
#include "game/quests/QuestGoals.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/HighestLevels.h"
#include "game/common/texts/Names.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/texts/quests/Quests.h"

using namespace engine;
using namespace CCCommonUtils;

namespace {

constexpr int goalsAhead = 5, lastResearchLevel = 9;
// Times the level less one, this is added to the row's "recommend", so lower levels come first
// while "recommend" stays between 0 and a million. Level 2 with 30 gives 1,000,030 and stands
// behind level 1 with 500.
constexpr int64_t weightOfLevel = 1'000'000;

QuestGoals::Goal* createGoal(const std::string& id, int state, int type, const Dictionary* item) {
    auto* goal = make<QuestGoals::Goal>();
    goal->id = id;
    goal->state = state;
    goal->type = type;
    goal->order1 = item->integer("order1");
    goal->sortValue = item->integer("recommend");
    return goal;
}

/// The goal that a row of the data table describes.
QuestGoals::Goal* goalOfRow(const std::string& id, const std::string& rowId, int state, int type) {
    auto* item = rowFor(rowId);
    auto* goal = createGoal(id, state, type, item);
    goal->nameText = getNameById(rowId);
    if (item->has("target")) goal->targetText = textFor(item->text("target"));
    if (item->has("description")) goal->description = textFor(item->text("description"));
    return goal;
}

/// Of two text keys the first is for building, the second for all further levels.
std::string textForLevel(const std::string& keys, int level) {
    // With "a|b", level 1 takes a, and level 4 takes b with "4" passed twice. A single key is both
    // front and back, so it serves all levels.
    auto choices = splitString(keys, "|");
    if (choices.empty()) return {};
    return level == 1 ? textFor(choices.front()) : textFor(choices.back(), std::to_string(level), std::to_string(level));
}

}  // namespace

std::string QuestGoals::getTypeIcon(int type) { return numbered("quest_icon_%d.png", type); }

std::string QuestGoals::getTypeName(int type) {
    constexpr std::array keys = {Text::questKindBuildings,   Text::questKindMain, Text::rewardIsWaiting,
                                 Text::congratulationsTitle, Text::questKindArmy, Text::questKindPlain,
                                 Text::questFinished};
    // A negative type turns into a huge size_t and so gives the empty name too.
    return size_t(type) < keys.size() ? textFor(keys[size_t(type)]) : "";
}

std::string QuestGoals::getQuestIcon(const QuestInfo* quest) const {
    if (quest->type == QuestType::Side) return rowFor(rowFor(quest->id)->text("para1"))->text("ico") + ".png";
    auto group = questGroupConfig.lower_bound(int(integerOf(quest->id) / 100 * 100));
    if (quest->type != BuildingKind || group == questGroupConfig.end()) return "temp_icon.png";
    return fmt::format("{}_{}.png", rowFor(group->second->text("para1"))->text("pic"), player().country);
}

QuestGoals::Goal* QuestGoals::getQuestFormMapById(const std::string& id) const {
    // An added building quest can have the same id as a computed level goal. It is found first, so
    // it is the one whose state and rewards change.
    for (auto* goals : {&buildingQuests, &buildingLevelQuests, &researchQuests})
        if (auto found = goals->find(id); found != goals->end()) return found->second;
    return nullptr;
}

Dictionary* QuestGoals::getShowQuest() const {
    auto* groups = Dictionary::create();
    int lastGroup = 0;
    auto list = [&](const Goal& goal, int group) {
        if (!groups->has(group)) groups->set(group, Array::create());
        // Only finished quests are listed without a limit; other groups keep the goalsAhead goals
        // with the lowest sortValue.
        insertToArr(*groups->array(group), goal, group == FinishedGroup);
        lastGroup = std::max(lastGroup, group);
    };
    for (auto& [id, goal] : buildingLevelQuests) list(*goal, BuildingGroup);
    for (auto& [id, goal] : researchQuests) list(*goal, ResearchGroup);
    for (auto& [id, goal] : buildingQuests) list(*goal, goal->isFinished() ? FinishedGroup : goal->order1);
    // This entry is a text among arrays, so whoever walks the groups must treat its key apart.
    groups->set(int(LastGroupKey), std::to_string(lastGroup));
    return groups;
}

void QuestGoals::insertToArr(Array& ids, const Goal& goal, bool isUnlimited) const {
    // A goal goes behind those of equal sortValue, so ties keep their order of arrival. A list of
    // five grows to six for a moment and then drops its last, which may be the new goal itself.
    size_t at = 0;
    while (at < ids.size() && getQuestFormMapById(ids.text(at))->sortValue <= goal.sortValue) ++at;
    ids.insert(at, boxed(goal.id));
    if (!isUnlimited && ids.size() > goalsAhead) ids.removeAt(goalsAhead);
}

void QuestGoals::addQuest(const std::string& id, int state, int kind) {
    // Research goals come from resetResearchQuest alone.
    if (kind == ResearchKind) return;
    // A quest already added under this id is replaced, and the rewards set on it go too.
    buildingQuests[id] = kind == BuildingKind ? getQuestBuilding(intOf(id), state) : goalOfRow(id, id, state, kind);
}

void QuestGoals::removeQuest(const std::string& id, bool notify) {
    // A level goal that is still ahead of the player comes back with the next reset.
    for (auto* goals : {&buildingQuests, &buildingLevelQuests, &researchQuests}) goals->erase(id);
    if (notify) post(News::questGone);
}

void QuestGoals::updateQuestState(const std::string& id, int state, bool notify) {
    auto* goal = getQuestFormMapById(id);
    if (!goal) return;
    bool hasChanged = std::exchange(goal->state, state) != state;
    // The reset frees a goal that lives in buildingLevelQuests, so the goal must not be touched
    // after this. It is told to stay quiet so that one change posts one notice at most.
    if (goal->type == BuildingKind) resetBuildQuest(false);
    if (notify && hasChanged) post(News::questsChanged);
}

void QuestGoals::setQuestReward(const std::string& id, Array* rewards) {
    auto* goal = getQuestFormMapById(id);
    if (!goal) return;
    auto* worthy = Array::create();
    // A value that is a dictionary is kept whatever it holds, a plain number only when it is not
    // zero.
    for (auto& entry : *rewards)
        if (castDict(entry)->as<Dictionary>("value") || castDict(entry)->integer64("value") != 0) worthy->add(entry.get());
    goal->rewards = rewardsInOrder(worthy);
    // The caller's list is emptied only when the goal exists; for an unknown id it stays as it
    // was.
    rewards->clear();
}

void QuestGoals::resetBuildQuest(bool notify) {
    buildingLevelQuests.clear();
    for (auto& [id, item] : *groupFor("building")) {
        int type = intOf(id);
        auto* highest = city().findHighest(type);
        // Rows whose id does not end in 000 are passed over. A type that the city lacks counts as
        // level 0, so its goals begin with building it.
        if (type % 1000 == 0) addQuestToBuildingList(type, highest ? highest->level : 0);
    }
    if (notify) post(News::questsChanged);
}

void QuestGoals::addQuestToBuildingList(int type, int level) {
    // With a highest level of 30, a building at 28 gets goals for 29 and 30, and one at 30 gets
    // none.
    for (int next = level + 1; next <= std::min(level + goalsAhead, highestBuildingLevel()); ++next)
        buildingLevelQuests[std::to_string(type + next)] = getQuestBuilding(type + next, QuestState::Open);
}

QuestGoals::Goal* QuestGoals::getQuestBuilding(int key, int state) const {
    // Key 400012 means level 12 of group 400000, which works only while levels stay below 100.
    int level = key % 100;
    auto found = questGroupConfig.find(key - level);
    // A group without a config goes on with an empty row, so callers get a goal and not null.
    auto* config = found != questGroupConfig.end() ? found->second.get() : Dictionary::create();
    auto* goal = createGoal(std::to_string(key), state, BuildingKind, config);
    goal->type2 = config->integer("type2");
    goal->sortValue += (level - 1) * weightOfLevel;
    goal->nameText = textForLevel(config->text("name"), level);
    goal->targetText = textForLevel(config->text("target"), level);
    goal->description = textForLevel(config->text("description"), level);
    return goal;
}

void QuestGoals::resetResearchQuest() {
    researchQuests.clear();
    for (auto& [id, research] : state().scienceInfo.infos) {
        // A level below zero counts as 0, which makes level 1 the first goal.
        int level = std::max(research.level, 0);
        for (int next = level + 1; next <= std::min(level + goalsAhead, lastResearchLevel); ++next) {
            // The id names the level but the row is that of the research itself, so its levels
            // share one name and description, and only the sortValue added below tells them apart
            // in order.
            auto* goal = goalOfRow(std::to_string(id + next), std::to_string(id), QuestState::Open, ResearchKind);
            goal->sortValue += (next - 1) * weightOfLevel;
            researchQuests[goal->id] = goal;
        }
    }
}
