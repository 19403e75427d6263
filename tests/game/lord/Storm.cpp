/*
 * Compares what the game and the practice server hold about a lord while random play goes on. Each
 * Agreement writes the same labels into two ledgers, one from the game's own state and one from
 * the server's records, so a label or value found on one side alone stands out. Each Whim acts
 * through the game's own controllers and commands, and so changes the very values that the
 * Agreements note. The objects share nothing with each other but the game and the server behind
 * them.
 */
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/GeneralCommands.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/LordCommands.h"
#include "game/lord/TalentController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/world/WorldController.h"
#include "host/server/people/Offices.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement lord([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto *user = server.player()->dictionary("user"), *lord = server.player()->dictionary("lord");
    inGame.note("lord", fmt::format("{} at level {} with {}", player().name, player().level, player().exp));
    onServer.note("lord",
                  fmt::format("{} at level {} with {}", user->text("name"), user->integer("level"), user->integer("exp")));
    inGame.note("looks", player().pic + " signs " + player().autograph);
    onServer.note("looks", user->text("pic") + " signs " + user->text("autograph"));
    inGame.note("level gifts", state().lordInfo.levelUp);
    onServer.note("level gifts", lord->integer("levelUp"));
    inGame.note("energy", state().lordInfo.energy);
    onServer.note("energy", lord->integer("energy"));
});

const Agreement learning([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto& [id, talent] : talents().talents) inGame.note("talent", id, talent.level);
    for (auto* talent : entriesOf(server.player()->array("talent")))
        onServer.note("talent", talent->integer("id"), talent->integer("level"));

    // Without a lord neither ledger gets skills, because this return comes before both halves.
    // Returning between them would leave one side with entries that the other lacks.
    auto* lord = GeneralManager::getLord();
    if (!lord) return;
    for (auto& [treeId, tree] : lord->skills)
        for (auto& [id, skill] : tree) inGame.note("skill", id, skill->totalPoint);
    // Another language reads the tables anew, without the skills that a storm has added to them.
    for (auto* tree : entriesOf(server.player()->array("userGenerals")->dictionary(0)->array("ability")))
        for (auto& id : tree->keys())
            if (lord->getSkill(tree->text("id"), id)) onServer.note("skill", id, tree->integer(id));
});

const Whim learn("learns a skill, or forgets all", [](Dice& dice) {
    auto* lord = GeneralManager::getLord();
    if (!lord) return;
    // One time in ten all skills are reset, and the return keeps the same turn from also raising
    // one.
    if (dice.percent(10)) return (new GeneralSkillResetCommand(lord->uuid, ""))->sendAndRelease();
    auto& skill = *dice.oneOf(dice.oneOf(lord->skills)->second)->second;
    // The points go into the game's skill first, since saveSkill gets only the two ids and no
    // number.
    skill.totalPoint += 1 + dice.below(3);
    generals().saveSkill(skill.abilityId, skill.skillId);
});

const Whim change("takes another name or portrait", [](Dice& dice) {
    // The names come from a handful like Ro0 and Ro1, so the lord is at times given the name he
    // already bears.
    if (dice.percent(50)) tools().useItemChnageName(ItemId::Rename, fmt::format("Ro{}", dice.below(3)));
    else tools().useItemChnagePic(ItemId::Portrait, *dice.oneOf(state().headPics));
});

const Whim grow("raises a talent, or takes a level's gift", [](Dice& dice) {
    if (dice.percent(30)) return (new UserLevelRewardCommand)->sendAndRelease();
    // This second roll is made only if the first has failed, so a reset comes in 20% of the
    // remaining 70%, or 14% of turns, and a raised talent in 56%.
    if (dice.percent(20)) return talents().reSetTalentData("");
    talents().updateTalentLevel(dice.oneOf(talents().talents)->first);
    talents().saveTalentData();
});

const Agreement standing([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    // The braces allow no narrowing, so the powers are cast to int64_t. The keys must be spelt as
    // the server spells them, even the small p in questpower.
    noteBoth(inGame, onServer, "the lord's", server.player()->dictionary("playerInfo"),
             {{"playerPower", int64_t(player().playerPower)},
              {"buildingPower", int64_t(player().buildingPower)},
              {"sciencePower", int64_t(player().sciencePower)},
              {"armyPower", int64_t(player().armyPower)},
              {"fortPower", int64_t(player().fortPower)},
              {"equipPower", int64_t(player().equipPower)},
              {"heroPower", int64_t(player().heroPower)},
              {"questpower", int64_t(player().questpower)}});
    noteBoth(inGame, onServer, "the lord's", server.player()->dictionary("assets"), {{"winPoint", player().winPoint}});
    inGame.note("office", engine::integerOf(player().officer));
    onServer.note("office", officeOf(server, server.uid()));
});

const Agreement coolDowns([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    // Both sides must reach endAhead in the same unit. The server's endTime is therefore divided
    // by 1000, while the game's goes through resetTime.
    for (auto& [id, coolDown] : generals().skillCDs)
        inGame.note("cool-down of", id, endAhead(state().resetTime(int64_t(coolDown->endTime))));
    for (auto* coolDown : entriesOf(server.player()->array("userGenerals")->dictionary(0)->array("skill")))
        onServer.note("cool-down of", coolDown->text("skillId"), endAhead(coolDown->integer64("endTime") / 1000));
});

const Whim useSkill("uses a skill", [](Dice&) {
    constexpr auto secondWind = "622300";
    auto* lord = GeneralManager::getLord();
    if (!lord) return;
    // Stamina is set from the answer and not reckoned here, so the world gets the server's amount
    // together with the time it counts from.
    sendAndThen(new UseSkillCommand(secondWind, lord->uuid), [](engine::Dictionary* params) {
        auto* rested = params->dictionary("itemEffectObj");
        world().resetStaime(rested->integer("stamina"), rested->number("lastStaminaTime"));
    });
});

}  // namespace
