/*
 * Plays a lord's dealings with equipment through the screen: a test opens a view or taps a room,
 * taps texts, pictures or coordinates, lets time pass, and then compares the texts shown, the
 * commands sent and the game's state. The game talks to a host that runs in the same test, so a
 * test can put goods there, refuse a command, delay its answer or lose it. Requests are answered
 * as time passes, which is why calls such as settle, pass, hurry or skip stand between an action
 * and its check. Where goods are placed by hand, host and game have to be given the same amounts.
 */
#include "engine/draw/SpriteFrame.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Bonuses.h"
#include "game/common/texts/Names.h"
#include "game/equipment/ArtifactManagePopView.h"
#include "game/equipment/bag/EquipInfoView.h"
#include "game/equipment/bag/EquipmentBagView.h"
#include "game/equipment/bag/MateCreateView.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipNewUseView.h"
#include "game/equipment/forge/EquipFinishView.h"
#include "game/equipment/forge/EquipmentCreateView.h"
#include "game/equipment/forge/EquipmentListView.h"
#include "game/equipment/forge/EquipSiteView.h"
#include "game/equipment/forge/Forging.h"
#include "game/equipment/forge/LongJingStoreView.h"
#include "game/hud/UIComponent.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/login/LogoutCommand.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/skills/LevelupGift.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/lord/EquipInfo.h"
#include "game/models/State.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/castle/City.h"
#include "game/texts/items/Equipment.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/villages/VillageExplain.h"
#include "host/answers/city/Harvest.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/Places.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace Tiles;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

namespace {

// The last digit of these ids is the colour, from 0 to 5, and the rest is the family: ingot + 4 is
// a better ingot, militiaCoat + 1 the coat of the next colour. A recipe carries the digit 5, so
// 1001015 / 10 = 100101 is shared by the pieces that it can yield.
constexpr int ingot = 201010, oak = 201040, crown = 201090, knightsSword = 1001015, militiaCoat = 1000020, attack = 1010;
// A position on the screen of MateCreateView, which must be in front when it is tapped.
constexpr Vec2 combineButton{320, 163};
using EquipmentStory = Agreeing<Story>;

/// The dot at the foot of the lord's portrait.
bool isLedToForge() {
    // Frames are compared by address, which works as long as the portrait's sprite takes its frame
    // from this same shared cache.
    auto* dot = FrameCache::shared().getFrame("hud_dot.png");
    // The dot is a sibling of the head or lies within one, so the search starts at the head's
    // parent. A part without a sprite yields null and is passed over.
    return std::ranges::any_of(hud().getNodeByIndex("UI_head")->getParent()->getChildren(), [&](auto& part) {
        auto* sprite = firstOf<Sprite>(part);
        return sprite && sprite->getFrame() == dot;
    });
}

// The dot follows the stock of materials: it is absent at first, comes with the scale and the silk
// that complete a recipe, and goes once the boots are being forged, before they are finished.
TEST_F(EquipmentStory, ThePortraitLeadsToAPieceAsSoonAsItCanBeForgedAndUntilItIs) {
    constexpr int scale = 201020, silk = 201060, knightsBoots = 1000145;
    EXPECT_FALSE(isLedToForge());
    // addItem changes the host's stock, and a copy of its result is pushed to the game, so both
    // sides count the same materials.
    for (int material : {scale, silk}) server.push("push.item.add", copyOf(ServerCity(server).addItem(material, 1)));
    settle();
    EXPECT_TRUE(isLedToForge());

    open(GeneralsPopupView::create());
    tapPicture("icon_shoes.png");
    settle();
    tapAndWait(textFor(Text::getMoreEquipment));
    EXPECT_THAT(screen(), Contains("Knight's Boots"));
    equipment().startCreateEquipment(std::to_string(knightsBoots));
    settle();
    EXPECT_FALSE(isLedToForge());
}

// Follows one sword from the forge's room to the lord's hand and off again. Which colour comes out
// is not fixed, so the later checks read the piece's own numbers and don't expect a certain bonus.
TEST_F(EquipmentStory, ForgesAPieceWearsItAndSeesHerBonusChange) {
    constexpr int forge = 17;
    // Taken while equip_1 is still worn, so its bonus is part of this number and has to be
    // subtracted later.
    float before = CCCommonUtils::getEffectValueByNum(attack);
    tapRoom(forge);
    tapText(textFor(Text::roomForge));
    tapText("Weapon");
    ASSERT_TRUE(front<EquipmentListView>());
    EXPECT_THAT(screen(), Contains("Troop attack 3.70%~12.00%"));
    auto* tutorialsButton = front<EquipmentListView>()->getGuideNode("FR2_1");
    ASSERT_TRUE(tutorialsButton);
    tap(tutorialsButton);
    pass(0.5f);
    ASSERT_TRUE(front<EquipmentCreateView>());
    // The recipe asks 3200 food and the forge takes one percent off: 3200 * 99 / 100 = 3168.
    EXPECT_THAT(screen(), IsSupersetOf({"/3,168", "3.70%~12.00%"})) << "a common one comes, too";

    auto food = state().resourceInfo.food;
    tapText("Forge");
    EXPECT_NEAR(food - state().resourceInfo.food, 3168, 5) << "what was shown is what is paid";
    EXPECT_THAT(screen(), Contains("Speed up"));
    // Twenty minutes in seconds, enough for this sword to be finished.
    skip(1200);
    ASSERT_TRUE(passUntil([] { return front<EquipFinishView>(); }));
    pass(1);
    tapText("Go and wear it");
    ASSERT_TRUE(front<EquipNewUseView>());

    // Finds the new piece whatever its colour: 1001010 to 1001015 all give 100101 when divided by
    // 10. The bag already holds equip_4 of the same family, which must not be mistaken for it.
    auto forged = std::ranges::find_if(equipment().m_bagEquipMap, [](auto& piece) {
        return piece.second / 10 == knightsSword / 10 && piece.first != "equip_4";
    });
    ASSERT_NE(forged, equipment().m_bagEquipMap.end());
    auto uuid = forged->first;
    // Both bonuses are read before the swap, from the first property of each piece.
    float gives = equipment().getPiece(uuid).numByLevel.at(1), gave = equipment().getPiece("equip_1").numByLevel.at(1);
    auto listed = equipment().FindEquipmentsByType(0);
    // The rows are 200 apart and the first is at 658, so the piece at index 1 is tapped at 458.
    // The index comes from the controller's order, which the view has to share; a piece far down
    // the list would lie off the screen.
    tap(Vec2{300, 658 - 200 * float(std::ranges::find(listed, uuid) - listed.begin())});
    pass(2.5f);
    EXPECT_EQ(equipment().FindOnEquipBySite(0), uuid);
    EXPECT_THAT(screen(), Contains(fmt::format("+{:.2f}%", gives)));
    // Wearing the new sword replaces the old one: its bonus is added and that of equip_1 leaves
    // the total.
    EXPECT_NEAR(CCCommonUtils::getEffectValueByNum(attack), before - gave + gives, 0.001);

    tapText("Take off");
    pass(1.5f);
    EXPECT_THAT(screen(), Contains("Weapon: you wear nothing here yet."));
}

// Tapping a material that is short opens the workshop if the castle has one, and an explanation if
// not. Both ways start from the same recipe and the same picture.
TEST_F(EquipmentStory, AMissingMaterialLeadsToTheWorkshopAndBackToTheAnvil) {
    constexpr int kingsSword = 1000305;
    // The third material of the recipe is the one she lacks; its picture serves to find it on the
    // screen.
    auto missing = CCCommonUtils::getIcon(Forging::familiesOf(equipment().getKind(kingsSword))[2]);
    auto* forge = open(EquipSiteView::create());
    auto* anvil = open(EquipmentCreateView::create(kingsSword));
    tapPicture(missing);
    ASSERT_TRUE(front<ToolCreateView>());
    // The views must come back in the reverse order of their opening, and as the same objects, not
    // as new copies.
    for (PopupBaseView* former : std::initializer_list<PopupBaseView*>{anvil, forge}) {
        press(Key::Back);
        hurry(1);
        ASSERT_EQ(front(), former);
    }

    open(EquipmentCreateView::create(kingsSword));
    // Taking the building's entry out of the map makes the castle look as if it had no workshop.
    // The handle keeps the entry whole, and it is put back before the check so that a failure
    // can't leave the castle without it.
    auto workshop = state().imperialInfo.extract(city().getMaxLvBuildByType(BuildingType::MaterialWorkshop));
    tapPicture(missing);
    state().imperialInfo.insert(std::move(workshop));
    EXPECT_TRUE(front<PromoteInfoView>()) << "who has no workshop reads where materials come from";
}

// With ingot and oak of colour 5 in stock, the worst and the best outcome are the same, so the
// range 3.70%~12.00% shrinks to its upper end.
TEST_F(EquipmentStory, WhoseMaterialsAllowOnlyTheBestPieceReadsOneNumber) {
    constexpr int best = 5;
    for (int family : {ingot, oak}) server.push("push.item.add", copyOf(ServerCity(server).addItem(family + best, 1)));
    open(EquipmentCreateView::create(knightsSword));
    EXPECT_THAT(screen(), Contains("+12.00%"));
}

// The shortcuts must lead back to a view that is already open instead of piling up new ones.
TEST_F(EquipmentStory, TheForgeAndTheBagLeadToEachOtherAndBack) {
    auto tapShortcut = [] {
        // Both views have their shortcut in the same corner, 44 from the right and from the top,
        // so one helper serves for either direction.
        tap(Vec2{windowSize().width - 44, windowSize().height - 44});
        settle();
    };
    auto* forge = open(EquipSiteView::create());
    for (int times = 0; times < 2; ++times) {
        tapShortcut();
        ASSERT_TRUE(front<EquipmentBagView>());
        tapShortcut();
        ASSERT_EQ(front(), forge);
    }
    // A single step back must leave nothing open. Had the two rounds stacked further views, some
    // would still be there.
    press(Key::Back);
    settle();
    EXPECT_FALSE(isAnyViewOpen());

    auto* workshop = openAsPopup(ToolCreateView::create());
    tapPicture("icon_chest.png");
    settle();
    ASSERT_TRUE(front<EquipmentBagView>());
    press(Key::Back);
    settle();
    EXPECT_EQ(front(), workshop);
}

// The forge works on one piece at a time. Asking for a second recipe offers to finish the first
// with gold, and what is then handed out is the piece under way, not the recipe on the screen.
TEST_F(EquipmentStory, GoldFinishesThePieceOfAnotherRecipe) {
    equipment().startCreateEquipment("1000005");
    open(EquipmentCreateView::create(knightsSword));
    auto gold = player().gold;
    tapText("Forge");
    EXPECT_THAT(screen(), Contains(textFor(Text::askToFinishForging)));
    tapText("Speed up");
    ASSERT_TRUE(passUntil([] { return front<EquipFinishView>(); }));
    EXPECT_LT(player().gold, gold);

    front<EquipFinishView>()->closeSelf();
    hud().onPopupReturnClick();
    pass(0.5f);
    EXPECT_FALSE(isAnyViewOpen());
}

// While a piece is in work, the room keeps its three usual entries and adds help and speeding up.
// When the time is over, nothing opens by itself: the next tap on the room hands the piece out.
TEST_F(EquipmentStory, TheForgesRoomShowsItsPieceAndLeavesTheRestOfTheForgeOpen) {
    constexpr int forge = 17;
    equipment().startCreateEquipment(std::to_string(knightsSword));
    settle();
    tapRoom(forge);
    hurry(1);
    EXPECT_THAT(screen(), IsSupersetOf({textFor(Text::roomForge), textFor(Text::roomMaterials), textFor(Text::roomEquipment)}));
    tapAndWait(textFor(Text::requestAllianceHelp));
    EXPECT_EQ(sent.count("al.callhelp"), 1);

    auto& work = *queues().findBusy(QueueType::Forging);
    // A copy, since work refers to the live queue whose end moves forward when the item is used.
    double end = work.updateTime;
    tapRoom(forge);
    hurry(1);
    tapAndWait(textFor(Text::roomUseItems));
    tapAndWait("Use");
    EXPECT_LT(work.updateTime, end);

    skip(1200);
    ASSERT_FALSE(isAnyViewOpen());
    tapRoom(forge);
    EXPECT_TRUE(passUntil([] { return front<EquipFinishView>(); }));
}

// A piece in work blocks the upgrade of the forge but not that of the armoury. Once the piece is
// ready, the same call succeeds and hands it out on the way.
TEST_F(EquipmentStory, TheForgeEndsItsPieceBeforeItIsUpgraded) {
    constexpr int forge = BuildingType::Forge, armoury = BuildingType::Armoury;
    equipment().startCreateEquipment("1000005");
    pass(0.2f);
    auto upgrade = [&](int type) { return city().startUpFunBuild(city().getMaxLvBuildByType(type), 1, true, 0); };
    EXPECT_FALSE(upgrade(forge));
    // Clears whatever the refused upgrade has opened before the next one is tried.
    popups().removeAllPopupView();
    EXPECT_TRUE(upgrade(armoury)) << "nothing is made there";
    skip(3600);
    EXPECT_TRUE(upgrade(forge));
    EXPECT_TRUE(passUntil([] { return front<EquipFinishView>(); })) << "the piece is ready and handed out";
    settle();
}

// Runs five commands through the same trial: the server refuses, the player reads why, and the
// same buttons must send the command again. A button that stays locked after a refusal shows up as
// a count of 1 on the second try.
TEST_F(EquipmentStory, ARefusalLeavesEveryButtonReadyForAnotherTry) {
    struct Attempt {
        const char* command;
        // Runs once per attempt and leaves the view open for both tries. A choice made here, such
        // as the crystal for 100, therefore has to outlast the refusal.
        std::function<void()> prepare;
        // Tapped in this order on both tries, so the list names the steps that a refusal takes
        // back. "14" is the count on a material in the bag, and tapping it opens the sale again.
        std::vector<const char*> taps;
    };
    const Attempt attempts[] = {
        {"equipment.create", [] { open(EquipmentCreateView::create(knightsSword)); }, {"Forge"}},
        {"equip.takeOff", [] { open(EquipNewUseView::create(0)); }, {"Take off"}},
        {"equipment.break", [] { openPopup(EquipInfoView::create("equip_5")); }, {"Break up", "Confirm"}},
        {"recover.draw", [] { open(EquipmentBagView::create()); }, {"14", "Sell"}},
        {"crystal.buy", [] { open(LongJingStoreView::create()), tapText("100"); }, {"Buy"}},
    };
    for (auto& [command, prepare, taps] : attempts) {
        refuse(command, Text::notEnoughMaterials);
        prepare();
        for (int tries = 1; tries <= 2; ++tries) {
            for (auto* text : taps) tapText(text);
            EXPECT_EQ(sent.count(command), tries) << command;
            EXPECT_THAT(screen(), Contains("Not enough materials")) << command;
            // Some refusals come as a dialog, which has to be confirmed before the buttons below
            // it can be tapped again.
            if (auto* notice = front<YesNoDialog>()) notice->keypressedBtnOk();
            hurry(4);
        }
        popups().removeAllPopupView();
    }
}

// The server's refusal is set up without a level. The notice has to fill it in from the piece that
// was to be worn.
TEST_F(EquipmentStory, ARefusedPieceNamesTheLevelThatItNeeds) {
    refuse("equip.putOn", Text::wearingNeedsHigherLevel);
    equipment().startPutOnEquipment("equip_1");
    settle();
    auto level = std::to_string(equipment().getPiece("equip_1").level);
    EXPECT_THAT(screen(), Contains(textFor(Text::wearingNeedsHigherLevel, level)));
}

// Without food the recipe stays in the list, but no "Forge" is offered there, and its own view
// names food as what is missing.
TEST_F(EquipmentStory, WhoLacksOnlyFoodForAPieceReadsSo) {
    // Only the game's stock is emptied. The old amount is kept and put back at the end, so that
    // the game again counts what the host does.
    auto food = std::exchange(state().resourceInfo.food, 0);
    open(EquipmentCreateView::create(knightsSword));
    EXPECT_THAT(screen(), Contains("Not enough: Food"));
    open(EquipmentListView::create(0));
    EXPECT_THAT(screen(), Contains("Knight's Sword"));
    EXPECT_THAT(screen(), Not(Contains("Forge")));
    state().resourceInfo.food = food;
}

// Four commands are carried out by the host while their answers get lost. The open view still has
// to show the outcome, as it would after an answer.
TEST_F(EquipmentStory, WhatTheServerDidIsShownThoughItsAnswerWasLost) {
    open(EquipNewUseView::create(0));
    loseAnswerTo(server, [] { tapText("Take off"); });
    EXPECT_THAT(screen(), Contains("Weapon: you wear nothing here yet."));

    open(MateCreateView::create(oak));
    // Six oaks are there at first. The host uses four, and the remaining two are too few for
    // another round, which the view must say.
    loseAnswerTo(server, [] {
        equipment().startMaterialCreate(oak, MaterialCreateCommand::Materials);
        pass(0.1f);
    });
    EXPECT_THAT(screen(), Contains("Not enough materials"));

    openPopup(EquipInfoView::create("equip_5"));
    loseAnswerTo(server, [] { equipment().startPutOnEquipment("equip_5"); });
    EXPECT_THAT(screen(), Contains("Take off"));
    front<EquipInfoView>()->closeSelf();

    openPopup(EquipInfoView::create("equip_6"));
    // The piece is gone, so the card that showed it has to close.
    loseAnswerTo(server, [] { equipment().startDesEquipment("equip_6"); });
    EXPECT_FALSE(front<EquipInfoView>());
}

// This card stands for four coats of one kind and not for a single uuid. After the refused
// break-up it must still offer to combine them.
TEST_F(EquipmentStory, PiecesThatTheServerKeepsCanStillBeCombined) {
    refuse("equipment.break", Text::notEnoughMaterials);
    openPopup(EquipInfoView::createWithBrokenEquip(militiaCoat, 4));
    tapAll({"Break up", "Confirm"});
    hurry(4);
    tapText("Combine");
    EXPECT_TRUE(front<MateCreateView>());
}

// An answer that comes after the player has moved on must update the view she is in now and leave
// alone what it doesn't concern.
TEST_F(EquipmentStory, ALateAnswerIsShownWhereSheIsByThen) {
    auto* slots = open(GeneralsPopupView::create());
    // Noted while the sword is still worn. The slots view below has to change when the answer
    // arrives, though it didn't send the request.
    auto worn = textsOn(slots);
    open(EquipNewUseView::create(0));
    answerLate(
        server, [] { tapText("Take off"); }, [] { hud().onPopupReturnClick(); });
    EXPECT_NE(textsOn(slots), worn);

    openPopup(EquipInfoView::create("equip_5"));
    answerLate(
        server,
        [] {
            tapText("Break up");
            tapText("Confirm");
        },
        [] {
            front<EquipInfoView>()->closeSelf();
            // The answer about equip_5 arrives while the card of equip_3 is open. Closing
            // whichever card is in front would be wrong here.
            openPopup(EquipInfoView::create("equip_3"));
        });
    EXPECT_FALSE(equipment().m_bagEquipMap.contains("equip_5"));
    EXPECT_TRUE(front<EquipInfoView>()) << "another piece's card stays";
}

TEST_F(EquipmentStory, TheWayToTheBagIsGoneWhenTheAnvilGivesWay) {
    // The shortcut's place of 44 from both edges, for a window of 640 by 1136: 640 - 44 = 596 and
    // 1136 - 44 = 1092.
    constexpr Vec2 corner{596, 1092};
    open(EquipmentCreateView::create(knightsSword));
    open(LevelupGift::create());
    tap(corner);
    pass(0.5f);
    EXPECT_FALSE(front<EquipmentBagView>());
}

TEST_F(EquipmentStory, SellsAMaterialAndBreaksAPiece) {
    open(EquipmentBagView::create());
    tapText("14");
    EXPECT_THAT(screen(), Contains("400"));
    // The answer to the sale now takes longer than the next taps, so the second tap on "14" falls
    // into the time of waiting.
    server.delay = 9;
    tapText("Sell");
    tapText("14");
    EXPECT_FALSE(front<StoreBuyConfirmDialog>()) << "nobody sells twice because the answer is slow";
    // Lets the delayed answer arrive. Only then does the count go from 14 to 13.
    hurry(9);
    server.delay = 0;
    EXPECT_THAT(screen(), Contains("13"));

    tapText("Equipment");
    tap(Vec2{245, 885});  // behind the worn sword, the one of the highest level
    pass(0.5f);
    tapText("Break up");
    tapText("Confirm");
    EXPECT_FALSE(equipment().m_bagEquipMap.contains("equip_3"));
    EXPECT_TRUE(front<EquipmentBagView>());
}

TEST_F(EquipmentStory, AMaterialWithoutAPriceIsNotSold) {
    constexpr int finest = 201015;
    // The count returned by the host is copied to the game, so both hold 77, a number by which the
    // tap finds the material.
    toolOf(finest).setCNT(ServerCity(server).addItem(finest, 77).integer("count"));
    open(EquipmentBagView::create());
    tapText("77");
    EXPECT_FALSE(front<StoreBuyConfirmDialog>());
    EXPECT_THAT(screen(), Contains(toolOf(finest).getName())) << "he has tapped it to learn what it is";
    EXPECT_THAT(screen(), Contains(testing::HasSubstr(textFor(Text::materialNotSold))));
}

// A finished piece is announced to the alliance when its view goes away. An announcement still
// waiting at logout must not be sent in the name of whoever logs in next.
TEST_F(EquipmentStory, AForgedPieceIsNotAnnouncedByTheNextLord) {
    openPopup(EquipFinishView::create(knightsSword));
    settle();
    LogoutCommand::logOutHere();
    settle();
    logIn(newcomer);
    dismissGreetings();
    EXPECT_EQ(sent.count("al.msg"), 0);
}

// Combining takes four pieces of one kind, so it is offered for the four coats but not for the
// single sword. The request lists the uuids of the coats, and one coat of the next colour,
// 1000021, appears in the bag.
TEST_F(EquipmentStory, CombinesFourCoatsOfHerBag) {
    open(EquipmentBagView::create());
    tapText("Equipment");
    openPopup(EquipInfoView::create("equip_3"));
    EXPECT_THAT(screen(), Not(Contains("Combine"))) << "she has one such sword";
    front<EquipInfoView>()->closeSelf();
    openPopup(EquipInfoView::create("equip_5"));
    tapText("Combine");
    tap(combineButton);
    pass(1);
    EXPECT_TRUE(sent.has("material.create", R"({"equips": "equip_5,equip_6,equip_7,equip_8"})"));
    EXPECT_THAT(screen(), Contains("Not enough materials"));
    EXPECT_EQ(std::ranges::count(equipment().m_bagEquipMap | std::views::values, militiaCoat + 1), 1);
    // One of the places emptied by the combination.
    tap(Vec2{105, 385});
    pass(0.5f);
    EXPECT_THAT(screen(), Contains("Get more")) << "an empty place leads to where she gets coats";
    // Two steps back: from where coats are to be had to the combining view, and from there to the
    // bag.
    hud().onPopupReturnClick();
    hud().onPopupReturnClick();
    EXPECT_TRUE(front<EquipmentBagView>());
}

// The second tap on the button comes before the answer and must not send a second command. Four of
// six oaks are used, so 2 remain and 1 of the next colour is there.
TEST_F(EquipmentStory, CombinesAMaterialOfARecipe) {
    open(EquipmentListView::create(0));
    tap(Vec2{543, 960});  // the oak of the first recipe
    pass(0.5f);
    ASSERT_TRUE(front<MateCreateView>());
    tap(combineButton);
    tap(combineButton);
    pass(1);
    EXPECT_EQ(sent.count("material.create"), 1);
    EXPECT_EQ(std::pair(countOf(oak), countOf(oak + 1)), std::pair(2, 1));
    EXPECT_THAT(screen(), Contains("Not enough materials"));
}

TEST_F(EquipmentStory, BuysACrystalWhileSheCanPay) {
    open(GeneralsPopupView::create());
    tapPicture("icon_long_close.png");
    EXPECT_THAT(screen(), Contains(textFor(Text::equipmentPlaceNeedsCastle))) << "the place is there, and waits for her castle";
    hurry(4);
    // Opened directly, since the way over the portrait is still closed to her.
    open(EquipNewUseView::create(EquipmentInfo::longSite));
    tapText("Get more");
    tapPicture("item_200802.png");
    // Before a crystal is chosen, the list shows its powers, with one hidden behind question
    // marks.
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Food output", "+???", "March speed"}));
    tapText("100");
    EXPECT_THAT(screen(), Not(Contains("March speed")));
    tapText("Buy");
    hurry(3);
    EXPECT_TRUE(equipment().IsExsitEquipBySite(EquipmentInfo::longSite));
    // She had 120 and has paid 100. The second attempt must stop in the game, so the count of
    // commands stays at 1.
    tapText("100");
    tapText("Buy");
    EXPECT_EQ(sent.count("crystal.buy"), 1) << "20 crystals are left";
}

// Follows an artifact from its combination over its use in a village and a change to another one
// until it runs out. The houses lengthen each duration by 1215 seconds: two hours become 7200 +
// 1215 = 8415.
TEST_F(EquipmentStory, AnArtifactIsCraftedSetUpAndYieldsUntilItsTimeIsOver) {
    open(ArtifactManagePopView::create(ownVillage));
    tapText("Combine");
    EXPECT_THAT(screen(), Contains(textFor(Text::chooseWhatToCombine)));
    tapPicture("artifact_0.png");
    tapAndWait("Combine");
    // Of five crowns four are used up, leaving 1 and adding 1 of the next colour.
    EXPECT_EQ(std::pair(countOf(crown), countOf(crown + 1)), std::pair(1, 1));
    hurry(4);

    tapText("Artifacts");
    tapText("Lasts 2 h");
    constexpr int hour = 3600, addedByHouses = 1215;
    EXPECT_THAT(screen(), Contains(CC_SECTOA(2 * hour + addedByHouses)));
    tapText("Use");
    // A reference, so the later checks see what each answer has changed in the village.
    auto& record = *city().getVillageByWorldPoint(ownVillage);
    EXPECT_EQ(record.goodsId, crown + 1);
    tapText("Lasts 1 h");
    // Replacing an artifact that is at work asks for a confirmation, which the first use did not.
    tapText("Confirm");
    EXPECT_EQ(record.goodsId, crown);

    double end = record.effectTime;
    refuse("building.addOutPut", Text::notEnoughMaterials);
    tapText("Lasts 4 h");
    tapText("Confirm");
    EXPECT_EQ(record.effectTime, end) << "it works on when its successor is refused";

    // From here on wood must come from the village alone, or the sum below would not hold: one a
    // second over 3600 + 1215 = 4815 seconds.
    stopDeliveries(server);
    auto wood = ServerCity(server).resources()->integer64("wood");
    skip(hour + addedByHouses);
    EXPECT_EQ(ServerCity(server).resources()->integer64("wood"), wood + hour + addedByHouses);
    EXPECT_THAT(screen(), Contains(textFor(Text::chooseVillageArtifact)));
    open(VillageExplain::create(ownVillage));
    EXPECT_THAT(screen(), Contains(CC_SECTOA(addedByHouses)));
}

TEST_F(EquipmentStory, ACrystalInTheBagTellsAllThatItGives) {
    // The record goes into the host's pieces, and fetchState then brings it to the game. An extra
    // property has an effect's number, its amount and the key of its text, and a bar separates it
    // from the next.
    piecesOf(server).add(recordOf({{"uuid", "crystal"},
                                   {"itemId", 1000905},
                                   {"on", 0},
                                   {"extraProperty", "1010,3,equipment_attack|1030,2,equipment_defence"}}));
    fetchState();
    open(EquipNewUseView::create(EquipmentInfo::longSite));
    // The record adds attack and defence; the other three powers belong to the kind itself. All
    // five must be listed although the crystal isn't worn.
    for (auto* gift : {"equipment_food", "equipment_attack", "equipment_march", "equipment_defence", "equipment_building"})
        EXPECT_THAT(screen(), Contains(testing::StartsWith(textFor(gift) + " +")));
}

// The setting holds a switch and the lowest colour to announce. Under "1|3" colour 3 is told and
// colour 2 is not; "0|1" is switched off, and a "1" without a colour tells nothing. Without an
// alliance nothing is sent either.
TEST_F(EquipmentStory, TheAllianceHearsOfAPieceAsTheServerAllows) {
    const auto alliance = player().allianceId;
    const std::tuple<const char*, int, std::string, int> cases[] = {
        {"1|3", 3, alliance, 1}, {"1|3", 3, "", 0}, {"1|3", 2, alliance, 0}, {"0|1", 5, alliance, 0}, {"1", 5, alliance, 0}};
    for (auto& [setting, colour, allianceId, lines] : cases) {
        state().equipShareText = setting;
        player().allianceId = allianceId;
        // Each case counts its messages from zero.
        sent.clear();
        openPopup(EquipFinishView::create(1001010 + colour));
        pass(0.1f);
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::tellAllianceOfEquipment)), lines) << setting << " " << colour;
        // The message leaves after the view has closed, so the count is taken only now.
        popups().removeAllPopupView();
        pass(0.3f);
        EXPECT_EQ(sent.count("al.msg"), lines) << setting << " " << colour;
        auto line = fmt::format(R"({{"post": 7, "dialog": "111660", "equipId": "{}"}})", 1001010 + colour);
        EXPECT_EQ(sent.has("al.msg", line), lines > 0) << line;
    }
}

// Two slots ask for ingots and there is one of colour 4. It goes to the first, the second falls
// back to colour 1, and the third stays at 0 because she has nothing of that family. One empty
// slot is enough to make all the odds 0.
TEST_F(EquipmentStory, NoMaterialGoesIntoTwoSlots) {
    // A copy, so the changed materials don't reach the recipe that other code looks up.
    EquipmentInfo recipe = equipment().getKind(knightsSword);
    recipe.materials = {"201010;1", "201010;1", "201070;1"};
    toolOf(ingot + 4).setCNT(1);
    auto best = Forging::bestIngredients(recipe);
    toolOf(ingot + 4).setCNT(0);
    EXPECT_THAT(best.materials, ElementsAre(ingot + 4, ingot + 1, 0));
    EXPECT_THAT(Forging::oddsOf(recipe, best), testing::Each(0));
}

}  // namespace
