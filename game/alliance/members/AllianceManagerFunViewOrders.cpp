/*
 * Carries out what the player has chosen to do with the member in `m_member`. `run` gives each
 * action its method. Some close the view and open another one at once; those that change something
 * in the alliance mostly ask through `confirm` first and then pass a command to `send`. What
 * follows from a command, such as a rank animation, a message or news for other views, stands in
 * the handler given to `send`, so it waits for the reply. The palace for an appointment comes from
 * `m_palace`, where 0 means that a king is to be chosen.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/joining/ApplicationViews.h"
#include "game/alliance/members/AllianceManagerFunView.h"
#include "game/alliance/members/AllianceOrderView.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Newcomer.h"
#include "game/items/ItemId.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/MailOpening.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/Marches.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/model/Palaces.h"

using namespace engine;

namespace {

// The price is read from the state at each use, so the notice, the question and the gold check of
// a change of leader all go by the same field.
int goldForLead() { return state().allianceCostK7; }

}  // namespace

// Acts without looking at the player's rights again: `actionsOn` has already left out what he may
// not do. An action added to the enum needs a case here, or choosing it does nothing.
void AllianceManagerFunView::run(AllianceButtonState action) {
    using enum AllianceButtonState;
    auto& member = *m_member;
    switch (action) {
        case ButtonMail: closeSelf(); return MailOpening::openMailDialogViewFirst(member.name, member.uid);
        case ButtonTrade: return helpWithResources();
        case ButtonReinforce: closeSelf(); return alliances().openYuanYunView(member.pointId);
        case ButtonTransfer: return confirm(textFor(Text::askToTransferLead, member.name), [this] { leaderTransFun(); });
        // The wanted rank is always one step from the present one, so a member of rank 2 is asked
        // about as 3 here and as 1 below. The limits are kept by `addManaging`, which offers
        // neither step where it would leave the range.
        case ButtonRankUp: return askToChangeRank(member.rank + 1);
        case ButtonRankDown: return askToChangeRank(member.rank - 1);
        case ButtonKick: return askToKick();
        // Both answers go the same way and differ in the news: an accepted applicant has news of
        // his own, while a refused one counts as a plain change among the members.
        case ButtonAccept: return answerApplicant(new AcceptAllianceApplyCommand(member.uid), News::applicantAccepted);
        case ButtonRefuse: return answerApplicant(new RefuseAllianceApplyCommand(member.uid), News::memberChanged);
        case ButtonReplaceLeader: return askToReplaceLeader();
        case ButtonAppoint: return askToAppoint();
        case ButtonInvite: return invite();
        case ButtonInviteTeleport:
            YesNoDialog::show(textFor(Text::askMemberToMove), Callback::create(this, &AllianceManagerFunView::inviteTeleport));
            return;
        case ButtonGift:
            closeSelf();
            popups().addPopupInViewWithAnim(MailWritePopUpView::createWithGift(member.name, -1, ItemId::Gift));
            return;
        case ButtonInfo: closeSelf(); return RoleInfoView::createInfoByUid(member.uid);
        case ButtonApplyMessage: return showApplyMessage();
        // The view does not close itself here, unlike for mail or trade; the orders open as a
        // further popup.
        case ButtonOrder:
            theGame().callZtApi("action=alOrder_open_m");
            return openPopup(AllianceOrderView::create(member.uid, member.name));
    }
}

// Wraps the step because a callback is handed an object, which no step needs. Only the yes button
// gets the callback, so `onYes` must hold everything that depends on the answer.
void AllianceManagerFunView::confirm(const std::string& question, Step onYes) {
    YesNoDialog::showVariableTitle(question, Callback::create(this, [onYes](Object*) { onYes(); }), textFor(Text::confirm));
}

// Unpacks the result, so that handlers deal only with the parameters of the reply. Whatever must
// not happen before the reply belongs in `onSuccess`, not after the call.
void AllianceManagerFunView::send(CommandBase* command, std::function<void(Dictionary*)> onSuccess) {
    sendAndWait(command, this, [onSuccess](NetResult* result) { onSuccess(result->getParams()); });
}

void AllianceManagerFunView::helpWithResources() {
    closeSelf();
    bool hasPost = city().getMaxLvByType(BuildingType::TradingPost) > 0;
    // The notice is for newcomers who already have a trading post; its yes does nothing. A
    // newcomer whose highest post is level 0 goes on to the trade view like everybody else.
    if (hasPost && hasJustBegun(player().registerTime)) confirm(textFor(Text::newcomersCannotSendResources), [] {});
    else alliances().openAllianceTradeView(m_member->uid, m_member->mainCityLv, m_member->pointId);
}

void AllianceManagerFunView::answerApplicant(CommandBase* answer, NewsName news) {
    closeSelf();
    send(answer, [this, news](Dictionary*) { post(news, TextValue::create(m_member->uid)); });
}

void AllianceManagerFunView::showApplyMessage() {
    // An applicant may have written nothing, and then a short hint takes the place of an empty
    // popup.
    if (m_member->applyMessage.empty()) CCCommonUtils::flyWarning(textFor(Text::applicantLeftNoMessage));
    else openPopup(AllianceApplyMessageView::create(m_member->applyMessage));
}

void AllianceManagerFunView::invite() {
    send(new InvitesAllianceCommand(m_member->uid),
         [](Dictionary*) { CCCommonUtils::flyWarning(textFor(Text::invitationSent)); });
}

void AllianceManagerFunView::inviteTeleport() {
    closeSelf();
    alliances().startInviteTeleport(m_member->uid, m_member->allianceId, -1);
}

// Ranks

void AllianceManagerFunView::askToChangeRank(int rank) {
    // The question names both ranks, for example 3 and 4, so that the player sees the direction of
    // the change before he agrees.
    confirm(textFor(Text::askToChangeRank, m_member->name, CC_ITOA(m_member->rank), CC_ITOA(rank)),
            [this, rank] { changeRank(rank); });
}

void AllianceManagerFunView::changeRank(int rank) {
    // The old rank is copied when the command is sent. The animation and the message to the allies
    // both need it, and the member's record may have changed by the time the reply comes. From 2
    // to 3 the allies read of a promotion, from 3 to 2 of a demotion.
    send(new SetAllianceRankCommand(m_member->uid, rank), [this, rank, before = m_member->rank](Dictionary*) {
        showRankChange(before, rank);
        tellAllies(rank > before ? Text::memberPromoted : Text::memberDemoted, m_member->name, CC_ITOA(before), CC_ITOA(rank));
    });
}

void AllianceManagerFunView::leaderTransFun() {
    send(new AllianceLeaderTransCommand(m_member->uid),
         [this, before = m_member->rank](Dictionary*) { showRankChange(before, AllianceRank::Leader); });
}

// Removing

void AllianceManagerFunView::askToKick() {
    // When `tellIfInCrossFight` returns true the matter ends there, and no question is asked.
    if (!tellIfInCrossFight()) confirm(textFor(Text::askToRemoveMember, m_member->name), [this] { kickOutFun(); });
}

/// Asks whether to remove a member, and once more if he keeps something in the alliance's warehouse. Nothing in the game asks the
/// server whether he does.
void AllianceManagerFunView::checkIfStorage(Dictionary& reply) {
    // A reply with an error, or without `ret`, ends here without a question.
    if (reply.has("errorCode") || !reply.has("ret")) return;
    Step kick = [this] { kickOutFun(); };
    auto question = textFor(Text::askToRemoveMember, m_member->name);
    // With `ret` 0 one yes removes the member. With 1 the first yes only leads to a second
    // question, and the step runs after that one. Any other value asks nothing.
    if (reply.integer("ret") == 0) confirm(question, kick);
    else if (reply.integer("ret") == 1) confirm(question, [this, kick] { confirm(textFor(Text::askToRemoveDepositor), kick); });
}

void AllianceManagerFunView::kickOutFun() {
    closeSelf();
    kickMember(m_member->uid, m_member->name);
}

// A leader who stays away

void AllianceManagerFunView::askToReplaceLeader() {
    // A leader who has been away for six days brings up only a notice with the price. From seven
    // full days on, the dialog offers the purchase.
    if (m_member->secondsOffline() < 7 * Seconds::day)
        YesNoDialog::showYesDialog(textFor(Text::takeLeadAfterWeek, CC_CMDITOA(goldForLead())));
    else
        YesNoDialog::showButtonAndGold(textFor(Text::askToTakeLead, CC_CMDITOA(goldForLead())),
                                       Callback::create(this, &AllianceManagerFunView::replaceLeaderFun),
                                       textFor(Text::takeTheLead), goldForLead());
}

void AllianceManagerFunView::replaceLeaderFun() {
    // The gold is checked after the yes, just before sending; if there is too little, no command
    // goes out.
    if (!tellIfTooLittleGold(goldForLead()))
        send(new AllianceLeaderReplaceCommand, [this](Dictionary* reply) { replaceSuccess(reply); });
}

// Takes the alliance and the gold from the reply before it posts the news, so that listeners who
// look at either find the new state. The news itself carries the former leader, now of the lowest
// rank, with the rank as text. The view closes last, since the member's uid is still needed for
// the news.
void AllianceManagerFunView::replaceSuccess(Dictionary* reply) {
    CCCommonUtils::flyWarning(textFor(Text::youLeadAlliance));
    AllianceManager::takeNews(reply->dictionary("alliance"));
    player().readGold(reply, "gold");
    auto* formerLeader = Dictionary::create();
    formerLeader->set("rank", CC_ITOA(+AllianceRank::Lowest));
    formerLeader->set("playerId", m_member->uid);
    post(News::leaderChanged, formerLeader);
    closeSelf();
}

// Kings and guardians

void AllianceManagerFunView::askToAppoint() {
    // The palace is copied once for both questions and the command. `m_palace` can turn to 0 when
    // the time to choose runs out, and reading it again after the first yes would then turn a
    // guardian into a king.
    int palace = m_palace;
    auto& name = m_member->name;
    auto second = textFor(palace ? Text::askToConfirmGuardian : Text::askToConfirmKing, name);
    confirm(palace ? textFor(Text::askToMakeGuardian, name, nameOfPalace(palace)) : textFor(Text::askToMakeKing, name),
            [this, palace, second] { confirm(second, [this, palace] { appoint(palace); }); });
}

/// Makes the member guardian of a palace or, for palace 0, king.
void AllianceManagerFunView::appoint(int palace) {
    // One handler serves both commands. The conditional picks the end time of this palace or that
    // of the kingship and sets it to 0, which `liesAhead` counts as over. This has to come before
    // `refresh`, so that the actions are worked out from the cleared time.
    auto shanRangSuccess = [this, palace](Dictionary*) {
        (palace ? player().palaceTimes[palace] : player().relinquishEndTime) = 0;  // the choice is made
        refresh();
    };
    if (palace) send(new ZodiacGuardianChooseCommand(m_member->uid, palace), shanRangSuccess);
    else send(new KingdomKingChooseCommand(m_member->uid), shanRangSuccess);
}
