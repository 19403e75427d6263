/*
 * Turns a row of the guide table into a step and answers whether that step is over. A step ends
 * when a reported key matches its area, cartoon or explanation, or is overtaken when quests and
 * queues show that its purpose is already met. `GuideArea` splits the target's code at
 * underscores, so that the same text can be matched whole or read piece by piece.
 */
#include "game/quests/tutorial/GuideStep.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/buildings/queues/QueueController.h"
#include "game/models/Fields.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"

using namespace engine;

// `pieces` is split from `whole`, not from `code`, which has been moved from. This relies on
// `whole` being declared first in the struct.
GuideArea::GuideArea(std::string code) : whole(std::move(code)), pieces(CCCommonUtils::splitString(whole, "_")) {}

int GuideArea::number() const { return intOf(piece(1)); }

bool GuideArea::isTile() const {
    return whole == "WL_wood" || whole == "WL_relic" || whole == "WL_monster" || whole == "WL_space" || whole == "WL_village";
}

bool GuideArea::isWayOut() const { return whole == "SO_back" || whole == "SC2_out" || whole == "SR_end"; }

GuideStep::GuideStep(const std::string& id) {
    auto* row = rowFor(id);
    readAll(row, {{"step", number},
                  {"next", next},
                  {"then", then},
                  {"lag", lag},
                  {"plot", plot},
                  {"explanation", explanation},
                  {"cartoon", cartoon},
                  {"arrow", arrow},
                  {"finished", finishedQuest},
                  {"claimed", claimedQuest},
                  {"busy", busyQueue},
                  {"reports", reports},
                  {"skip", skip},
                  {"about", about},
                  {"plays", plays}});
    area = GuideArea(row->text("area"));
    mark = row->text("mark") == "1";
    enforce = row->text("enforce") == "1";
    explains = row->text("explains") == "1";
    // A step that plays for some seconds ignores taps, whatever its "taps" column says.
    ignoresTaps = plays > 0 || row->text("taps") == "0";
}

GuideStep GuideStep::current() { return GuideStep(GuideController::share()->getCurGuideID()); }

bool GuideStep::isEndedBy(const std::string& key) const {
    // Cartoon and explanation may be empty, so without the first test an empty key would end such
    // a step.
    return !key.empty() && (key == area.whole || key == cartoon || key == explanation);
}

bool GuideStep::isOvertaken() const {
    auto& held = quests().currentQuests;
    // A quest that is no longer among the current ones counts as claimed.
    auto isClaimed = [&](auto& id) { return !held.contains(id) || held.at(id)->state == QuestState::Claimed; };
    if (!claimedQuest.empty() && isClaimed(claimedQuest)) return true;
    // `isClaimed` comes first: it is true for an absent quest, so `held.at` is reached only for
    // one that is there.
    if (!finishedQuest.empty() && (isClaimed(finishedQuest) || held.at(finishedQuest)->isFinished())) return true;
    return !busyQueue.empty() && queues().getQueueNumByType(intOf(busyQueue)) > 0;
}
