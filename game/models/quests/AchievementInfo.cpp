/*
 * Fills achievements and medals from their table rows and lays the server's progress over them.
 * For an achievement the row comes first, because the target and the castle level that shows it
 * are needed to judge the progress that follows. Visibility is worked out from the castle's level
 * and has to be refreshed when that level changes.
 */
#include "game/models/quests/AchievementInfo.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/Fields.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/News.h"

using namespace engine;

namespace {

/// What an achievement asks for. A few also name the time in which to do it, one only that.
std::string describe(const Dictionary* item) {
    auto id = item->text("id"), dialog = item->text("dialog"), time = item->text("time");
    auto target = CC_CMDITOA(item->integer64("para1"));
    if (id == "260135") return textFor(dialog, time);
    if (id == "260136" || id == "260137" || id == "260138") return textFor(dialog, time, target);
    return textFor(dialog, target);
}

}  // namespace

void AchievementInfo::setXmlData(const Dictionary* item) {
    // "series" is read twice, once as text and once as a number.
    readAll(item, {{"series", series}, {"series", seriesNum}, {"id", id}, {"show", show}, {"level", level}, {"medal", medal}});
    target = double(item->integer64("para1"));
    name = textFor(item->text("type"));
    description = describe(item);
    iconMain = item->text("icon_main") + ".png";
    iconSub = item->text("icon_sub") + ".png";
    // The row brings no rewards, so loading it again empties the list until updateData fills it.
    rewards = Array::create();
}

void AchievementInfo::setXmlData(const std::string& id) { setXmlData(rowFor(id)); }

void AchievementInfo::updateData(const Dictionary* data) {
    auto newId = data->text("id");
    setXmlData(newId);
    id = newId;  // also when the table does not know it
    readAll(data, {{"state", state}, {"start", seconds(start)}, {"end", seconds(end)}});
    data->readIfPresent("num", num);
    // Needs the target from the row. Only an open achievement is raised, so with a target of 10
    // and a count of 10 any other state from the server stays.
    if (num >= target && state == QuestState::Open) state = QuestState::Finished;
    rewards = copyOf(data->array("reward"));
    refreshVisibleFlag();
}

void AchievementInfo::updateNumData(const Dictionary* data) {
    data->readIfPresent("num", num);
    // The new count is kept even when a hidden or finished achievement stops here without news.
    if (!visible || state == QuestState::Finished) return;
    state = QuestState::Finished;
    post(News::achievementShown);
}

bool AchievementInfo::refreshVisibleFlag() {
    bool before = visible;
    visible = city().getMainCityLv() >= show;
    return visible != before;
}

std::string AchievementInfo::title() const {
    // Level 1 reads the text under 137054.
    constexpr int keyBeforeFirst = 137053;
    return name + " " + textFor(std::to_string(keyBeforeFirst + level));
}

void MedalInfo::setXmlData(const Dictionary* item) {
    // Here iconSub is a number and gets no file ending, unlike the other two icons.
    readAll(item, {{"id", id}, {"achievement", achievement}, {"icon_sub", iconSub}});
    name = textFor(item->text("name"));
    iconMain = item->text("icon_main") + ".png";
    iconBase = item->text("icon_base") + ".png";
}

void MedalInfo::setXmlData(const std::string& id) { setXmlData(rowFor(id)); }
