#include "game/items/ItemId.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Place.h"

using namespace engine;
using ServerTime::day;

namespace {

constexpr int donationsADay = 10;
enum DonatedKind { Wood, Gold, Item };
constexpr std::array<const char*, 3> priceKeys = {"wood", "diamond", "stone"};  // by kind

Dictionary& figures(PracticeServer& server) { return recordAt(*server.player(), "playerInfo"); }

void addStanding(PracticeServer& server, const Dictionary& alliance, Reply& reply) {
    update(*reply.params, *recordOf({{"remainNum", figures(server).integer("remainNum")},
                                     {"honor", membership(server).integer64("accPoint")},
                                     {"alliancePoint", alliance.integer64("alliancepoint")},
                                     {"allianceLevel", alliance.integer("allianceLevel")}}));
}

bool isActive(const Dictionary& alliance, const Dictionary& level) {
    return alliance.integer("allianceLevel") >= level.integer("alliance_lev");
}

void showLevels(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return;
    for (auto& level : recordsIn(*reply.params->array("donateConfig"))) level->set("active", isActive(*alliance, *level) ? 1 : 0);
    addStanding(server, *alliance, reply);
}

/// Takes the price, or refuses.
void pay(ServerCity& city, DonatedKind kind, int amount, Reply& reply) {
    if (kind == Gold) {
        if (!city.takeGold(amount)) reply.refuse(Refusal::NoGold);
    } else if (kind == Item) {
        Ref<Dictionary> item = city.item(ItemId::VeteransBadge);
        if (item && city.takeItem(*item, amount)) reply.set("dec", copyOf(*item));
        else reply.refuse(Refusal::NoItems);
    } else if (auto* price = recordOf({{"wood", amount}}); city.canPay(*price)) {
        city.take(*price);
    } else {
        reply.refuse(Refusal::NoResources);
    }
}

void donate(PracticeServer& server, const Dictionary& request, Reply& reply, DonatedKind kind) {
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return;
    auto* level = findRecord(*server.answerTo("al.donate.fresh")->array("donateConfig"), "donate_lev",
                             request.integer("donateLev"));
    if (!level || !isActive(*alliance, *level)) return reply.refuse(Refusal::NotAllowed);
    if (figures(server).integer("remainNum") <= 0) return reply.refuse(Refusal::LimitReached);
    ServerCity city(server);
    std::string key = priceKeys[kind];
    pay(city, kind, level->integer(key), reply);
    if (reply.isRefusal()) return;

    int points = level->integer(key + "_add_point");
    countDonation(server, points, level->integer(key + "_add_honor"));
    addTo(*alliance, "alliancepoint", points);
    addTo(figures(server), "remainNum", -1);
    addStanding(server, *alliance, reply);
    update(*reply.params, *copyOf(*city.resources(), {"wood", "silver"}));
    reply.set("remainGold", city.gold());
    pushAllianceUpdate(server);
}

/// When a period of so many days ends. Weeks end with a Sunday.
int64_t endOf(int days) {
    constexpr int64_t monday = 4 * day;  // the first of the clock
    return ((ServerTime::now() - monday) / (days * day) + 1) * days * day + monday;
}

/// Made-up members give each day by their strength, since they have been members for a month.
void rankDonors(PracticeServer& server, Reply& reply, const char* period, int days) {
    constexpr int daysOfAllTime = 30, powerPerPoint = 100;
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return;
    int64_t daysGone = days == 0 ? daysOfAllTime : days - (endOf(days) - ServerTime::now() - 1) / day;
    auto& list = listAt(*reply.params, "donateRank");
    for (auto& member : membersOf(server, alliance->text("uid"))) {
        int64_t points = member.isMadeUp ? member.power / powerPerPoint * daysGone : 0;
        auto city = Place::of(homeKingdom, member.point);
        auto* entry = copyOf(*describeLord(server, member), {"uid", "name", "rank", "pic", "picVer"});
        update(*entry, *recordOf({{"donation", points}, {"alliance_honor", points}, {"x", city.x}, {"y", city.y}}));
        if (member.uid == server.uid()) update(*entry, *copyOf(*server.kept("donations").dictionary(period)));
        list.add(entry);
    }
    auto given = [](auto& entry) { return static_cast<Dictionary*>(entry.get())->integer64("donation"); };
    list.sort([&](auto& first, auto& second) { return given(first) > given(second); });
    if (days > 0) reply.set("refreshTime", endOf(days));
}

void beginDay(PracticeServer& server) {
    constexpr int week = 7;
    figures(server).set("remainNum", donationsADay);
    auto& donations = server.kept("donations");
    donations.remove("today");
    if (donations.integer64("weekEnds") != endOf(week)) donations.remove("week");
    donations.set("weekEnds", endOf(week));
}

const Answers answers([](PracticeServer& server) {
    server.on("al.donate.fresh", showLevels);
    server.on("al.donate", [&server](const Dictionary& request, Reply& reply) {
        donate(server, request, reply, request.integer("donateType") == Gold ? Gold : Wood);
    });
    server.on("al.item.donate", [&server](const Dictionary& request, Reply& reply) { donate(server, request, reply, Item); });
    server.on("al.donate.rank.today", [&server](const Dictionary&, Reply& reply) { rankDonors(server, reply, "today", 1); });
    server.on("al.donate.rank.week", [&server](const Dictionary&, Reply& reply) { rankDonors(server, reply, "week", 7); });
    server.on("al.donate.rank.all", [&server](const Dictionary&, Reply& reply) { rankDonors(server, reply, "all", 0); });
    server.onNewDay(beginDay);
});

}  // namespace
