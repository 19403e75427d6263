/*
 * Keeps the lists of applicants, members and invited players in step with the server's replies.
 * The replies for applicants and for members replace the whole list, while an answered applicant
 * or a withdrawn invitation is erased by the id that the command has kept since it was made, as
 * those handlers read nothing from the reply. Changes of rank and of leader go out as news with a
 * player's id and rank.
 */
#include "game/alliance/commands/MemberCommands.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/chat/ChatController.h"
#include "game/models/State.h"

using namespace engine;

namespace {

/// Takes over the player's own titles, where a list tells them.
void takeTitles(const Dictionary* entry) {
    entry->readIfPresent("relinquishEndTime", player().relinquishEndTime);
    entry->readIfPresent("officer", player().officer);
    entry->readIfPresent("guardian", player().guardian);
    // Times are written palace by palace, so those that the entry leaves out keep their earlier
    // value.
    for (auto* palace : recordsOf(entry->array("appointGuardianArr")))
        player().palaceTimes[palace->integer("l")] = palace->number("appointEndTime");
}

// Files the record under its own uid, so a second entry with the same uid takes the place of the
// first. Inside, the local `player` hides the function `player()`.
PlayerInfo& addPlayer(AllianceManager::ById<PlayerInfo>& players, const Dictionary* entry) {
    auto* player = make<PlayerInfo>();
    player->updateInfo(entry);
    players[player->uid] = player;
    return *player;
}

// The rank travels as text, 3 as "3".
void postRank(NewsName news, const std::string& playerId, int rank) {
    auto* change = Dictionary::create();
    change->set("rank", std::to_string(rank));
    change->set("playerId", playerId);
    post(news, change);
}

}  // namespace

void ChatIsInAllanceCommand::handleSuccess(Dictionary* params) { chat().m_checkedAllianceId = params->text("allianceId"); }

void AllianceApplylistCommand::handleSuccess(Dictionary* params) {
    auto& applicants = alliances().applyPlayerList;
    // The command asks for one page, so each reply leaves only that page in the list.
    applicants.clear();
    for (auto* entry : recordsOf(params->array("list")))
        if (addPlayer(applicants, entry).uid == player().uid) takeTitles(entry);
}

ApplicationAnswerCommand::ApplicationAnswerCommand(std::string_view name, const std::string& playerId, const std::string& mailId)
    : DialogCommand(name), m_playerId(playerId) {
    putParam("playerId", playerId);
    if (!mailId.empty()) putParam("mailId", mailId);
}

void ApplicationAnswerCommand::handleSuccess(Dictionary*) {
    alliances().applyPlayerList.erase(m_playerId);
    // Posted after the erasing, so that listeners no longer find the applicant in the list.
    post(News::applicationsChanged);
}

void SetAllianceRankCommand::handleSuccess(Dictionary*) { postRank(News::memberChanged, m_playerId, m_rank); }

void AllianceLeaderTransCommand::handleSuccess(Dictionary* params) {
    // The alliance's new state is taken over before the news goes out. That news names the old
    // leader and his rank, not the new leader.
    AllianceManager::takeNews(params->dictionary("alliance"));
    postRank(News::leaderChanged, params->text("oldLeaderId"), params->integer("oldLeaderRank"));
}

// Nothing in the game calls these: only `AllianceMarketView`, which nothing opens, asks for the ranks.

void GetAllianceRankCommand::handleSuccess(Dictionary* params) {
    auto& members = alliances().memberList;
    members.clear();
    for (auto* entry : recordsOf(params->array("list"))) addPlayer(members, entry);
}

void ChangeAllianceRankCommand::handleSuccess(Dictionary* params) {
    callSuccess(NetResult::createWithSuccess(params->array("list")));
}

void CancelInviteAllianceCommand::handleSuccess(Dictionary*) {
    alliances().invitedPlayerList.erase(m_playerId);
    post(News::invitationWithdrawn);
}
