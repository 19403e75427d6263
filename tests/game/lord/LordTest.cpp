/*
 * Plays a lord's progress through the game's controllers and commands and compares the outcome on
 * both sides: the game's own models, and what the test server holds. Server records are prepared
 * before the log-in, so that the game starts from them. A check made before settle() sees what the
 * game assumed by itself, a later one what is left once the server has answered. Tests that log in
 * without a scene ask for new levels themselves; with the full log-in the game does so unprompted.
 */
#include "engine/system/Json.h"
#include "game/base/News.h"
#include "game/common/Bonuses.h"
#include "game/items/ItemId.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/lord/GeneralCommands.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/LordCommands.h"
#include "game/lord/News.h"
#include "game/lord/ProfileCommands.h"
#include "game/lord/TalentController.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "host/server/Delivery.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/lord/ActiveSkills.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;
using CCCommonUtils::getEffectValueByNum;
using testing::ElementsAre;

namespace {

constexpr auto economy = "50001", support = "50002";
constexpr auto food = "620101", stone = "620104", building = "620106", gathering = "620201", secondWind = "622300";
constexpr int captain = 760001, conqueror = 760005, farmer = 760101;

/// Rowena is at level 14. Of her 26 points she has spent 10 on skills.
struct LordTest : Agreeing<RunningGame> {
    static GeneralInfo& lord() { return *GeneralManager::getLord(); }
    // Finds the tree through the skill, so that a test can name a skill alone. The level is the
    // game's view of it, which may run ahead of the server until a save is answered.
    static int levelOf(const char* skill) { return lord().getSkill(lord().getAbilityBySkillId(skill), skill)->totalPoint; }

    // The first call changes the game's own figures at once, and the second sends the save.
    // Whoever wants to know the server's verdict has to settle() afterwards.
    static void raise(const char* tree, const char* skill, int level) {
        generals().updateGeneralSkill(lord(), tree, skill, level);
        generals().saveSkill(tree, skill);
    }
    /// Returns the item's uuid.
    std::string giveResetItem() { return ServerCity(server).addItem(ItemId::SkillReset, 1).text("uuid"); }
    // The experience is granted on the server while it answers a command made up for the tests, so
    // both sides learn of it as from a real reward. The handler stays registered after this method
    // returns, which is why it copies the amount.
    void gainExperience(int64_t amount) {
        server.on("test.gain", [=, this](auto&, Reply&) { grant(server, *listOf({rewardOf(Resource::Experience, amount)})); });
        deliver(new CommandBase("test.gain"));
    }
    /// As the HUD does when there is enough experience.
    void askForLevels() { deliver(new UserLevelCommand); }
};

// Follows one raise from level 5 to 8. At three percent a level the bonus grows by 9, first in the
// game and, after the save, on the server too.
TEST_F(LordTest, ASkillCountsOnBothSides) {
    logInWithoutScene();
    float before = getEffectValueByNum(Effect::FoodOutput);
    double onServer = bonusOf(server, Effect::FoodOutput);
    raise(economy, food, 8);
    EXPECT_EQ(getEffectValueByNum(Effect::FoodOutput), before + 9) << "at once";
    settle();
    // The save names the tree with its levels, not just the skill that changed: 620102 goes along
    // at its old level 3.
    EXPECT_TRUE(sent.has("skill.save", R"({"gUid": "general_417", "abilityId": "50001", "skill": {"620101": 8, "620102": 3}})"));
    EXPECT_TRUE(posted.has(News::skillSaved, R"("620101")"));
    EXPECT_EQ(bonusOf(server, Effect::FoodOutput), onServer + 9);
    // With false the lord's skills are left out. The five levels known at first gave 5 * 3 = 15,
    // so the value is 15 below the first one, whatever was learned since.
    EXPECT_EQ(getEffectValueByNum(Effect::FoodOutput, false), before - 15);
    // Three levels cost three points: 16 free ones become 13.
    EXPECT_EQ(generals().getTotalFreeSkillPoint(lord()), 13);
}

TEST_F(LordTest, ARefusedRaiseIsTakenBackWhole) {
    logInWithoutScene();
    // Ten of the 16 free points go here, which leaves 6. That makes stone at level 7 too dear
    // below, while its level alone would be allowed.
    raise(support, gathering, 10);
    settle();
    const std::pair<const char*, int> refused[] = {
        {food, 11}, {food, 4}, {building, 2}, {stone, 7}};  // too high, lower, locked, dear
    for (auto [skill, level] : refused) {
        SCOPED_TRACE(skill);
        // The level is read before the raise, because the game raises its own copy at once.
        // Equality afterwards shows that the refusal undid exactly that.
        int before = levelOf(skill);
        posted.clear();
        raise(economy, skill, level);
        settle();
        EXPECT_EQ(levelOf(skill), before);
        EXPECT_EQ(posted.count(News::skillNotSaved), 1);
    }
    // The refused stone levels must not linger in the summed effects either, which are a separate
    // figure from the skill's level.
    EXPECT_EQ(generals().getValueByEffect(Effect::StoneOutput), 0);
}

// The second save carries the tree's levels, food at 7 among them, so the server learns of both
// raises although it refused the first save. The late refusal must not pull food back to 5.
TEST_F(LordTest, ALaterSaveMakesUpForARefusedOne) {
    logInWithoutScene();
    int saves = 0;
    server.doorkeeper = [&](auto& command, Reply& reply) {
        // The count goes up for skill saves alone, since the name is compared first. The first one
        // is refused and later ones pass.
        if (command == "skill.save" && ++saves == 1) reply.refuse(Refusal::NotYet);
        return !reply.isRefusal();
    };
    raise(economy, food, 7);
    raise(economy, stone, 1);
    settle();
    EXPECT_EQ(levelOf(food), 7);
}

// The server carries out the save, but its answer never arrives. The game first reports a failure
// and must then take over the level the server really holds.
TEST_F(LordTest, AfterALostAnswerTheServerSaysWhatWasLearned) {
    logInWithoutScene();
    // Holds on to the very object a screen would be showing. It has to receive the new level
    // itself; a fresh object in its place would leave the screen at the old one.
    CCSafeObject<GeneralSkillInfo> shown = lord().getSkill(economy, food);
    auto line = PoorLine::losing(server);
    raise(economy, food, 9);
    settle();
    line.heal();
    skip(70);
    hurry(6);
    EXPECT_EQ(posted.count(News::skillNotSaved), 1);
    EXPECT_EQ(shown->totalPoint, 9);
    // Nine levels at three percent each.
    EXPECT_EQ(generals().getValueByEffect(Effect::FoodOutput), 27);
}

TEST_F(LordTest, AResetCostsAnItemOrGold) {
    // The item is given before the log-in, so that the game knows of it from the start.
    auto item = giveResetItem();
    logInWithoutScene();
    int items = countOf(ItemId::SkillReset), spentWhenHeard = 0;
    auto gold = player().gold;
    auto* reset = new GeneralSkillResetCommand(lord().uuid, item);
    // The callback reads the spent points while the command reports its success. The 10 expected
    // below means that listeners hear of it before the skills are emptied.
    reset->setSuccessCallback(Callback::create(&generals(), [&](Object*) { spentWhenHeard = lord().getUsePoint(economy); }));
    deliver(reset);
    EXPECT_EQ(spentWhenHeard, 10);
    EXPECT_EQ(generals().getTotalFreeSkillPoint(lord()), 26);
    EXPECT_EQ(generals().getValueByEffect(Effect::FoodOutput), 0);

    // One level is learned again so that the next reset has something to take back. Of the three
    // resets the first uses up the item, the second costs gold, and the refused third costs
    // neither.
    raise(economy, food, 1);
    deliver(new GeneralSkillResetCommand(lord().uuid, ""));
    EXPECT_FALSE(ask(new GeneralSkillResetCommand(lord().uuid, ""))->isSuccess()) << "nothing is left to reset";
    EXPECT_EQ(countOf(ItemId::SkillReset), items - 1);
    EXPECT_EQ(player().gold, gold - state().generalConfig.abilityResetCost);
}

TEST_F(LordTest, AnActiveSkillHasToCoolDown) {
    offerActiveSkills();
    // The low stamina leaves room for the gain: from 10 it has to reach at least 60 when the skill
    // is used.
    server.player()->dictionary("world")->set("stamina", 10);
    logInWithoutScene();
    // Builds a new command for each use, because a command that was sent is not sent again.
    auto use = [&] { return ask(new UseSkillCommand(secondWind, lord().uuid)); };
    EXPECT_FALSE(use()->isSuccess()) << "not learned";
    raise(support, gathering, 5);
    raise(support, secondWind, 1);
    EXPECT_GE(use()->getParams()->dictionary("itemEffectObj")->integer("stamina"), 60);
    // The entry is kept across the second use. The last check reads the new end time through it,
    // so the game has to update this entry and not replace it.
    auto coolDown = generals().skillCDs.at(secondWind);
    EXPECT_NEAR(coolDown->endTime - gameTime(), 12 * 3600, 2);
    EXPECT_FALSE(use()->isSuccess());
    // Moves the time on by the full cooldown of twelve hours, after which the skill works again
    // and starts a new wait.
    skip(12 * 3600);
    EXPECT_TRUE(use()->isSuccess());
    EXPECT_GT(coolDown->endTime, gameTime() + 3600);
}

// A granted general takes a defence slot and can be dismissed, while the same call leaves the lord
// in place.
TEST_F(LordTest, OtherGeneralsComeAndGoButTheLordStays) {
    grant(server, *listOf({rewardOf(RewardType::General, 1, 240001)}));
    // Entry 0 is the lord and entry 1 the general just granted. Its status is set before the
    // log-in, and the game puts it in the first defence slot because of it.
    server.player()->array("userGenerals")->dictionary(1)->set("status", 1);
    logInWithoutScene();
    // Takes the last key, so it relies on the new general's id sorting after that of the lord.
    auto recruit = state().generals.rbegin()->first;
    EXPECT_EQ(lord().uuid, "general_417");
    EXPECT_EQ(generals().defenceSlots, (std::map<int, std::string>{{1, recruit}, {2, ""}, {3, ""}}));

    generals().removeGeneralByUid(lord().uuid);
    generals().removeGeneralByUid(recruit);
    settle();
    EXPECT_THAT(state().generals, ElementsAre(testing::Key("general_417")));
    EXPECT_EQ(generals().defenceSlots[1], "");
    // Having once had a general is remembered after he has gone, although the number owned is back
    // to 0.
    EXPECT_TRUE(generals().isAlreadyGetGeneral("240001"));
    EXPECT_EQ(generals().getGeneralNumById("240001"), 0);
}

TEST_F(LordTest, AbilitiesOpenByColourAndLevel) {
    logInWithoutScene();
    struct Row {
        int colour, level, opened, next;
    };
    // In colour 4 the first ability opens at level 1 and the third at 20, with the second open by
    // level 10. A next level of -1 means that nothing more will open, both when everything is open
    // and for colour 9, which has no abilities here.
    for (auto row : {Row{0, 25, 1, -1}, {4, 0, 0, 1}, {4, 10, 2, 20}, {4, 20, 3, -1}, {9, 20, 0, -1}}) {
        GeneralInfo general;
        general.color = row.colour;
        general.level = row.level;
        EXPECT_EQ(generals().getTotalOpenedAbility(general), row.opened);
        EXPECT_EQ(generals().getNextAbilityOpenLevel(general), row.next);
    }
    // This reset changes nothing for the lord: he keeps his two abilities, and no news is posted.
    deliver(new GeneralAbilityResetCommand(lord().uuid));
    EXPECT_EQ(lord().ids.size(), 2u);
    EXPECT_EQ(posted.count(News::abilitiesReset), 0);
    EXPECT_FALSE(ask(new GeneralAbilityChooseCommand(lord().uuid, 2))->isSuccess());
    EXPECT_TRUE(ask(new GeneralAbilityChooseCommand(lord().uuid, 1))->isSuccess());
}

TEST_F(LordTest, ScreensFindPicturesAndWhatWasSeen) {
    // These lookups work before the log-in. Unknown ids get a fallback, the red frame and the bust
    // list 1, and not an error.
    EXPECT_EQ(generals().getBgBySkill(food), "UI_Skill_icon_frame_blue.png");
    EXPECT_EQ(generals().getBgBySkill("none"), "UI_Skill_icon_frame_red.png");
    EXPECT_EQ(generals().getBustPlistIndex("240010"), 11);
    EXPECT_EQ(generals().getBustPlistIndex("none"), 1);
    EXPECT_THAT(generals().attributesByArea[2], ElementsAre(9119, 9120, 9121, 9123, 9124, 9125));
    generals().saveAbilityLevelClick("war", 5);
    // A later click on a lower level does not lower what is remembered: 5 still counts as seen
    // after 2, and 6 does not.
    generals().saveAbilityLevelClick("war", 2);
    EXPECT_TRUE(generals().isAbilityLevelClick("war", 5));
    EXPECT_FALSE(generals().isAbilityLevelClick("war", 6));
    logInWithoutScene();
    settle();
}

TEST_F(LordTest, TalentsAreRaisedSavedAndCleared) {
    auto item = giveResetItem();
    // The levels add up to 6 + 8 + 5 + 4 = 23, which leaves 3 of the 26 points free.
    server.player()->set("talent",
                         parseJson(R"([{"id": 760001, "level": 6}, {"id": 760002, "level": 8}, {"id": 760003, "level": 5},
                                                 {"id": 760101, "level": 4}])"));
    logInWithoutScene();
    talents().updateTalentLevel(conqueror);
    talents().saveTalentData();
    settle();
    EXPECT_EQ(talents().freePoints, 3) << "it is locked";

    // An unknown id is ignored. Of the four raises that follow only three find a free point, so
    // this talent ends at 4 + 3 = 7.
    talents().updateTalentLevel(1);
    for (int i = 0; i < 4; ++i) talents().updateTalentLevel(farmer);
    talents().saveTalentData();
    // A reset with an item the player does not own must leave the levels as they were saved.
    talents().reSetTalentData("no item");
    settle();
    EXPECT_TRUE(sent.has("talent.save", R"({"talentData": "760001;6|760002;8|760003;5|760101;7"})"));
    EXPECT_EQ(talents().getInfoById(1), nullptr);
    EXPECT_EQ(talents().getInfoById(captain)->level, 6);

    // Reads the same bonus on both sides, so that one comparison shows the reset taking 15 from
    // each.
    auto load = [&] {
        return std::pair(double(CCCommonUtils::getEffectValueByNum(Effect::Load)), bonusOf(server, Effect::Load));
    };
    auto [inGame, onServer] = load();
    posted.clear();
    talents().reSetTalentData(item);
    settle();
    EXPECT_EQ(load(), std::pair(inGame - 15, onServer - 15));
    EXPECT_EQ(talents().freePoints, 26);
    EXPECT_EQ(posted.count(News::talentChanged), 4 + 1) << "once for each, and once for all";

    talents().updateTalentLevel(captain);
    // Initialising replaces the talents and does not merge them. The level just raised but never
    // saved is dropped, and its point is free again.
    talents().initController(Dictionary::create());
    EXPECT_EQ(talents().freePoints, 26) << "what the log-in does not name is gone";
}

TEST_F(LordTest, ExperienceBringsLevelsAndEachItsGift) {
    logInWithoutScene(newcomer);
    gainExperience(59);
    askForLevels();
    EXPECT_EQ(posted.count(News::levelRose), 0);
    // The first point completes the 60 needed for level 2, the next 81 lead to level 3, and 7
    // remain there. One request therefore brings two levels.
    gainExperience(1 + 81 + 7);
    askForLevels();
    EXPECT_EQ(std::tuple(player().level, player().exp, player().maxExp), std::tuple(3, 7, 110));
    EXPECT_TRUE(posted.has(News::levelRose, R"({"gift2": 20, "has_gift": true})"));
    EXPECT_EQ(std::tuple(lord().level, lord().att, lord().exp), std::tuple(3, 32, 7));
    EXPECT_EQ(generals().getTotalFreeSkillPoint(lord()), 4);
    EXPECT_EQ(talents().freePoints, 4);
    EXPECT_EQ(CCCommonUtils::getLevelEffectValueByNum(Effect::WoodOutput), 3);
    EXPECT_EQ(player().playerPower, 200);

    // Two levels were gained, so two gifts can be fetched and a third request is refused.
    for (bool isThere : {true, true, false}) EXPECT_EQ(ask(new UserLevelRewardCommand)->isSuccess(), isThere);
    EXPECT_EQ(countOf(200370), 2);

    // Far more than the levels can take: the level stops at 30 and the experience at a full bar.
    gainExperience(100'000'000);
    askForLevels();
    EXPECT_EQ(std::tuple(player().level, player().exp), std::tuple(30, player().maxExp));
}

TEST_F(LordTest, ALevelThatIsOverdueIsAskedFor) {
    // More than level 14 needs, set before the log-in. The game has to notice it without any new
    // gain.
    server.player()->dictionary("user")->set("exp", 3001);
    logIn();
    settle();
    EXPECT_EQ(sent.count("user.lv"), 1);
    EXPECT_EQ(player().level, 15);
}

TEST_F(LordTest, EachLevelIsAskedForHoweverManyThereAre) {
    logIn(newcomer);
    for (int level = 2; level < 9; ++level) {
        // Fills the bar exactly. The amount is worked out anew each time, since the bar grows with
        // the level.
        gainExperience(player().maxExp - player().exp);
        settle();
        EXPECT_EQ(player().level, level);
    }

    // Only the game is told of this total, not the server, so the levels it asks for are not
    // granted. Even so it may send no second request at once.
    auto* reward = recordOf({{"type", +Resource::Experience}, {"value", 1}, {"total", player().maxExp + 1}});
    sent.clear();
    rewardKeeper().retReward(listOf({reward}));
    settle();
    EXPECT_EQ(sent.count("user.lv"), 1) << "one at a time";

    // Lowers the game's top level to the present one, so that a full bar no longer leads anywhere.
    state().playerMaxK1 = player().level;
    sent.clear();
    gainExperience(player().maxExp - player().exp);
    settle();
    EXPECT_EQ(sent.count("user.lv"), 0) << "there is no level above it";
}

TEST_F(LordTest, ABarThatIsJustFullIsAskedAboutUntilTheServerAnswers) {
    logIn(newcomer);
    auto fillBar = [this] { gainExperience(player().maxExp - player().exp); };
    // The request is left without an answer and the connection is then lost. The game has to ask
    // again once it is back, or the level would never come.
    auto line = PoorLine::unanswered(server, "user.lv");
    fillBar();
    pass(0.5f);
    line.heal();
    server.loseConnection();
    EXPECT_TRUE(passUntil([] { return player().level == 2; }));

    // A refusal is an answer. With the bar exactly full it is accepted, and the repeated news of
    // resources must not set off more requests.
    line = PoorLine::refusing(server, "user.lv", Refusal::NotYet);
    sent.clear();
    fillBar();
    for (int times = 0; times < 3; ++times) {
        post(News::resourcesChanged);
        settle();
    }
    EXPECT_EQ(sent.count("user.lv"), 1) << "to this server, that is not enough";
}

TEST_F(LordTest, ALevelThatWasRefusedComesWithWhatHeEarnsNext) {
    logIn();
    auto line = PoorLine::refusing(server, "user.lv", Refusal::NotYet);
    int level = player().level;
    // One point more than the bar holds, unlike in the test before. The player is plainly past the
    // level, so a refusal makes the game try again, within limits.
    gainExperience(player().maxExp - player().exp + 1);
    for (int requests : {4, 1}) {  // after four the game gives up
        for (int times = 0; times < 6; ++times) {
            post(News::resourcesChanged);
            settle();
        }
        EXPECT_EQ(sent.count("user.lv"), requests) << "once more for each gain";
        gainExperience(1);
    }
    line.heal();
    gainExperience(1);
    settle();
    EXPECT_EQ(player().level, level + 1);
}

TEST_F(LordTest, EnergyComesBackUpToItsLimit) {
    logInWithoutScene();
    skip(45 * 60);
    EXPECT_EQ(state().lordInfo.energy, 62);
    // Far longer than the missing 38 need. Energy has to stop at 100.
    skip(30 * 3600);
    EXPECT_EQ(state().lordInfo.energy, 100);
}

TEST_F(LordTest, ThePlayerChoosesNameAndSignature) {
    listAt(*server.player()->dictionary("user"), "fallInfo")
        .add(recordOf({{"uid", edda}, {"isFall", 1}, {"fallUpdatetime", ServerTime::now() + ServerTime::day}}));
    logInWithoutScene();
    EXPECT_EQ(ask(new CheckNickNameCommand("Osmund"))->getParams()->integer("exist"), -1);
    // The length counts characters: the name has five, though it takes six bytes in UTF-8.
    EXPECT_EQ(ask(new CheckNickNameCommand("Rowän"))->getParams()->integer("length"), 5);
    // Only "Rowan " is accepted, and it is stored without its trailing space. The other four are
    // taken, too short or blank, and " Edda" does not get round the taken name by its leading
    // space.
    for (auto* name : {"Osmund", "R", "   ", "Rowan ", " Edda"}) {
        tools().useItemChnageName(ItemId::Rename, name);
        settle();
    }
    EXPECT_EQ(player().name, "Rowan");

    EXPECT_TRUE(ask(new CheckAutographCommand("Onward", rowena))->isSuccess());
    // The entry added to fallInfo above lets the player sign for this lord. The text goes to her
    // record on the server, and his own signature stays as it was.
    EXPECT_TRUE(ask(new CheckAutographCommand("Mine", edda))->isSuccess());
    EXPECT_FALSE(ask(new CheckAutographCommand("Mine", osric))->isSuccess());
    EXPECT_EQ(player().autograph, "Onward");
    EXPECT_EQ(changesOf(server, edda).text("autograph"), "Mine");
}

TEST_F(LordTest, ProfilesAddUp) {
    server.player()->dictionary("user")->set("gmFlag", +PlayerGrade::Celebrity);
    logInWithoutScene();
    for (auto* uid : {osmund, rowena}) {
        PlayerInfo other;
        // Fills an empty profile from the answer alone, so its total power comes from what was
        // sent and has to match the server's figure.
        other.updateInfo(ask(new GetUserInfoCommand(uid))->getParams());
        EXPECT_EQ(other.getTotalPower(), lordOf(server, uid).value().power);
        EXPECT_EQ(other.generals.size(), 1u);
    }
    EXPECT_FALSE(ask(new GetUserInfoCommand("nobody"))->isSuccess());
    deliver(new supermanDesSaveCommand("I build."));
    deliver(new supermanDesGetCommand(rowena, 1));
    EXPECT_TRUE(posted.has(News::cardTextCame, R"("I build.")"));
}

}  // namespace
