/*
 * Drives the skill tree by taps, from the profile through the talents to a single skill, and
 * checks texts, bonuses and sent commands. Learning counts in the game at once and is saved
 * afterwards, so many tests disturb the save: it is refused, delayed or its answer lost, or an
 * item vanishes under an open dialog. A press of the dialog's button is made by calling its
 * handler. Pauses matter here, because the screens treat quick taps differently from slow ones.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Bonuses.h"
#include "game/items/ItemId.h"
#include "game/lord/News.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/lord/skills/GeneralSkillUpdatePopUpView.h"
#include "game/models/State.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using namespace std::literals;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

namespace {

/// Rowena has 16 free points, and has learned five of ten levels of "Food output".
struct SkillTreeTest : Story {
    static float foodBonus() { return CCCommonUtils::getEffectValueByNum(Effect::FoodOutput); }
    // Goes the way a player does, so the profile stays open beneath the tree and is reached again
    // by going back.
    static void openEconomy() {
        openFullView(GeneralsPopupView::create());
        tapAndWait(textFor(Text::talentsTitle));
        tapAndWait(textFor(Text::talentsEconomy));
    }
};

TEST_F(SkillTreeTest, WhatIsLearnedCountsAtOnceAndAResetFreesIt) {
    float before = foodBonus();
    double onServer = bonusOf(server, Effect::FoodOutput);
    openEconomy();
    tapAndWait("Food output");
    // Five levels of three percent are learned, and the next would add three.
    EXPECT_THAT(screen(), IsSupersetOf({"15.0%", "+3.0%"}));
    tapAndWait(textFor(Text::learnTalent));
    EXPECT_EQ(foodBonus(), before + 3);
    tapAndWait(textFor(Text::learnAllTalentLevels));
    hurry(1);
    ASSERT_TRUE(front<GeneralSkillListPopUpView>()) << "a mastered skill closes its popup";
    EXPECT_THAT(screen(), IsSupersetOf({"10/10"s, textFor(Text::freeTalentPoints, "11")}));
    // From level 5 to 10, that is 5 * 3 = 15 more. One of the 16 points went at the first tap and
    // four with the rest, which leaves 11.
    EXPECT_EQ(bonusOf(server, Effect::FoodOutput), onServer + 15);

    int64_t gold = player().gold;
    tapAndWait(textFor(Text::resetTalentPoints));
    front<YesNoDialog>()->keypressedBtnOk();
    hurry(3.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::freeTalentPoints, "26")));
    EXPECT_EQ(player().gold, gold - state().generalConfig.abilityResetCost);

    front()->goBack();
    hurry(1);
    EXPECT_THAT(screen(), Contains("26"));
    // The reset takes the 15 percent known from the start as well, so the bonus ends below where
    // it began.
    EXPECT_EQ(foodBonus(), before - 15);
    EXPECT_EQ(bonusOf(server, Effect::FoodOutput), onServer - 15);
    front()->goBack();
    hurry(1);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(SkillTreeTest, EachOfAQuickSeriesOfTapsTeachesALevel) {
    float before = foodBonus();
    openEconomy();
    tapAndWait("Food output");
    // The place is taken once, before the first tap, because the button must not move while it is
    // tapped repeatedly.
    auto button = middleOf(front<GeneralSkillUpdatePopUpView>()->getGuideNode("learn"));
    for (int taps = 0; taps < 4; ++taps) {
        tap(button);
        pass(0.15f);
    }
    // Four levels from 5 lead to 9. That is short of ten, so the popup does not close in the
    // middle of the series.
    EXPECT_EQ(foodBonus(), before + 12);
}

TEST_F(SkillTreeTest, ADoubleTapOnATalentTeachesNothing) {
    constexpr Vec2 whereLearnWillStand{150, 390};
    openEconomy();
    pass(0.5f);
    // The same spot opens a skill in the tree and later holds its button for learning. The second
    // half of a double tap would therefore land on it.
    tap(whereLearnWillStand);
    ASSERT_TRUE(passUntil([] { return front<GeneralSkillUpdatePopUpView>(); }));
    for (int learned : {0, 1}) {
        // Soon after the popup appears the tap is ignored; half a second later the same tap
        // teaches a level.
        pass(learned ? 0.5f : 0.15f);
        tap(whereLearnWillStand);
        EXPECT_EQ(sent.count("skill.save"), learned);
    }
}

TEST_F(SkillTreeTest, WhoseResetItemIsUsedUpElsewhereReadsThePriceBeforeHePays) {
    giveItem(server, ItemId::SkillReset);
    openEconomy();
    tapAndWait(textFor(Text::resetTalentPoints));
    // The item goes while the dialog that offers to use it is open, and the game is told by a
    // push.
    pushItem(server, *ServerCity(server).spendItem(ItemId::SkillReset));
    pass(0.1f);
    front<YesNoDialog>()->keypressedBtnOk();
    pass(1);
    // Agreeing to use an item is not agreeing to pay, so nothing is sent yet. A second dialog
    // names the price in gold.
    EXPECT_EQ(sent.count("skill.clear"), 0);
    ASSERT_TRUE(front<YesNoDialog>());
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(state().generalConfig.abilityResetCost)));
    front<YesNoDialog>()->keypressedBtnOk();
    pass(1);
    EXPECT_EQ(sent.count("skill.clear"), 1);
}

TEST_F(SkillTreeTest, RefusalsTakeAllLevelsBackAndBlockNothing) {
    float before = foodBonus();
    refuse("skill.save", "skill_locked");
    refuse("skill.clear", "skill_locked");
    openEconomy();
    tapAndWait("Food output");
    tapAndWait(textFor(Text::learnAllTalentLevels));
    // Closes the message about the refusal.
    front<YesNoDialog>()->keypressedBtnOk();
    hurry(0.5f);
    EXPECT_THAT(screen(), Contains("Level 5/10"));
    EXPECT_EQ(foodBonus(), before);

    // A tap beside the popup closes it and leads back to the tree.
    tap({5, 5});
    hurry(0.5f);
    for (int tries = 1; tries <= 2; ++tries) {
        tapAndWait(textFor(Text::resetTalentPoints));
        // The first dialog asks for consent and the second reports the refusal. If the refused
        // request still counted as running, the second try would not be sent.
        for (int dialog = 0; dialog < 2; ++dialog) {
            ASSERT_TRUE(front<YesNoDialog>());
            front<YesNoDialog>()->keypressedBtnOk();
            hurry(0.5f);
        }
        EXPECT_EQ(sent.count("skill.clear"), tries);
    }
}

TEST_F(SkillTreeTest, ALockedSkillNamesWhatOpensIt) {
    openEconomy();
    tapAndWait("Storage");
    EXPECT_THAT(screen(), Contains("First learn: Iron output Level 3"));
}

TEST_F(SkillTreeTest, ASaveClosesNoOtherSkill) {
    openEconomy();
    // Learning everything closes this popup by itself, so the next skill can be tapped in the
    // tree.
    tapAll({"Food output", textFor(Text::learnAllTalentLevels)});
    hurry(1);
    server.delay = 25;
    tapAll({"Stone output", textFor(Text::learnTalent)});
    hurry(21);  // so long the player is kept waiting
    tap({5, 5});
    hurry(0.2f);
    EXPECT_TRUE(front<GeneralSkillListPopUpView>());
    tapText("Food output");
    hurry(0.1f);
    // About 21.3 of the 25 seconds have passed, so only the first save has been answered.
    EXPECT_EQ(posted.count(News::skillSaved), 1);
    EXPECT_TRUE(front<GeneralSkillUpdatePopUpView>());
    // Now the delayed answer for the stone skill arrives. It must not close the popup, which
    // belongs to another skill by this time.
    hurry(5);
    EXPECT_EQ(posted.count(News::skillSaved), 2);
    EXPECT_TRUE(front<GeneralSkillUpdatePopUpView>());
}

TEST_F(SkillTreeTest, ALevelIsShownThoughTheAnswerWasLost) {
    openEconomy();
    tapAndWait("Food output");
    // The server learns the level but the game does not hear of it. The open popup has to show it
    // all the same.
    loseAnswerTo(server, [] { tapText(textFor(Text::learnTalent)); });
    EXPECT_THAT(textsOn(front()), Contains("Level 6/10"));
    loseAnswerTo(server, [] { tapText(textFor(Text::learnTalent)); });
    // The second loss is followed by leaving the popup, so that the tree beneath has to show the
    // new level too.
    tap({5, 5});
    hurry(1);
    EXPECT_THAT(textsOn(front()), Contains("7/10"));
}

TEST_F(SkillTreeTest, TheTreeOfAnotherGeneralIsOnlyShown) {
    // A general who is not the player's, with one skill at level 7. His tree can be read, but a
    // tap on a skill opens nothing and no reset is offered.
    auto* scouted = make<GeneralInfo>(parseJsonDictionary(R"({"uuid": "somebody", "ability": [{"id": "50001", "620101": 7}]})"));
    openFullView(GeneralSkillListPopUpView::createForStranger(scouted, "50001"));
    tapAndWait("Food output");
    EXPECT_TRUE(front<GeneralSkillListPopUpView>());
    EXPECT_THAT(screen(), Contains("7/10"));
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::resetTalentPoints))));
}

}  // namespace
