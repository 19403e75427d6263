/*
 * Carries messages about the player's alliance into the shared state and lets the rest of the game
 * know. A handler that needs values takes them from the message's "params", writes them to
 * `ownAlliance()` or hands them to `alliances()`, `queues()` and the like, and only then posts a
 * notification, so that a listener who reads the record finds the new values. Where no
 * notification fits, `showAllianceAnew` has open screens refresh instead. The number of calls for
 * help is in `ownAlliance().helpcount`, while `helpCalls()` remembers the ids that it knows; a
 * handler that counts a call has to keep both in step.
 */
#include "game/alliance/AlliancePushes.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/HelpCalls.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/events/ActivityController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/ScienceController.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/world/WorldNews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/world/MapUpdates.h"

using namespace engine;

namespace {

/// Whether a call for help is one that the player could answer.
bool isAllys(const Dictionary* call) { return player().isInAlliance() && call->text("senderId") != player().uid; }

/// What the player reads of an ally's help; empty for work of which he reads nothing.
std::string helpText(const Dictionary* help) {
    auto helper = nameInNews(help->text("helpName"));
    if (helper.empty()) return {};
    // Called only in the cases whose text names the work, so healing needs no lookup of an item.
    auto work = [&] { return CCCommonUtils::getNameById(help->text("itemId")); };
    switch (help->integer("type")) {
        case QueueType::Building:
        case QueueType::VillageBuilding:
            return textFor(Text::allyHelpedBuilding, helper, std::to_string(help->integer("level")), work());
        case QueueType::Healing: return textFor(Text::allyHelpedHealing, helper);
        case QueueType::Research:
        case QueueType::Forging: return textFor(Text::allyHelpedWork, helper, work());
        default: return {};
    }
}

/// Has open screens show a change that no notification of its own tells.
void showAllianceAnew() { Refills::getInstance()->note(StateKind::Alliance); }

void shortenWork(const std::string& queueUuid, int64_t end) {
    auto* queue = queues().findByUuid(queueUuid);
    // The notification carries the queue's key as a number, so a queue that is unknown or has no
    // key is neither moved nor told of.
    if (!queue || queue->key.empty()) return;
    queues().moveEnd(*queue, double(end));
    post(News::buildingTimeChanged, IntValue::create(intOf(queue->key)));
}

}  // namespace

void AllianceJoinPush::handleResponse(Dictionary* message) {
    // Must be read before `enterAlliance`, which may replace the id. Only a different id
    // afterwards counts as joining, so a message about the alliance that the player is already in
    // is not told as a new one.
    auto known = player().getAllianceId();
    alliances().enterAlliance(message->dictionary("params")->dictionary("alliance"));
    if (player().getAllianceId() != known) AllianceManager::tellOfJoining();
    if (player().isfirstJoin == 1) hud().showFlygold();
    if (player().isInAlliance()) {
        auto* name = Array::create();
        name->add(ownAlliance().name);
        events().facebookPostMethod("join_alliance", name);
    }
    post(News::allianceGroundChanged);
    AllianceManager::connectChat();
}

void AllianceLeavelPush::handleResponse(Dictionary*) {
    alliances().exitAlliance();
    YesNoDialog::showYesDialog(textFor(Text::allianceHasRemovedYou));
}

void AllianceDismissPush::handleResponse(Dictionary*) {
    alliances().exitAlliance();
    YesNoDialog::showYesDialog(textFor(Text::allianceWasDissolved));
}

void PushAllianceLeaderTrans::handleResponse(Dictionary* message) {
    auto* news = message->dictionary("params")->dictionary("alliance");
    // Keys that the message lacks leave the record as it is, so a message with only some of them
    // does no harm to the rest.
    news->readIfPresent("learderName", ownAlliance().leaderName);
    // The rank is raised only when the message names a leader and he is the player. Other ranks
    // are not derived here; `PushPlayerAllianceRank` takes the rank as it is sent.
    if (news->readIfPresent("learderUid", ownAlliance().leaderUid) && ownAlliance().leaderUid == player().uid)
        ownAlliance().rank = AllianceRank::Leader;
    news->readIfPresent("curMember", ownAlliance().curMember);
    showAllianceAnew();
}

void PushPlayerAllianceRank::handleResponse(Dictionary* message) {
    message->dictionary("params")->readIfPresent("rank", ownAlliance().rank);
    showAllianceAnew();
}

void PushAllianceUpdate::handleResponse(Dictionary* message) {
    auto& alliance = ownAlliance();
    // Name and counts are copied before `takeNews`, because `alliance` is a reference to the very
    // record that it updates. Read afterwards, old and new would be equal and no change would be
    // noticed.
    auto name = nameWithAlliance(alliance.abbr, alliance.name);
    int calls = alliance.helpcount, wars = alliance.militaryNum, applicants = alliance.applyCount;
    auto* news = message->dictionary("params")->dictionary("alliance");
    AllianceManager::takeNews(news);
    if (news->has("helpcount")) transport().noteTotal("helpcount");
    // Each count is told only if it differs: if there were 2 wars and 4 applicants and now there
    // are 3 and 4, `warsCounted` is posted and `applicantsCounted` is not.
    if (alliance.helpcount != calls) post(News::helpCallsCounted);
    if (alliance.militaryNum != wars) post(News::warsCounted);
    if (alliance.applyCount != applicants) post(News::applicantsCounted);
    // The comparison is made on the abbreviation and name put together, so a change of either one
    // fetches the map again.
    if (nameWithAlliance(alliance.abbr, alliance.name) != name) refetchMap();
    showAllianceAnew();
}

void PushAllianceNum::handleResponse(Dictionary* message) {
    constexpr int wars = 0;
    auto* params = message->dictionary("params");
    // Only messages of kind 0 bring the number of wars. One of another kind, or one that names no
    // kind, must not overwrite `militaryNum`.
    if (!params->has("t") || params->integer("t") != wars) return;
    ownAlliance().militaryNum = params->integer("n");
    post(News::warsCounted);
}

void AllianceApplyNumPush::handleResponse(Dictionary* message) {
    if (message->dictionary("params")->readIfPresent("num", ownAlliance().applyCount)) post(News::applicantsCounted);
}

void AlliacnePushHelpNew::handleResponse(Dictionary* message) {
    auto* call = message->dictionary("params");
    // The player's own call is not counted among those that wait for him, but `helpCalled` is
    // posted for it all the same.
    if (isAllys(call)) {
        setHelpCount(ownAlliance().helpcount + 1);
        helpCalls().add(call->text("helpId"));
    }
    post(News::helpCalled, call);
}

// Splits by whose call was helped. For the player's own, he reads who helped and his queue gets
// its new end. For another's, the call is counted off once it is full: with 3 waiting and a call
// at 5 of 5 helpers, 2 remain. If the player has answered that call before, `HelpCalls::end`
// returns false and the number stays. `end` also marks the call as settled, so it may be asked
// only after the check that the call is full; asked earlier, it would refuse the message that
// really ends it.
void AlliacnePushHelpUpdate::handleResponse(Dictionary* message) {
    auto* help = message->dictionary("params");
    if (help->text("senderId") == player().uid) {
        if (auto text = helpText(help); !text.empty()) CCCommonUtils::flyNews(text, help->text("queueId"));
        // The division is one of integers and drops the remainder: 90500 becomes 90 before
        // `changeTime` gets it.
        if (help->has("updateTime"))  // else the call has only ended
            shortenWork(help->text("queueId"), state().changeTime(help->integer64("updateTime") / 1000));
    } else if (help->integer("nowCount") >= help->integer("maxCount") && helpCalls().end(help->text("helpId"))) {
        // Written directly and not through `setHelpCount`, since `helpCallsCounted` is posted
        // below in either case and would otherwise go out twice. The floor of 0 holds when the
        // number was already used up.
        ownAlliance().helpcount = std::max(ownAlliance().helpcount - 1, 0);
    }
    post(News::helpGiven, help);
    post(News::helpCallsCounted);
}

void AlliacneMarkLinePush::handleResponse(Dictionary* message) {
    // Without an alliance there is no record to hold the points, but the notification is posted
    // regardless, as it also stands for changes of membership and borders.
    if (player().isInAlliance()) {
        ownAlliance().rallyPoint = message->dictionary("params")->integer("rallyPoint");
        ownAlliance().leaderPoint = message->dictionary("params")->integer("leaderPoint");
    }
    post(News::allianceGroundChanged);
}

void AllianceEventPush::handleResponse(Dictionary* message) {
    auto& event = alliances().addEvent(message->dictionary("params"));
    // Raised before the notifications, so that a badge that redraws on them finds it set.
    alliances().hasNewEvent = true;
    post(News::helpCallsCounted);  // the HUD's badge tells of unread history, too
    post(News::allianceEventCame, &event);
}

void AllianceShopPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // News of another alliance's shop, such as one the player has left, must not change his stock
    // or points.
    if (params->text("allianceId") != ownAlliance().uid) return;
    toolOf(params->integer("goodsId")).allianceShopValue = params->integer("num");
    ownAlliance().alliancepoint = params->integer64("alliancePoint");
    post(News::allianceShopChanged);
}

void AlliancePointPush::handleResponse(Dictionary* message) {
    ownAlliance().alliancepoint = message->dictionary("params")->integer64("alliancePoint");
    showAllianceAnew();
}

void PushAllianceScience::handleResponse(Dictionary* message) { academy().pushUpdateAllInfo(message->dictionary("params")); }

void PushAllianceFightBulletin::handleResponse(Dictionary*) {}

void PushAllianceMarchSpd::handleResponse(Dictionary* message) { post(News::rallyHastened, message->dictionary("params")); }

// Nothing in the game calls these: the table of pushes does not name them.

void AlliacnePushHelpRemove::handleResponse(Dictionary* message) {
    auto* call = message->dictionary("params");
    if (isAllys(call) && helpCalls().end(call->text("helpId"))) setHelpCount(ownAlliance().helpcount - 1);
    post(News::helpCallEnded, call);
}

void PushAllianceActivityMsg::handleResponse(Dictionary* message) {
    // By type. Two have no text in our table.
    constexpr std::array texts = {Text::monstersBesiege, "133045", "133046", Text::siegeWaveIsComing, Text::fightIsOver};
    auto* params = message->dictionary("params");
    auto type = size_t(params->integer("type"));
    if (type < texts.size()) announce(textFor(texts[type], nameInNews(params->text("kingName"))), FlyHintType::Kingdom, 60);
}
