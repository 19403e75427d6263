/*
 * Takes the player into alliances and out of them as the server replies. Joining at once,
 * accepting an invitation and founding all hand the alliance's record to `enterAlliance` first and
 * connect the chat last, while leaving and dissolving end in `exitAlliance`. The handlers of
 * refusals pick out certain codes, answer them with a dialog of their own or with silence, and
 * switch off the usual notice for just these.
 */
#include "game/alliance/commands/MembershipCommands.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/joining/Founding.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/text/RefusalText.h"
#include "game/chat/ChatLine.h"
#include "game/common/texts/Languages.h"
#include "game/hud/UIComponent.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

// Codes of refusals: the server names most by the key of their text.
constexpr auto silentRefusal = "EE000000";
constexpr auto allianceFull = Text::allianceIsFull;
constexpr auto noGold = Text::notEnoughGold;
constexpr auto castleTooLow = Text::foundingNeedsHigherCastle;

}  // namespace

void ApplyAllianceCommand::handleSuccess(Dictionary* params) {
    auto& listed = alliances().allianceList;
    // Without "join" the player has only applied, so the alliance stays in the list and is marked.
    // It may have dropped out of the list since the request, hence the lookup.
    if (params->flag("join")) {
        alliances().enterAlliance(params->dictionary("alliance"));
        listed.erase(m_allianceId);
        AllianceManager::connectChat();
    } else if (auto* entry = findObjectIn(listed, m_allianceId)) {
        entry->applied = true;
    }
}

void ApplyAllianceCommand::handleRefusal(Dictionary* params) {
    auto code = params->text("errorCode");
    // The dialog's text needs the alliance's name. If the reply has none, a full alliance is left
    // to the usual notice.
    bool namesAlliance = code == allianceFull && params->has("name");
    if (namesAlliance) CCCommonUtils::tellInDialog(refusalText(code, params->text("name")));
    if (namesAlliance || code == silentRefusal) setRefusalNotice(RefusalNotice::None);
}

void AllianceAcceptInviteCommand::handleSuccess(Dictionary* params) {
    alliances().enterAlliance(params->dictionary("allianceInfo")->dictionary("alliance"));
    // By now the player has entered the alliance, so whoever waits for the result can rely on
    // that, but the chat is not yet connected.
    callSuccess(NetResult::createWithSuccess(params));
    AllianceManager::connectChat();
}

void CreateAllianceCommand::handleSuccess(Dictionary* params) {
    if (!player().readGold(params, "gold")) post(News::resourcesChanged);  // else `readGold` has posted it
    hud().showFlygold();
    alliances().enterAlliance(params->dictionary("alliance"));
    callSuccess(NetResult::createWithSuccess(params->as<Dictionary>("alliance")));
    AllianceManager::connectChat();
}

void CreateAllianceCommand::handleRefusal(Dictionary* params) {
    auto code = params->text("errorCode");
    if (code == noGold) YesNoDialog::gotoPayTips();
    else if (code == castleTooLow) CCCommonUtils::tellInDialog(refusalText(code, std::to_string(levelToFound())));
    else return;
    // Reached only for the two codes answered above; any other has returned and keeps the usual
    // notice.
    setRefusalNotice(RefusalNotice::None);
}

LeaveAllianceCommand::LeaveAllianceCommand() : DialogCommand("al.leave.v2") {
    // The farewell is sent inside the request itself, taken apart into its text, post, time and
    // key, with the player's language beside them.
    auto farewell = ChatLine::ofGame(ChatPost::AllianceNotice, Text::iLeftAlliance).withHint();
    putParam("msg", farewell.text);
    putParam("lang", CCCommonUtils::getLanguage());
    putParam("post", farewell.post);
    putParam("sendLocalTime", farewell.sendLocalTime);
    putParam("dialog", farewell.key);
}

void LeaveAllianceCommand::handleSuccess(Dictionary*) { alliances().exitAlliance(); }
void DismissAllianceCommand::handleSuccess(Dictionary*) { alliances().exitAlliance(); }

// Nothing in the game calls these.

namespace {

// Both lists share one page count, which therefore belongs to the list that was loaded last.
void takePage(const Dictionary* params, AllianceManager::ById<AllianceInfo>& list) {
    constexpr int onPage = 10;
    // Rounds up: a total of 21 gives 30 / 10 = 3 pages, 20 gives 29 / 10 = 2, and 0 gives none.
    // The sum is made in 64 bits so that a total near the limit of `int` cannot overflow.
    alliances().listPageCount = int((int64_t(params->integer("total")) + onPage - 1) / onPage);
    list.clear();
    for (auto& alliance : alliancesIn(params->array("list"))) list[alliance->uid] = alliance;
}

}  // namespace

void JoinAllianceCommand::handleRefusal(Dictionary* params) {
    if (params->text("errorCode") == silentRefusal) setRefusalNotice(RefusalNotice::None);
}

void UserApplyListCommand::handleSuccess(Dictionary* params) { takePage(params, alliances().applyAllianceList); }
void UserInviteListCommand::handleSuccess(Dictionary* params) { takePage(params, alliances().inviteAllianceList); }
