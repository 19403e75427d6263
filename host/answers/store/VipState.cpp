/*
 * Raises a player's vip score and level through items and daily visits, and lengthens his vip
 * time. Points from both sources pass through one method, which also gives the gifts of new
 * levels; items of time move only the end. The level's effects count among the player's bonuses.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Rows.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/VipUtil.h"
#include "game/models/items/ToolInfo.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Goods.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/player/Vip.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

/// Gives the items of the level that has just been reached: "200204;1;7|200432;2;7".
void giveGifts(PracticeServer& server) {
    // Only the first two numbers of an entry are read: the example gives one of 200204 and two of
    // 200432.
    for (auto& [item, count] : rowsIn<int, int>(vipLevelOf(server).text("reward"), "|;", rows::OrMore))
        giveItem(server, item, count);
}

void addPoints(PracticeServer& server, int64_t points) {
    auto& vip = vipOf(server);
    int reached = VipUtil::getVipLevel(addTo(vip, "score", points));
    // Goes up one level at a time, so that none is skipped: from level 2 to 5 the gifts of 3, 4
    // and 5 are given. The level is raised first because the gifts are read from the current one.
    while (vip.integer("vipLevel") < reached) {
        addTo(vip, "vipLevel", 1);
        giveGifts(server);
    }
}

bool usePoints(PracticeServer& server, ItemUse& use) {
    addPoints(server, use.row.integer64("para") * use.count);
    use.effect.set("vip", copyOf(vipOf(server)));
    return true;
}

bool useTime(PracticeServer& server, ItemUse& use) {
    auto& vip = vipOf(server);
    int64_t time = ToolInfo(&use.row).getSpeedUpSeconds() * use.count * ServerTime::second;
    // Time left over is kept, and time long past is not made up: with three hours left, one hour
    // more makes four; after the end it counts from now.
    vip.set("vipEndTime", std::max(vip.integer64("vipEndTime"), ServerTime::now()) + time);
    use.effect.set("vip", copyOf(vip));
    return true;
}

void mailNewLevel(PracticeServer& server) {
    sendMail(server, recordOf({{"type", +MailType::VipNotice},
                               {"title", textFor("mail_vip_title")},
                               {"contents", fmt::format("mail_vip_reached|{}", vipOf(server).text("vipLevel"))}}));
}

/// Gives the day's points, the more of them the more days in a row the player has come.
void beginDay(PracticeServer& server) {
    constexpr int64_t firstDay = 10, morePerDay = 2, most = 50;
    auto& vip = vipOf(server);
    // Whole division turns the time into the number of a day, so the hour of the visit does not
    // matter.
    int64_t today = ServerTime::now() / ServerTime::day, lastDay = server.kept("vip").integer64("day");
    server.kept("vip").set("day", today);
    if (lastDay == 0) return;  // the very first day brings none
    bool isInARow = today == lastDay + 1;
    int level = vip.integer("vipLevel");
    // Pays what was promised the day before; a gap brings the player back to 10.
    addPoints(server, isInARow ? vip.integer64("nextDayScore") : firstDay);
    // Compared with the level before the points, so a leap over several levels sends one mail.
    if (vip.integer("vipLevel") > level) mailNewLevel(server);
    vip.set("loginDays", isInARow ? vip.integer("loginDays") + 1 : 1);
    // Needs the new "loginDays" from the line above: 1 day promises 12 points, 5 days 20, and from
    // 20 days on it stays at 50.
    vip.set("nextDayScore", std::min(firstDay + morePerDay * vip.integer("loginDays"), most));
    server.push("player.info", copyOf(vip, {"score", "vipLevel", "loginDays", "nextDayScore"}));
}

const Answers answers([](PracticeServer& server) {
    defineItemUse(server, {ToolType::Resource, ResourceItem::VipPoints}, usePoints);
    defineItemUse(server, {ToolType::SpeedUp, SpeedUp::VipTime}, useTime);
    addBonusSource(server, [](PracticeServer& server, int effect) { return bonusIn(vipLevelOf(server).text("effect"), effect); });
    server.onNewDay(beginDay);
});

}  // namespace
