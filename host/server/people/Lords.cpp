/*
 * Supplies the lords of the kingdom as copies from two sources: the records of those who have
 * played, and a list made up once from a fixed seed. On each request a made-up lord passes through
 * three stages: his seed, his growth with the age of the world, and the changes saved under his
 * uid. Growth is worked out anew each time and never written back, so a uid has to stand for the
 * same seed on every run. Players' records are looked up before the made-up lords.
 */
#include "host/server/people/Lords.h"

#include "game/models/alliance/AllianceInfo.h"
#include "game/models/city/BuildingInfo.h"
#include "host/server/people/Alliances.h"
#include "host/server/Players.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Beginning.h"
#include "host/server/world/Place.h"
#include "host/server/world/Settlements.h"

#include <random>

using namespace engine;

namespace {

constexpr int firstUid = 100000102;
constexpr int highestLevel = 30;  // of castles and of lords

/// Lords who live side by side, in rows from a corner. The first leads them.
struct Settlement {
    const char* allianceId;
    // The leader's castle has exactly this level; the others roll theirs up to it.
    int lords, highestCastle;
    int x, y;
    bool isLeaderGone = false;  // for so long that another member may take his place
};

// Clear of the throne, the palaces and the cities of those who play. The Ravens are Rowena's neighbours.
constexpr Settlement settlements[] = {
    {"al_ravens", 33, 17, 511, 626}, {"al_wolves", 40, 21, 566, 652}, {"al_sun", 28, 25, 640, 620},
    {"al_grove", 22, 14, 620, 530},  {"al_lance", 16, 12, 520, 550},  {"al_tide", 9, 8, 672, 712, true},
    {"", 62, 9, 612, 708},
};

// Goes through the 42 names once for each byname: 0 is Osmund, 43 is Edda the Bold. That makes 210
// different names, exactly as many as the settlements have lords; number 210 would be Osmund
// again.
std::string nameOf(size_t number) {
    constexpr std::array names = {
        "Osmund",  "Edda",    "Osric",   "Maud",    "Leofric",  "Sigrid",  "Tancred", "Ysolde", "Wulfric", "Aveline", "Bertram",
        "Gisela",  "Cenred",  "Hilda",   "Dunstan", "Elvira",   "Falk",    "Gudrun",  "Hagen",  "Ingrid",  "Jorund",  "Katla",
        "Lambert", "Mirabel", "Norbert", "Odila",   "Percival", "Ragna",   "Sweyn",   "Thyra",  "Ulrich",  "Verena",  "Warin",
        "Baldur",  "Alruna",  "Conrad",  "Dagmar",  "Emeric",   "Freydis", "Gawain",  "Hedda",  "Ivo"};
    constexpr std::array bynames = {"", " the Bold", " the Red", " the Wise", " Longshanks"};
    return std::string(names[number % names.size()]) + bynames[number / names.size() % bynames.size()];
}

// Below the three officers the places take turns in three ranks: place 4 gets Officer - 2, place 5
// Officer - 3, place 6 Officer - 1.
int rankAt(int place) {
    if (place == 0) return AllianceRank::Leader;
    return place <= 3 ? AllianceRank::Officer : AllianceRank::Officer - 1 - place % 3;
}

// Every roll moves the dice on for the lords that follow, so a roll added, dropped or moved
// changes everyone made up after it.
Lord makeUp(size_t number, const Settlement& settlement, int place, std::minstd_rand& dice) {
    constexpr int inRow = 8, tilesApart = 6;
    constexpr std::array pictures = {"g008", "g012", "g015", "g044"};
    constexpr std::array countries = {"US", "GB", "DE", "FR", "SE", "BR"};
    auto below = [&](size_t limit) { return int(dice() % limit); };

    Lord lord{.uid = std::to_string(firstUid + number), .name = nameOf(number), .pic = pictures[(number + 2) % pictures.size()]};
    lord.country = countries[below(countries.size())];
    lord.allianceId = settlement.allianceId;
    lord.rank = lord.allianceId.empty() ? 0 : rankAt(place);
    // With a highest castle of 17 the roll is below 11, so the others get 7 to 17.
    lord.castleLevel = settlement.highestCastle - (place == 0 ? 0 : below(settlement.highestCastle * 2 / 3));
    lord.level = std::min(lord.castleLevel + below(lord.castleLevel / 2 + 1), highestLevel);
    // Place 10 is column 2 of row 1: 12 added to x and 6 to y, each with a shift of 0 to 2.
    // Neighbours in a row thus stay at least 4 tiles apart.
    int x = settlement.x + place % inRow * tilesApart + below(3);
    int y = settlement.y + place / inRow * tilesApart + below(3);
    lord.point = Place{homeKingdom, x, y}.index();
    lord.power = lord.castleLevel * lord.castleLevel * (200 + below(120));
    lord.kills = lord.power * below(30) / 100;
    lord.losses = lord.power * below(12) / 100;
    lord.chapter = lord.castleLevel / 2 + below(3);
    lord.hoursAway = place < 4 || below(3) == 0 ? 0 : 1 + below(90);
    // Has to follow the line above, which gives every leader 0.
    if (place == 0 && settlement.isLeaderGone) lord.hoursAway = 8 * 24;
    return lord;
}

const std::vector<Lord>& seededLords() {
    static const auto lords = [] {
        std::vector<Lord> lords;
        // The standard fixes the sequence of this generator, and the rolls are plain remainders,
        // so the same lords come out with every library. A standard distribution would not promise
        // that.
        std::minstd_rand dice(1066);
        for (auto& settlement : settlements)
            for (int place = 0; place < settlement.lords; ++place) lords.push_back(makeUp(lords.size(), settlement, place, dice));
        return lords;
    }();
    return lords;
}

/// How far the lords have come with their growth, which takes half a year: from 0 to 1.
double maturityOf(PracticeServer& server) {
    constexpr double growingUp = 26 * ServerTime::week;
    // The clamp also covers a clock that stands before the beginning. After 13 weeks the result is
    // 0.5.
    return std::clamp(double(ServerTime::now() - beginningOfWorld(server)) / growingUp, 0.0, 1.0);
}

/// Lets a lord grow. Large castles grow most, those from level 21 on to the top. Newcomers still find neighbours of their size.
Lord grown(Lord lord, double maturity) {
    // At full maturity a castle of 17 gains 289 / 48 = 6 levels and one of 9 only 1, while one of
    // 21 gains 9 and so reaches 30.
    int before = lord.castleLevel, gained = std::min(int(maturity * before * before / 48), highestLevel - before);
    lord.castleLevel += gained;
    lord.level = std::min(lord.level + gained, highestLevel);
    // Power keeps to the square of the castle's level, as in makeUp. From 17 to 23 it grows by 529
    // / 289; multiplying first keeps the integer division from cutting that ratio to 1.
    lord.power = lord.power * lord.castleLevel * lord.castleLevel / (before * before);
    lord.chapter += gained / 2;
    return lord;
}

// Comes after the growth, so a saved power replaces the grown one and no longer rises with time.
Lord withChanges(Lord lord, const Dictionary& allChanges) {
    if (auto* changes = allChanges.as<Dictionary>(lord.uid)) {
        changes->readIfPresent("allianceId", lord.allianceId);
        changes->readIfPresent("rank", lord.rank);
        changes->readIfPresent("point", lord.point);
        changes->readIfPresent("power", lord.power);
        changes->readIfPresent("kills", lord.kills);
        changes->readIfPresent("losses", lord.losses);
        changes->readIfPresent("hoursAway", lord.hoursAway);
    }
    return lord;
}

// The record must have its "user", "playerInfo", "building", "world" and "lord". Only a missing
// main building is allowed for: the castle then stays at level 1.
Lord lordIn(const Dictionary& player, bool isPlaying) {
    auto *user = player.dictionary("user"), *figures = player.dictionary("playerInfo");
    Lord lord{.uid = user->text("uid"), .name = user->text("name"), .pic = user->text("pic"), .picVer = user->integer("picVer")};
    lord.country = user->text("regCountry");
    lord.allianceId = user->text("allianceId");
    lord.rank = lord.allianceId.empty() ? 0 : player.dictionary("alliance")->integer("rank");
    lord.level = user->integer("level");
    if (auto* castle = findRecord(*player.array("building"), "itemId", int(BuildingType::Main)))
        lord.castleLevel = castle->integer("level");
    lord.kingdom = kingdomOf(player);
    lord.point = player.dictionary("world")->integer("point");
    // Adds up every figure whose key ends this way, so a new one named like that counts without a
    // change here.
    for (auto& [key, value] : *figures)
        if (key.ends_with("Power") || key.ends_with("power")) lord.power += figures->integer64(key);
    lord.kills = figures->integer64("armyKill");
    lord.losses = figures->integer64("armyDead");
    lord.chapter = player.dictionary("lord")->integer("pveLevel");
    // Whoever is not playing counts as one hour away, however long it has been, which makes
    // describeLord show him off line.
    lord.hoursAway = isPlaying ? 0 : 1;
    lord.isMadeUp = false;
    return lord;
}

}  // namespace

std::vector<Lord> allLords(PracticeServer& server) {
    std::vector<Lord> lords{ownLord(server)};
    lords.reserve(seededLords().size() + 4);
    // The one who plays already stands in front, so his record is passed over.
    for (auto& player : playerRecords(server))
        if (player != server.player()) lords.push_back(lordIn(*player, false));
    auto& changes = server.world("lords");
    double maturity = maturityOf(server);
    for (auto& lord : seededLords()) lords.push_back(withChanges(grown(lord, maturity), changes));
    return lords;
}

std::optional<Lord> lordOf(PracticeServer& server, const std::string& uid) {
    if (auto* player = playerRecordOf(server, uid)) return lordIn(*player, player == server.player());
    // The number leads straight to the index: 100000105 is lord 3. A smaller one wraps round to a
    // huge value and fails the test of size; comparing the text then turns away other spellings of
    // the same number.
    auto number = uint64_t(integerOf(uid)) - firstUid;
    if (number >= seededLords().size() || seededLords()[number].uid != uid) return {};
    return withChanges(grown(seededLords()[number], maturityOf(server)), server.world("lords"));
}

Lord ownLord(PracticeServer& server) { return lordIn(*server.player(), true); }

// The same record that withChanges reads: a value set here shows in the next lord asked for, not
// in copies already handed out.
Dictionary& changesOf(PracticeServer& server, const std::string& uid) { return recordAt(server.world("lords"), uid); }

Dictionary* playerRecordOf(PracticeServer& server, const std::string& uid) {
    return uid == server.uid() ? server.player() : server.players().state().dictionary("players")->as<Dictionary>(uid);
}

std::vector<Ref<Dictionary>> playerRecords(PracticeServer& server) {
    return recordsIn(*server.players().state().dictionary("players"));
}

Dictionary* describeLord(PracticeServer& server, const Lord& lord) {
    auto* alliance = allianceOf(server, lord.allianceId);
    return recordOf({{"uid", lord.uid},
                     {"name", lord.name},
                     {"pic", lord.pic},
                     {"picVer", lord.picVer},
                     {"lang", lord.language},
                     {"serverId", lord.kingdom},
                     {"level", lord.level},
                     {"mainCityLv", lord.castleLevel},
                     {"pointId", lord.point},
                     {"power", lord.power},
                     {"kills", lord.kills},
                     {"online", lord.hoursAway == 0},
                     {"offLineTime", lord.hoursAway == 0 ? 0 : ServerTime::now() - lord.hoursAway * ServerTime::hour},
                     {"allianceId", lord.allianceId},
                     {"rank", lord.rank},
                     {"abbr", tagOf(server, lord.allianceId)},
                     {"alliancename", alliance ? alliance->text("alliancename") : ""}});
}
