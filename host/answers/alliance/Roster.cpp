#include "host/answers/alliance/Roster.h"

#include "game/common/texts/NameTexts.h"
#include "host/answers/alliance/Help.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"

#include <strings.h>

using namespace engine;

namespace {

constexpr int goldForFirstAlliance = 50;

void greetPlayer(PracticeServer& server) {
    tellDeed(server, {Deed::AllianceJoined});
    auto& user = userOf(server);
    if (user.integer("isfirstJoin") != 1) return;
    user.set("isfirstJoin", 0);
    ServerCity(server).giveGold(goldForFirstAlliance);
    pushGold(server);
}

/// Ends a lord's application to an alliance, and its invitation to him, when he has found one.
void endRecruitmentOf(PracticeServer& server, Dictionary& alliance, const Lord& lord) {
    if (auto* application = findRecord(*alliance.array("applicants"), "uid", lord.uid))
        Mailbox(server).settle(application->text("mailId"));
    for (auto* list : {"applicants", "invited"}) removeRecords(*alliance.array(list), "uid", lord.uid);
}

struct LastPlayer {
    std::string uid;
};

/// When the player learns what other lords of this device have changed in his alliance: before all that was due, unless he was
/// the last to play himself.
int64_t changeOfPlayer(PracticeServer& server) { return server.part<LastPlayer>().uid == server.uid() ? ServerTime::never : 0; }

void welcomeBack(PracticeServer& server) {
    server.part<LastPlayer>().uid = server.uid();
    followAlliances(server);
    if (ownAlliance(server) && userOf(server).integer("isfirstJoin") == 1) greetPlayer(server);  // he was taken in while away
}

const Answers answers([](PracticeServer& server) { server.onDue(changeOfPlayer, welcomeBack); });

}  // namespace

bool isInOwnKingdom(PracticeServer& server, const Dictionary& alliance) {
    return kingdomOfAlliance(server, alliance) == nativeKingdomOf(*server.player());
}

bool hasRoom(PracticeServer& server, const Dictionary& alliance) {
    return int(membersOf(server, alliance.text("uid")).size()) < roomIn(alliance);
}

void admit(PracticeServer& server, Dictionary& alliance, const Lord& lord, int rank) {
    for (auto& any : recordsIn(server.world("alliances"))) endRecruitmentOf(server, *any, lord);
    bringCalls(server, alliance, lord);
    setMembership(server, lord.uid, alliance.text("uid"), rank);
    addAllianceEvent(server, alliance, AllianceEvent::Joined, {lord.uid, lord.name});
    if (lord.uid == server.uid()) greetPlayer(server);
    else if (&alliance == ownAlliance(server)) pushAllianceUpdate(server);
}

void release(PracticeServer& server, Dictionary& alliance, const Lord& lord) {
    takeCallsAlong(server, alliance, lord);
    setMembership(server, lord.uid, "", 0);
    addAllianceEvent(server, alliance, AllianceEvent::Left, {lord.uid, lord.name});
    if (&alliance == ownAlliance(server)) pushAllianceUpdate(server);
}

Dictionary* welcomeOf(PracticeServer& server) {
    auto* description = describeOwnAlliance(server);
    description->set("allianceScience", describeAllianceResearch(*ownAlliance(server)));
    return description;
}

bool isAvailable(PracticeServer& server, const char* key, const std::string& text) {
    constexpr size_t leastBytesInTag = 3, mostBytesInTag = 9;
    bool isTag = std::string_view(key) == "abbr";
    bool isFit = isTag ? text.size() >= leastBytesInTag && text.size() <= mostBytesInTag : hasLengthOfAllianceName(text);
    if (!isFit) return false;
    return std::ranges::none_of(recordsIn(server.world("alliances")),
                                [&](auto& other) { return strcasecmp(other->text(key).c_str(), text.c_str()) == 0; });
}

bool removeRecords(Array& list, const char* key, const std::string& value) {
    size_t before = list.size();
    while (auto* record = findRecord(list, key, value)) list.remove(record);
    return list.size() < before;
}

void answerPage(const Dictionary& request, Reply& reply, size_t total, size_t onPage,
                const std::function<Dictionary*(size_t)>& entryAt) {
    int page = std::max(request.integer("page"), 1);
    auto* list = Array::create();
    for (size_t index = size_t(page - 1) * onPage; index < total && list->size() < onPage; ++index) list->add(entryAt(index));
    update(*reply.params, *recordOf({{"list", list}, {"total", int(total)}, {"page", page}, {"key", request.text("key")}}));
}
