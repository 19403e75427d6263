/*
 * Stores a player's talents, clears them in exchange for an item, and adds up the bonuses they
 * give. A save carries the whole tree and replaces the old one, but only once `whyNotLearn` has
 * accepted it. The bonuses are worked out from the stored list at each call, so a save or a reset
 * needs no further step to take effect.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/items/ItemId.h"
#include "host/answers/lord/Learning.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

void save(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto *levels = Dictionary::create(), *old = Dictionary::create();
    for (auto& entry : CCCommonUtils::splitString(request.text("talentData"), "|")) {
        auto [id, level] = fieldsIn<std::string, int64_t>(entry, ";").value_or(std::tuple("", 0));
        // Needed because `whyNotLearn` looks rows up by id alone and wouldn't notice that an id
        // belongs to something other than a talent.
        if (!groupFor("endowment")->has(id)) return reply.refuse(Refusal::BadRequest);
        levels->set(id, level);
    }
    for (auto& talent : recordsIn(*server.player()->array("talent"))) old->set(talent->text("id"), talent->integer("level"));
    if (auto* refusal = whyNotLearn(*levels, *old, pointsOf(server), {"levelmax", "open"})) return reply.refuse(refusal);

    auto* talents = Array::create();
    for (auto& id : levels->keys()) talents->add(recordOf({{"id", integerOf(id)}, {"level", levels->integer(id)}}));
    server.player()->set("talent", talents);
}

void clear(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* item = city.itemCalled(request.text("goodsUid"));
    // Comes before the item is taken, so that a player without talents doesn't waste one.
    if (server.player()->array("talent")->empty()) return reply.refuse(Refusal::AlreadyDone);
    // `takeItem` stands last, so that it runs only for an item that has been found and is of the
    // right kind.
    if (!item || item->integer("itemId") != ItemId::SkillReset || !city.takeItem(*item, 1)) return reply.refuse(Refusal::NoItems);
    server.player()->set("talent", Array::create());
    server.push("push.item.del", copyOf(*item));
}

// A row's "value" lists one number for each level, and levels start at 1: with "10;20;30", level 2
// reads place 1 and adds 20. Lower levels aren't added on top.
double bonusOfTalents(PracticeServer& server, int effect) {
    double sum = 0;
    for (auto& talent : recordsIn(*server.player()->array("talent"))) {
        auto* row = rowFor(talent->text("id"));
        if (row->integer("effect") == effect)
            sum += double(numberAt<int64_t>(row->text("value"), ";", size_t(talent->integer("level") - 1)));
    }
    return sum;
}

const Answers answers([](PracticeServer& server) {
    server.on("talent.save", save);
    server.on("talent.clear", clear);
    addBonusSource(server, bonusOfTalents);
});

}  // namespace
