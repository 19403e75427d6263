/*
 * Lets players give to their alliance, ranks the donors and books what made-up members give.
 * `donate` takes the price first, then spreads the points over the alliance, the membership and
 * the sums per period that the rankings read. Made-up lords have no such sums: `pointsOf` works
 * out their gifts from strength and days, while `takeDailyGifts` adds them to the alliances at
 * midnight. Both rest on `dailyGiftOf`, so the rankings and the alliances' points have to be
 * changed together.
 */
#include "host/answers/alliance/Donations.h"

#include "game/alliance/commands/EconomyCommands.h"
#include "game/items/ItemId.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Paying.h"
#include "host/server/player/User.h"
#include "host/server/Players.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Beginning.h"
#include "host/server/world/Place.h"

using namespace engine;

namespace {

// The number is set anew each day, so donations that weren't used don't add up.
constexpr int donationsADay = 10;
/// What can be given: its currency, see `pay`, and how a level's keys for it begin.
struct Gift {
    int currency;
    // With "wood", a level's price is at `wood`, its points at `wood_add_point` and its honour at
    // `wood_add_honor`.
    const char* key;
};
// The keys follow the level's record and not the currency: gold is found under `diamond`, badges
// under `stone`.
constexpr Gift wood{Resource::Wood, "wood"}, gold{Resource::Gold, "diamond"}, badges{ItemId::VeteransBadge, "stone"};

/// What a ranking of donations covers. Its key ends the name of the command that asks for it, and a lord's sums are kept at it.
struct Period {
    const char* key;
    Span span;
    int64_t length = 0;  // none for all time

    // Stays the same throughout a period, and so tells one period from the next. For all time it
    // is just the beginning, which must not move, or the sums would be cleared.
    int64_t end() const { return beginningOf(span) + length; }
};

constexpr Period periods[] = {
    {"today", Span::Today, ServerTime::day}, {"week", Span::ThisWeek, ServerTime::week}, {"all", Span::Ever}};

/// What a lord of this device has given in a period, also when another one plays. Each new day or week begins without sums.
Dictionary& sumsOf(PracticeServer& server, const std::string& uid, const Period& period) {
    auto& sums = recordAt(server.players().keptOf(uid, "donations"), period.key);
    // Old sums are cleared when they are next asked for, not by a timer. Sums noted on Monday end
    // at Tuesday's midnight; on Tuesday the period ends a day later, the two differ, and counting
    // starts again. A new record has no end yet and needs no clearing.
    if (sums.has("ends") && sums.integer64("ends") != period.end()) sums.clear();
    sums.set("ends", period.end());
    return sums;
}

void addStanding(PracticeServer& server, const Dictionary& alliance, Reply& reply) {
    update(*reply.params, *recordOf({{"remainNum", figuresOf(server).integer("remainNum")},
                                     {"honor", membership(server).integer64("accPoint")},
                                     {"alliancePoint", alliance.integer64("alliancepoint")},
                                     {"allianceLevel", alliance.integer("allianceLevel")}}));
}

bool isActive(const Dictionary& alliance, const Dictionary& level) {
    return alliance.integer("allianceLevel") >= level.integer("alliance_lev");
}

void showLevels(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply& reply) {
    // The levels are already in the answer when this handler is called; it only marks which of
    // them the alliance has reached.
    for (auto& level : recordsIn(*reply.params->array("donateConfig"))) level->set("active", isActive(alliance, *level) ? 1 : 0);
    addStanding(server, alliance, reply);
}

// Makes one donation. All checks come before the payment, and all bookings after it, so a refusal
// changes nothing.
void donate(PracticeServer& server, Dictionary& alliance, const Gift& gift, const Dictionary& request, Reply& reply) {
    // The level is taken from the server's own answer to the command that shows the levels, so the
    // price is the one the player sees, and not one named by the request.
    auto* level = findRecord(*server.answerTo("al.donate.fresh")->array("donateConfig"), "donate_lev",
                             request.integer("donateLev"));
    if (!level || !isActive(alliance, *level)) return reply.refuse(Refusal::NotAllowed);
    if (figuresOf(server).integer("remainNum") <= 0) return reply.refuse(Refusal::LimitReached);
    // Pays and tells the outcome in one step: null means that the price has been taken, so no
    // refusal may follow.
    if (auto* refusal = pay(server, gift.currency, level->integer(gift.key))) return reply.refuse(refusal);

    int points = level->integer(fmt::format("{}_add_point", gift.key));
    // Books the player's share only; the alliance's points are added separately in the next line.
    // Both come before `addStanding`, which reports the new figures.
    countDonation(server, points, level->integer(fmt::format("{}_add_honor", gift.key)));
    addTo(alliance, "alliancepoint", points);
    addTo(figuresOf(server), "remainNum", -1);
    addStanding(server, alliance, reply);
    ServerCity city(server);
    if (gift.currency == ItemId::VeteransBadge) reply.set("dec", copyOf(*city.item(ItemId::VeteransBadge)));
    update(*reply.params, *copyOf(*city.resources(), {"wood", "silver"}));
    reply.set("remainGold", city.gold());
    pushAllianceUpdate(server);
}

/// What a made-up lord gives his alliance each midnight, by his strength. The donations of others are booked.
int64_t dailyGiftOf(const Lord& lord) {
    // A made-up lord with a power of 12345 gives 123 points a day, as the division drops the rest.
    constexpr int64_t powerPerPoint = 100;
    return lord.isMadeUp ? lord.power / powerPerPoint : 0;
}

/// What a made-up member has given in a period. Who was there when the world began had joined a month before.
int64_t pointsOf(PracticeServer& server, const Lord& member, Span span) {
    int64_t joined = beginningOfWorld(server) - 30 * ServerTime::day;
    // The default stays for a member without a noted time of joining.
    server.world("lords").dictionary(member.uid)->readIfPresent("jointime", joined);
    // One less than the period's beginning, so that the midnight at which it begins counts as
    // well.
    int64_t since = std::max(beginningOf(span) - 1, joined);
    // Counts the midnights after `since`. If today is day 20, the span of today starts from day 19
    // and gives one gift; a week begun on day 18 gives three. Who joined during day 19 has one
    // gift in either, and who joined today has none. This needs days that begin at multiples of
    // `ServerTime::day`.
    return dailyGiftOf(member) * (beginningOf(Span::Today) / ServerTime::day - since / ServerTime::day);
}

int64_t nextMidnight(PracticeServer& server) { return endOfPeriod(server.world("donations"), "midnight", ServerTime::day); }

void takeDailyGifts(PracticeServer& server) {
    auto& donations = server.world("donations");
    bool isFirstDay = !donations.has("midnight");
    // Noted before the early return, as `nextMidnight` reckons from it on the first day, too.
    donations.set("midnight", beginningOf(Span::Today));
    if (isFirstDay) return;  // the alliances begin with what was given before
    std::map<std::string, int64_t> gifts;
    // Sums the gifts first, so that each alliance is credited at most once.
    for (auto& lord : allLords(server)) gifts[lord.allianceId] += dailyGiftOf(lord);
    for (auto& [allianceId, points] : gifts)
        if (auto* alliance = allianceOf(server, allianceId); alliance && points > 0) addAlliancePoints(server, *alliance, points);
}

void rankDonors(PracticeServer& server, const Dictionary& alliance, const Period& period, Reply& reply) {
    auto& list = listAt(*reply.params, "donateRank");
    for (auto& member : membersOf(server, alliance.text("uid"))) {
        int64_t points = pointsOf(server, member, period.span);
        auto city = Place::of(member.kingdom, member.point);
        auto* entry = copyOf(*describeLord(server, member), {"uid", "name", "rank", "pic", "picVer"});
        update(*entry, *recordOf({{"donation", points}, {"alliance_honor", points}, {"x", city.x}, {"y", city.y}}));
        // For a player `points` is 0, because `dailyGiftOf` counts made-up lords only; his kept
        // sums take its place.
        if (!member.isMadeUp) update(*entry, *copyOf(sumsOf(server, member.uid, period), {"donation", "alliance_honor"}));
        list.add(entry);
    }
    auto given = [](auto& entry) { return static_cast<Dictionary*>(entry.get())->integer64("donation"); };
    list.sort([&](auto& first, auto& second) { return given(first) > given(second); });
    // The ranking of all time never starts again, so it has no time to tell.
    if (period.length > 0) reply.set("refreshTime", period.end());
}

/// Forgets the donations of those who have left: they begin anew in the rankings of their next alliance.
void forgetDonations(PracticeServer& server) {
    // Clears the sums of all periods at once, for each player who has no alliance at this step.
    for (auto& player : playerRecords(server)) {
        auto* user = player->dictionary("user");
        if (user->text("allianceId").empty()) server.players().keptOf(user->text("uid"), "donations").clear();
    }
}

const Answers answers([](PracticeServer& server) {
    onAlliance(server, "al.donate.fresh", showLevels);
    onAlliance(server, "al.donate", [](auto& server, auto& alliance, auto& request, Reply& reply) {
        // Any type other than gold counts as wood.
        donate(server, alliance, request.integer("donateType") == AllianceDonateCommand::Gold ? gold : wood, request, reply);
    });
    onAlliance(server, "al.item.donate", [](auto& server, auto& alliance, auto& request, Reply& reply) {
        donate(server, alliance, badges, request, reply);
    });
    // The handlers keep a reference to the period beyond this loop. That holds because `periods`
    // exists for the whole run of the program.
    for (auto& period : periods)
        onAlliance(server, fmt::format("al.donate.rank.{}", period.key),
                   [&period](auto& server, auto& alliance, auto&, Reply& reply) { rankDonors(server, alliance, period, reply); });
    server.part<AllianceSteps>().push_back(forgetDonations);
    server.onNewDay([](PracticeServer& server) { figuresOf(server).set("remainNum", donationsADay); });
    server.onDue(nextMidnight, takeDailyGifts);
});

}  // namespace

// Books a donation for the one who plays now, in his membership and in the sums of every period.
// The alliance's own points are left to the caller. The deed is told last, so that whoever listens
// finds the new sums.
void countDonation(PracticeServer& server, int64_t points, int64_t honour) {
    addTo(membership(server), "point", points);
    addTo(membership(server), "accPoint", honour);
    for (auto& period : periods) {
        auto& sums = sumsOf(server, server.uid(), period);
        addTo(sums, "donation", points);
        addTo(sums, "alliance_honor", honour);
    }
    tellDeed(server, {Deed::Donated});
}
