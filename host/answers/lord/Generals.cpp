#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/items/ItemId.h"
#include "game/lord/skills/SkillTypes.h"
#include "game/models/lord/GeneralStatus.h"
#include "host/answers/lord/Learning.h"
#include "host/answers/marches/Army.h"
#include "host/answers/marches/March.h"
#include "host/answers/troops/Troops.h"
#include "host/server/Luck.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;
using CCCommonUtils::splitString;
using ServerTime::now;

// A general's "ability" has a record for each tree in which he has learned something: its "id", and the levels by skill. One
// with "ids" instead names the trees that he is offered. His "skill" has the cool-downs.

namespace Refusal {
constexpr auto CoolingDown = "skill_cooling_down";
}

namespace {

/// The levels of all that a general has learned, by skill.
Dictionary& skillsOf(const Dictionary& general) {
    auto* levels = Dictionary::create();
    for (auto& tree : recordsIn(*general.array("ability"))) update(*levels, *tree);
    levels->remove("id");
    levels->remove("ids");
    return *levels;
}

/// A price in gold: "k1" or "k2" for an offer of trees, "k3" for a reset.
int64_t abilityPrice(PracticeServer& server, const char* key) {
    return server.settings().dictionary("ability_cost")->integer64(key);
}

void saveSkills(PracticeServer& server, Dictionary& general, const Dictionary& request, Reply& reply) {
    auto treeId = request.text("abilityId");
    auto* tree = copyOf(*request.dictionary("skill"));
    auto ofTree = splitString(groupFor("ability")->dictionary(treeId)->text("skill"), "|");
    auto isOfTree = [&](auto& id) { return std::ranges::count(ofTree, id) > 0; };
    if (ofTree.empty() || !std::ranges::all_of(tree->keys(), isOfTree)) return reply.refuse(Refusal::BadRequest);

    auto& old = skillsOf(general);
    auto* levels = copyOf(old);
    for (auto& id : ofTree) levels->remove(id);
    update(*levels, *tree);
    if (auto* refusal = whyNotLearn(*levels, old, pointsOf(server), {"max_lv", "condition_skill"})) return reply.refuse(refusal);

    auto& trees = listAt(general, "ability");
    trees.remove(findRecord(trees, "id", treeId));
    tree->set("id", treeId);
    trees.add(tree);
}

/// Takes back all that a general has learned, for an item or gold. Cool-downs stay, or a reset would buy another use.
void resetSkills(PracticeServer& server, Dictionary& general, const Dictionary& request, Reply& reply) {
    if (skillsOf(general).empty()) return reply.refuse(Refusal::AlreadyDone);
    ServerCity city(server);
    if (request.has("itemUUid")) {
        auto* item = city.item(ItemId::SkillReset);
        if (!item || item->text("uuid") != request.text("itemUUid") || !city.takeItem(*item, 1))
            return reply.refuse(Refusal::NoItems);
    } else if (!city.takeGold(abilityPrice(server, "k3"))) {
        return reply.refuse(Refusal::NoGold);
    }
    general.remove("ability");
    reply.set("gold", city.gold());
}

Dictionary* restoreStamina(PracticeServer& server, const Dictionary& skill) {
    auto& world = worldOf(server);
    world.set("stamina", std::min(world.integer("stamina") + skill.integer("base"), server.settings().integer("monster_count")));
    return recordOf({{"stamina", world.integer("stamina")}, {"lastStaminaTime", world.integer64("lastStaminaTime")}});
}

void recallMarches(PracticeServer& server) {
    for (auto& march : March::where(server, [](auto& march) { return march.isOwn() && !march->has("follows"); }))
        march.turnBack();
}

/// Builds the forts that a skill brings, and returns them; null when the player does not know their kind.
Dictionary* raiseForts(PracticeServer& server, const Dictionary& skill) {
    auto* forts = fortsOf(server, skill.text("para1"));
    if (!forts) return nullptr;
    addUnits(server, *forts, skill.integer("base"));
    pushUnits(server);
    return recordOf({{"id", forts->text("id")}, {"free", skill.integer("base")}});
}

void useSkill(PracticeServer& server, Dictionary& general, const Dictionary& request, Reply& reply) {
    auto id = request.text("skillId");
    auto& skill = *rowFor(id);
    if (!skillsOf(general).has(id)) return reply.refuse(Refusal::NotAllowed);
    auto& coolDowns = listAt(general, "skill");
    auto* last = findRecord(coolDowns, "skillId", id);
    if (last && last->integer64("endTime") > now()) return reply.refuse(Refusal::CoolingDown);

    switch (skill.integer("type")) {
        case SkillType::Recall: recallMarches(server); break;
        case SkillType::Forts: reply.params->set("trap", raiseForts(server, skill)); break;
        case SkillType::Rest: reply.set("itemEffectObj", restoreStamina(server, skill)); break;
        default: return reply.refuse(Refusal::BadRequest);
    }
    auto* coolDown = recordOf({{"uuid", server.newId("skill")},
                               {"ownerId", server.uid()},
                               {"skillId", id},
                               {"startTime", now()},
                               {"endTime", now() + skill.integer64("cd_time") * ServerTime::minute}});
    coolDowns.remove(last);
    coolDowns.add(coolDown);
    update(*reply.params, *coolDown);
}

Dictionary* offerTo(const Dictionary& general) {
    return findRecord(*general.array("ability"), [](auto& entry) { return entry.has("ids"); });
}

/// Offers a general, for gold, all trees but one, which is drawn by lot.
void offerAbilities(PracticeServer& server, Dictionary& general, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    if (!city.takeGold(abilityPrice(server, request.has("index") ? "k2" : "k1"))) return reply.refuse(Refusal::NoGold);
    auto ids = groupFor("ability")->keys();
    ids.erase(ids.begin() + int(drawLot(server) * double(ids.size())));
    reply.set("ids", joined(ids, "|"));
    auto& trees = listAt(general, "ability");
    trees.remove(offerTo(general));
    trees.add(copyOf(*reply.params, {"ids"}));
    reply.set("gold", city.gold());
}

/// Ends an offer of trees. The choice need not be noted: a general may learn in all of them.
void chooseAbility(PracticeServer&, Dictionary& general, const Dictionary& request, Reply& reply) {
    auto* offer = offerTo(general);
    if (!offer || size_t(request.integer("aIndex")) >= splitString(offer->text("ids"), "|").size())
        return reply.refuse(Refusal::NotFound);
    general.array("ability")->remove(offer);
}

void dismiss(PracticeServer& server, Dictionary& general, const Dictionary&, Reply& reply) {
    bool isLord = &general == generalsOf(server).dictionary(0);
    if (isLord || general.integer("status") == GeneralStatus::Marching) return reply.refuse(Refusal::NotAllowed);
    generalsOf(server).remove(&general);
}

double bonusOfSkill(const Dictionary& skill, int level, int effect) {
    constexpr int passive = 0;
    if (skill.integer("type") != passive) return 0;
    auto effects = numbersIn<int>(skill.text("para1"), "|");
    auto first = numbersIn<int64_t>(skill.text("base"), "|"), further = numbersIn<int64_t>(skill.text("add"), "|");
    double sum = 0;
    for (size_t i = 0; i < std::min({effects.size(), first.size(), further.size()}); ++i)
        if (effects[i] == effect) sum += double(first[i] + (level - 1) * further[i]);
    return skill.flag("type_value") ? sum : sum / 100;
}

double bonusOfSkills(PracticeServer& server, int effect) {
    double sum = 0;
    for (auto& general : recordsIn(generalsOf(server))) {
        auto& levels = skillsOf(*general);
        for (auto& id : levels.keys()) sum += bonusOfSkill(*rowFor(id), levels.integer(id), effect);
    }
    return sum;
}

/// Answers a command about one of the player's generals, whom the request names at a key.
void onGeneral(PracticeServer& server, std::string_view command,
               void (*answer)(PracticeServer&, Dictionary&, const Dictionary&, Reply&), const char* key = "gUid") {
    server.on(command, [&server, answer, key](const Dictionary& request, Reply& reply) {
        if (auto* general = findRecord(generalsOf(server), "uuid", request.text(key))) answer(server, *general, request, reply);
        else reply.refuse(Refusal::NotFound);
    });
}

const Answers answers([](PracticeServer& server) {
    onGeneral(server, "skill.save", saveSkills);
    onGeneral(server, "skill.clear", resetSkills);
    onGeneral(server, "skill.use", useSkill);
    onGeneral(server, "ability.random", offerAbilities);
    onGeneral(server, "ability.confirm", chooseAbility);
    onGeneral(server, "general.fire", dismiss, "uuid");
    addBonusSource(server, bonusOfSkills);
});

}  // namespace
