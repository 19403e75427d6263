#include "game/base/text/NumberLists.h"
#include "game/lord/LordLevels.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/quests/Quests.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;
using LordLevels::rowOf;

namespace {

constexpr int energyPerLevel = 10;

/// "k1" is the most energy that a lord may have; "k3" come every "k2" seconds.
const Dictionary& energyRules(PracticeServer& server) { return *server.settings().dictionary("physical"); }

void giveEnergy(PracticeServer& server, int64_t amount) {
    auto& lord = lordRecordOf(server);
    lord.set("energy", std::min(lord.integer64("energy") + amount, energyRules(server).integer64("k1")));
}

/// Turns the player's experience into levels, and returns how many. At the highest level it grows no further.
int spendExperience(PracticeServer& server) {
    auto& user = userOf(server);
    int before = user.integer("level"), level = before, highest = server.settings().dictionary("player_max")->integer("k1");
    int64_t experience = user.integer64("exp"), needed = user.integer64("maxExp");
    for (; experience >= needed && level < highest; needed = rowOf(++level).integer64("exp")) experience -= needed;
    update(user, *recordOf({{"level", level}, {"exp", std::min(experience, needed)}, {"maxExp", needed}}));
    return level - before;
}

/// Raises the lord's general, who grows with him; the news of it says how strong he is now.
void raiseGeneral(PracticeServer& server, int levels, Dictionary& news) {
    auto* general = generalsOf(server).dictionary(0);
    general->set("level", userOf(server).integer("level"));
    for (auto* key : {"att", "defence"}) news.set(key, addTo(*general, key, levels));
}

Dictionary* describeLevel(PracticeServer& server) { return copyOf(userOf(server), {"level", "exp", "maxExp"}); }

void raiseLord(PracticeServer& server) {
    int levels = spendExperience(server), level = userOf(server).integer("level");
    auto* news = describeLevel(server);
    if (levels == 0) return server.push("push.user.update", news);

    raiseGeneral(server, levels, *news);
    giveEnergy(server, levels * energyPerLevel);
    news->set("gift_AP", levels * energyPerLevel);
    news->set("has_gift", 1);
    server.push("push.user.update", news);
    addPower(server, Power::Lord, rowOf(level).integer64("power") - rowOf(level - levels).integer64("power"));
    tellDeed(server, {Deed::LordLevelGained, 0, levels});
}

/// Raises the lord, who gains no level before the game asks for it.
void raiseWhoAsks(PracticeServer& server, const Dictionary&, Reply& reply) {
    raiseLord(server);
    reply.params = copyOf(*server.player(), {"army", "fort", "queue", "resource", "userGenerals"});
    reply.set("task", questsOf(server, "task"));
    reply.set("gold", ServerCity(server).gold());
}

/// Gifts are taken in the order of their levels.
void takeGift(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int level = request.integer("level"), next = lordRecordOf(server).integer("levelUp") + 1;
    if (level < next) return reply.refuse(Refusal::AlreadyDone);
    if (level > next || level > userOf(server).integer("level")) return reply.refuse(Refusal::NotYet);

    lordRecordOf(server).set("levelUp", level);
    auto* gift = Array::create();
    for (auto [id, count] : pairsIn<int, int64_t>(rowOf(level).text("level_item"), rowOf(level).text("level_num"), "|"))
        gift->add(rewardOf(Resource::Item, count, id));
    reply.set("reward", grant(server, *gift));
}

/// Gives the energy that has come since it was last given.
void recoverEnergy(PracticeServer& server) {
    auto& lord = lordRecordOf(server);
    auto& rules = energyRules(server);
    int64_t next = lord.integer64("nextEnergyRecoverTime"), period = rules.integer64("k2") * ServerTime::second;
    if (next > ServerTime::now() || period <= 0 || lord.integer("energy") >= rules.integer("k1")) return;
    int64_t periods = (ServerTime::now() - next) / period + 1;
    giveEnergy(server, periods * rules.integer("k3"));
    lord.set("nextEnergyRecoverTime", next + periods * period);
    server.push("lord.recover.energy", copyOf(lord, {"energy", "nextEnergyRecoverTime"}));
}

const Answers answers([](PracticeServer& server) {
    afterReward(server, Resource::Experience, [](PracticeServer& server, Dictionary& granted) {
        server.push("push.user.update", describeLevel(server));
        granted.set("total", userOf(server).integer64("exp"));
    });
    server.on("user.lv", raiseWhoAsks);
    server.on("levelUp.reward", takeGift);
    server.onTime(recoverEnergy);
});

}  // namespace
