/*
 * Turns messages from the server into notices on the screen and changes to shared event state. The
 * general notice and the maintenance warning are only shown. The mine messages also update the
 * worker count or the list of friends, and the monster round message shows nothing itself but sets
 * the time and number of the next wave.
 */
#include "game/events/commands/NoticePushes.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/NameTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/events/SocialController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/texts/events/Events.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

void PushCommonNotice::handleResponse(Dictionary* message) {
    constexpr size_t mostWords = 5;
    constexpr int secondsShown = 60;
    auto* params = message->dictionary("params");
    auto key = params->text("msgId");
    auto* words = params->array("para");
    auto word = [words](size_t index) { return withoutMarkup(readable(words->text(index), 100)); };  // it may be a player's name
    // With no words, or more than five, the sentence is looked up by its key alone.
    bool isFilled = !words->empty() && words->size() <= mostWords;
    // All five words are read even when fewer were sent, so `text` has to accept an index past the
    // end.
    announce(isFilled ? textFor(key, word(0), word(1), word(2), word(3), word(4)) : textFor(key), FlyHintType::Tip, secondsShown);
}

void SystemUpdatePush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    int64_t stop = 0;
    readAll(params, {{"time", gameClock(stop)}});
    // The division drops the rest: 150 seconds left give 2 minutes, and 59 give 0.
    auto minutes = std::to_string((stop - gameTime()) / 60);
    CCCommonUtils::flySystemUpdateHint(params->number("time"), false, textFor(Text::maintenanceInMinutes, minutes),
                                       FlyHintType::ServerStop, "");
}

void MineHelpPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // The worker is counted only while the mine is not resting and the message carries a time; the
    // notice below depends on the name alone.
    if (params->number("time") != 0 && !treasureMine().isResting()) ++treasureMine().miner;
    if (auto name = params->text("name"); !name.empty()) CCCommonUtils::flyNews(textFor(Text::mineHelperHasCome, name));
}

void MineCallHelpPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    if (auto name = params->text("fbName"); !name.empty()) CCCommonUtils::flyNews(textFor(Text::mineHelpWanted, name));
    auto id = params->text("fId");
    if (id.empty()) return;
    for (auto& object : *events().mineHelpList)
        if (auto* entry = CCCommonUtils::castDict(object); entry->text("fId") == id) entry->set("help", "1");
    // Posted after the marks are set, so that listeners see them, and also when no entry has
    // matched.
    post(News::friendHelped, params);
}

void GeMAFRoundInfoCommand::handleResponse(Dictionary* message) {
    auto& event = events().monsterAreaEvent;
    readPresent(message->dictionary("params"), {{"nextTime", gameClock(event.nextTime)}, {"nextRound", event.nextRound}});
}
