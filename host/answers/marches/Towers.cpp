/*
 * Makes the towers of an enemy alliance shoot at a march and mails the player what he lost.
 * `passTowers` first asks whether the march is shot at, then goes through the finished towers
 * whose reach the straight way crosses. Each of these shoots once at every band of the party and
 * keeps its own record of those it has killed.
 */
#include "host/answers/marches/Towers.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Ways.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/world/Territory.h"

using namespace engine;

namespace {

bool isShotAt(const March& march) {
    auto target = march->text("tali");
    // Spared are marches that come against no alliance or against their own, and those of the two
    // kinds named here.
    return !target.empty() && march.owner().allianceId != target && !isAmong(march.kind(), {MethodScout, MethodType8});
}

/// The map marks more tiles than those over which it draws arrows.
int reachOfTowers(PracticeServer& server) {
    // With a "k11" of 10, a tower shoots as far as 8 tiles.
    constexpr int margin = 2;
    return server.settings().dictionary("alliance_territory")->integer("k11") - margin;
}

bool passes(const March& march, Place tower, int reach) {
    Place from = Place::of(tower.kingdom, march->integer("sp")), to = Place::of(tower.kingdom, march->integer("dp"));
    // One step is looked at for each tile of distance, ends included, so a way of 7 tiles gives 8
    // places. `anyOnWay` divides by the number of steps, hence at least 1 even when both ends are
    // the same.
    return anyOnWay(from, to, std::max(from.tilesTo(to), 1), [=](Place tile) { return tile.tilesTo(tower) <= reach; });
}

/// Shoots at a band. The tower remembers how many of which type it has killed.
void shoot(Dictionary& tower, Band& band) {
    constexpr double shareHit = 0.05;
    takeToll(band.march->server, band, shareHit);
    // Only the dead enter the tower's record, by lord and then by type of soldier; the hurt are
    // left out.
    for (auto [id, count] : band.dead)
        if (count > 0) addTo(recordAt(recordAt(tower, "victims"), band.uid), std::to_string(id), count);
}

void mailLosses(const March& march, int64_t dead, int64_t hurt) {
    auto& server = march.server;
    auto* alliance = allianceOf(server, march->text("tali"));
    Place target = Realm(server).place(march.targetIndex());
    auto contents = textFor("mail_tower_shots_text", alliance ? alliance->text("alliancename") : "", placeText(target.point()),
                            CC_CMDITOA(dead), CC_CMDITOA(hurt));
    sendMail(server, noticeOf(textFor("mail_tower_shots"), contents));
}

}  // namespace

void passTowers(March& march) {
    if (!isShotAt(march)) return;
    Realm realm(march.server);
    int reach = reachOfTowers(march.server);
    int64_t dead = 0, hurt = 0;
    for (auto& tower : Territory(march.server, realm.kingdom()).of(march->text("tali"), WorldCityType::AllianceTower)) {
        if (!Territory::isFinished(*tower) || !passes(march, realm.place(tower->integer("pointId")), reach)) continue;
        for (auto& member : march.party()) {
            // The band is made anew for every tower from the army that the member has at that
            // moment.
            Band band{.uid = member->text("ouid"), .soldiers = member.army(), .march = member};
            shoot(*tower, band);
            // Only the player's own band is summed up, so losses that fall on his companions alone
            // cause no mail.
            if (member.isOwn()) dead += sizeOf(band.dead), hurt += sizeOf(band.hurt);
        }
    }
    if (dead + hurt > 0) mailLosses(march, dead, hurt);
}
