/*
 * Handles the server's messages about the fight between kingdoms, each from the params dictionary
 * of its message. Two handlers turn it into an announcement; the others update shared state: the
 * streaks on the map, the player's tasks and the data for going home.
 */
#include "game/events/commands/KingdomFightPushes.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/quests/QuestController.h"
#include "game/texts/events/Events.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr int secondsShown = 60;

// `abbreviation` and `name` are keys into the params, not the texts themselves.
std::string lordOf(const Dictionary* params, const std::string& abbreviation, const std::string& name) {
    return nameWithAlliance(nameInNews(params->text(abbreviation)), nameInNews(params->text(name)));
}

/// One of the two sides of a battle, "src" or "dst": "(ABC)Kay#12".
std::string labelOf(const Dictionary* params, const std::string& side) {
    return lordOf(params, side + "Abbr", side + "Name") + "#" + params->text(side + "ServerId");
}

// The tile and the map view are looked up separately, as either may be absent. The tile is written
// first, since the map is told only the index and not the new count.
void setStreak(int index, int wins) {
    if (auto* tile = world().findTile(index)) tile->winNum = wins;
    if (auto* map = WorldMapView::instance()) map->updateWinNum(index);
}

}  // namespace

void CKFWarInfoPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto place = "(" + placeText(params->integer("pointId")) + ")";
    auto office = CCCommonUtils::getNameById(params->text("positionId"));
    auto player = lordOf(params, "abbr", "name");
    auto kingdom = "#" + params->text("serverId");
    auto wins = std::to_string(params->integer("streakNum"));
    // Without an office, a serverId of 12 puts "#12" right behind the player's name; with one, the
    // kingdom is a word of its own before the office.
    announce(office.empty() ? textFor(Text::winStreakNews, player + kingdom, wins, place)
                            : textFor(Text::officerWinStreakNews, kingdom, office, player, wins, place),
             FlyHintType::Tip, secondsShown);
}

void CKFWarWinEndPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // The streak's table row holds the key of the sentence to show. A row without one announces
    // nothing.
    auto key = rowFor(params->text("streakId"))->text("shut_down_desc");
    if (!key.empty()) announce(textFor(key, labelOf(params, "src"), labelOf(params, "dst")), FlyHintType::Tip, secondsShown);
}

void CKFWorldWarInfoPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    setStreak(params->integer("srcPoint"), params->integer("srcStreakNum"));
    setStreak(params->integer("dstPoint"), params->integer("dstStreakNum"));
}

void PushCKFTaskComplete::handleResponse(Dictionary* message) {
    quests().updateCKFTask(message->dictionary("params")->as<Array>("ckfTask"));
}

/// Has the HUD ask the player to go home. It may be away, as in a replay, and then finds the way home here when it is back.
void PushLeaveCrossServiceActivity::handleResponse(Dictionary* message) {
    // Stored before the post, so that a listener reading `ckfLeaveData` already finds this
    // message's data.
    events().kingdomFight.ckfLeaveData = message->dictionary("params");
    post(News::kingdomFightLeft, message->dictionary("params"));
}
