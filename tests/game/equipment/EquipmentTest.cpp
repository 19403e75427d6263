/*
 * Tests the rules of equipment without any scene: the odds of forging, the look-ups over pieces
 * and recipes, and the requests that forge, wear, break up, combine, buy and sell. A request is
 * started on the controller, settleAndCompare lets it be answered and compares the game with the
 * host, and then the new state is checked. Tests that give the game pieces or materials of its
 * own, through own or bringMaterialsOf, leave the host as it was and therefore skip that
 * comparison.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Bonuses.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/Forging.h"
#include "game/equipment/News.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/ui/effects/ParticleController.h"
#include "host/server/player/Strength.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int ingot = 201010, oak = 201040, attack = 1010;
constexpr int swordRecipe = 1000005, knightsSwordRecipe = 1001015, bootsRecipe = 1000145;

// Without materials the fixed shares come back unchanged. Otherwise the colours above the best
// material keep theirs and the rest is divided below: three materials of colour 3 leave 100 - 5 -
// 1 = 94 for it, and a best colour of 2 leaves 100 - 16 = 84. In the third case colour 1 gets a
// share though no material has it, as it lies between the two that do. In the first case colour 0
// gets none, since nothing that poor was used.
TEST(ForgingOddsTest, SharesWhatBetterColoursLeave) {
    const ForgingOdds::Shares fixed{0, 0, 0, 10, 5, 1}, ranks{1, 0.5f, 0.25f, 0.1f, 0.05f, 0.01f};
    const std::pair<ForgingOdds::Counts, ForgingOdds::Shares> cases[] = {
        {{0, 2, 1, 0, 0, 0}, {0, 46.67f, 37.33f, 10, 5, 1}},
        {{0, 0, 0, 3, 0, 0}, {0, 0, 0, 94, 5, 1}},
        {{1, 0, 1, 0, 0, 0}, {31.88f, 17.37f, 34.75f, 10, 5, 1}},
        {{}, fixed},
    };
    for (auto& [materials, chances] : cases)
        EXPECT_THAT(ForgingOdds::of(materials, fixed, ranks), testing::Pointwise(testing::FloatNear(0.001f), chances));
}

// Logs in without a scene and notes how far the attack bonuses of game and host lie apart at that
// moment. Later comparisons ask that this distance stays the same, not that it is zero.
struct EquipmentTest : RunningGame {
    EquipmentTest() {
        logInWithoutScene();
        // Must come after the login, which fills the state that both bonuses are read from.
        gapAtFirst = bonusGap();
    }

    static QueueInfo& forge() { return *queues().findOfType(QueueType::Forging); }
    // Replaces all the pieces that the game knows; those of an earlier call are gone. The host is
    // not told.
    static void own(std::string_view pieces) {
        equipment().retInitData(parseJsonDictionary(fmt::format(R"({{"equip": {}}})", pieces)));
    }

    // Sets one material of colour 0 for each family of the recipe, in the game alone.
    static void bringMaterialsOf(int recipe) {
        for (int family : Forging::familiesOf(equipment().getKind(recipe))) toolOf(family).setCNT(1);
    }

    // Ends a round of requests: time for the answers, then no difference in state and no drift in
    // the attack bonus. Called after a change that the host doesn't know of, it would fail.
    void settleAndCompare() {
        pass(0.2f);
        EXPECT_THAT(Agreement::differences(server), IsEmpty());
        EXPECT_NEAR(bonusGap(), gapAtFirst, 0.001) << "a bonus changes alike in the game and on the server";
    }
    double bonusGap() { return CCCommonUtils::getEffectValueByNum(attack) - bonusOf(server, attack); }

    double gapAtFirst = 0;
};

// Only "on": 1 counts as worn, so the piece with 2 is listed with the bag. Both lists leave out
// the worn piece and the one of the unknown kind 77, and for these pieces one order is the reverse
// of the other. The piece "base" comes last by type although it is the strongest that she may
// wear.
TEST_F(EquipmentTest, LooksPiecesUp) {
    equipment().m_equipTable.at(1000004).show = "no";
    own(R"([{"uuid": "worn", "itemId": 1000001, "on": 1}, {"uuid": "a", "itemId": 1000000, "on": 2}, {"uuid": "b", "itemId": 1000003},
            {"uuid": "base", "itemId": 1000004}, {"uuid": "high", "itemId": 1000200}, {"uuid": "odd", "itemId": 77}])");
    EXPECT_EQ(equipment().FindOnEquipBySite(0), "worn");
    EXPECT_THAT(equipment().FindEquipmentsByType(0), ElementsAre("high", "b", "a", "base"));
    EXPECT_THAT(equipment().FindEquipmentsByLv(1, 25), ElementsAre("base", "a", "b", "high"));
    EXPECT_EQ(equipment().getMyMaxPowerEquip(0), 1000004) << "the one of level 25 is beyond her";
    EXPECT_FALSE(equipment().IsEquipBySiteAndPowerUp(1));
    EXPECT_TRUE(equipment().IsExsitRealEquipBySite(0));
    EXPECT_FALSE(equipment().IsCanSetEquipBySite(EquipmentController::any));
    // Looking up an unknown kind must not leave an empty entry in the table.
    EXPECT_FALSE(equipment().m_equipTable.contains(77));
    // Refused in the game itself, as the piece needs level 25.
    EXPECT_FALSE(equipment().startPutOnEquipment("high"));

    own(R"([{"uuid": "high", "itemId": 1000200}])");
    EXPECT_FALSE(equipment().IsExsitRealEquipBySite(0)) << "no badge invites to wear it";

    EXPECT_EQ(EquipmentController::GetMateNameById(201120), "Dragon Scale");
    // The joined text is empty only if both parts are: neither the id of a coloured material nor
    // the unknown colour 7 has a name here.
    EXPECT_EQ(EquipmentController::GetMateNameById(201011) + EquipmentController::GetColorStr(7), "");
}

// The base of colour 1 and an ingot of colour 2 give 46.67, the same as two materials of colour 1
// and one of colour 2 in the odds above. The last argument tells whether the first is a uuid or
// the id of a kind.
TEST_F(EquipmentTest, ABaseCountsByItsLevel) {
    equipment().retInitConf(parseJsonDictionary(R"({"k2": "0|0|0|10|5|1", "k9": "1|0.5|0.25|0.1|0.05|0.01", "k10": "12;2|7"})"));
    // Five shares instead of six: this must be ignored and the earlier ones stay in force, or the
    // results below would differ.
    equipment().retInitConf(parseJsonDictionary(R"({"k2": "1|2|3|4|5"})"));
    EXPECT_NEAR(equipment().MakeEquipmentPro("equip_4", {ingot + 2}, true)[1], 46.67, 0.001);
    EXPECT_NEAR(equipment().MakeEquipmentPro("1001011", {ingot + 2}, false)[1], 46.67, 0.001);
    // A worn piece is left out, so the ingot stands alone and takes the whole 100 - 16 = 84.
    EXPECT_EQ(equipment().MakeEquipmentPro("equip_2", {ingot + 2}, true)[2], 84) << "what is worn is no base";
}

// Goes from the lists of recipes to the single conditions for forging: a base piece, the price,
// the materials, a forge, and that the lord hasn't been shown the hint before. The conditions are
// changed one after another on the same state, so the order of the steps matters.
TEST_F(EquipmentTest, KnowsWhatCanBeForged) {
    constexpr int any = EquipmentController::any, boots = 4;
    EXPECT_THAT(equipment().SelEquipmentsByType(any, any), IsEmpty());
    EXPECT_THAT(equipment().SelEquipmentsByType(0, ingot), ElementsAre(1000305, 1000205, knightsSwordRecipe, swordRecipe));
    EXPECT_THAT(equipment().CheckEquipSiteMake(), testing::IsSupersetOf({0, 1, boots}));
    EXPECT_TRUE(equipment().getKind(knightsSwordRecipe).canForge);
    EXPECT_FALSE(equipment().getKind(1000305).canForge);
    // The recipe now needs a base, and equip_4, the one piece of its family, is taken away.
    equipment().m_equipTable.at(knightsSwordRecipe).sonEquipment = 5;
    equipment().m_bagEquipMap.erase("equip_4");
    // canForge is stored with the kind, so it has to be worked out again before it is read.
    equipment().CheckSelEquipMate(0, any);
    EXPECT_FALSE(equipment().getKind(knightsSwordRecipe).canForge) << "without a piece to forge it from";

    EXPECT_TRUE(equipment().isEnoughMakeEquip(swordRecipe));
    auto& sword = equipment().m_equipTable.at(swordRecipe);
    // One percent less than 3201 is about 3168, which her stone covers. The 4000 below come to
    // 3960, which it doesn't.
    sword.cost = "1;3201";
    EXPECT_TRUE(equipment().isEnoughMakeEquip(swordRecipe)) << "the forge lowers the price";
    sword.cost = "1;4000";
    EXPECT_FALSE(equipment().isEnoughMakeEquip(swordRecipe)) << "food does not pay for stone";
    // A price of 1 makes sure that the next refusal can come only from the material.
    sword.cost = "1;1";
    sword.materialCounts[oak] = 999;
    EXPECT_FALSE(equipment().isEnoughMakeEquip(swordRecipe)) << "its second material is short";

    EXPECT_FALSE(equipment().isShowEquipTips(any)) << "the forge lists no boots that she has the materials for";
    bringMaterialsOf(bootsRecipe);
    EXPECT_FALSE(equipment().isShowEquipTips(0));
    EXPECT_TRUE(equipment().isShowEquipTips(boots));
    EXPECT_TRUE(equipment().isShowEquipTips(any));
    // Without the building's entry there is nowhere to forge. The handle keeps it so that it can
    // be put back unchanged.
    auto forge = state().imperialInfo.extract(Forging::buildingKey());
    EXPECT_FALSE(equipment().isShowEquipTips(any)) << "there is no place to forge it";
    state().imperialInfo.insert(std::move(forge));
    // Remembering the boots silences their hint for this lord only; under another uid it appears
    // again.
    EquipmentController::rememberWorn(boots);
    EXPECT_FALSE(equipment().isShowEquipTips(any));
    player().uid = "another";
    EXPECT_TRUE(equipment().isShowEquipTips(any)) << "a second lord on the device";
}

// The boots need level 12, so 11 is too low. Once she owns a pair of the same family, even of the
// lowest colour, 1000140, the hint goes out.
TEST_F(EquipmentTest, NoPlaceGlowsForAPieceThatTheLordCannotWearOrHas) {
    constexpr int boots = 4;
    bringMaterialsOf(bootsRecipe);
    player().level = 11;
    EXPECT_FALSE(equipment().isShowEquipTips(boots));
    player().level = 12;
    EXPECT_TRUE(equipment().isShowEquipTips(boots));
    own(R"([{"uuid": "boots", "itemId": 1000140}])");
    EXPECT_FALSE(equipment().isShowEquipTips(boots));
}

TEST_F(EquipmentTest, RarePiecesGlow) {
    ParticleController::initParticle();
    auto* holder = Node::create();
    auto* icon = Sprite::create();
    // The effects are looked for among the icon's siblings, so the icon needs a parent before they
    // are added.
    holder->addChild(icon);
    equipment().addParticleByEqId(icon, swordRecipe);
    std::vector<int> depths;
    for (auto& child : holder->getChildren()) depths.push_back(child->getLocalZ());
    EXPECT_THAT(depths, testing::UnorderedElementsAre(-1, 100, 101, 102));
}

TEST_F(EquipmentTest, ForgesAPieceAndWearsIt) {
    auto food = state().resourceInfo.food;
    equipment().startCreateEquipment(std::to_string(knightsSwordRecipe));
    // The price, 3200 * 99 / 100 = 3168, is taken as the request starts. The same amount is
    // checked again after the answer, which must not charge it twice.
    EXPECT_EQ(state().resourceInfo.food, food - 3200 * 99 / 100) << "nothing else is paid with it";
    settleAndCompare();
    // Of each family the best colour in stock is used: an ingot of colour 1, and an oak of colour
    // 0 because she has no better one.
    EXPECT_EQ(equipment().forgeCost, "201011|201040") << "the best materials";
    EXPECT_EQ(countOf(oak), 5);
    EXPECT_EQ(state().resourceInfo.food, food - 3200 * 99 / 100);
    EXPECT_FALSE(equipment().isShowEquipTips(EquipmentController::any));

    // A copy of the bag, by which a request made too early is shown to change nothing and the
    // forged piece is later found as the one new uuid.
    auto before = equipment().m_bagEquipMap;
    equipment().startFinishCrtEquip(forge().uuid);
    settleAndCompare();
    EXPECT_EQ(equipment().m_bagEquipMap, before) << "too early";
    skip(1200);
    equipment().startFinishCrtEquip(forge().uuid);
    settleAndCompare();
    auto forged = std::ranges::find_if(equipment().m_bagEquipMap, [&](auto& piece) { return !before.contains(piece.first); });
    ASSERT_NE(forged, equipment().m_bagEquipMap.end());
    EXPECT_EQ(forged->second / 10, knightsSwordRecipe / 10);
    EXPECT_EQ(forge().key, "");

    auto uuid = forged->first;
    // Worked out before the swap, while equip_1 is still the worn piece. The power must grow by
    // the difference of the two, and the news carries that difference and not the new total.
    auto gain = double(equipment().getPiece(uuid).power - equipment().getPiece("equip_1").power), power = player().equipPower;
    float bonus = CCCommonUtils::getEffectValueByNum(attack);
    ASSERT_TRUE(equipment().startPutOnEquipment(uuid));
    settleAndCompare();
    EXPECT_EQ(equipment().FindOnEquipBySite(0), uuid);
    EXPECT_EQ(player().equipPower, power + gain);
    EXPECT_EQ(dynamic_cast<Value&>(*posted.last(News::wornPowerChanged)).number(), gain);
    EXPECT_GT(CCCommonUtils::getEffectValueByNum(attack), bonus);
}

TEST_F(EquipmentTest, GoldFinishesAPieceAndCancellingGivesMaterialsBack) {
    size_t pieces = equipment().m_bagEquipMap.size();
    equipment().startCreateEquipment(std::to_string(swordRecipe));
    settleAndCompare();
    queues().startCancelQueue(forge().qid);
    settleAndCompare();
    // The ingot taken for the piece is back.
    EXPECT_EQ(countOf(ingot + 1), 5);

    equipment().startCreateEquipment(std::to_string(swordRecipe));
    settleAndCompare();
    // The queue's id is read again, for the second piece.
    queues().startCCDQueue(forge().qid, {.gold = 500});
    settleAndCompare();
    EXPECT_EQ(equipment().m_bagEquipMap.size(), pieces + 1);
}

// Five requests start before any is answered, so each answer must be matched with its own piece.
// Both coats go to the same place and the later one, equip_6, stays. The worn equip_2 can't be
// broken up, so silver is paid and the news posted for one piece only.
TEST_F(EquipmentTest, RequestsUnderWayKeepTheirOwnPieces) {
    auto silver = state().resourceInfo.silver;
    equipment().startPutOnEquipment("equip_5");
    equipment().startPutOnEquipment("equip_6");
    equipment().startTakeOffEquipment("equip_1");
    equipment().startDesEquipment("equip_7");
    equipment().startDesEquipment("equip_2");  // worn: refused
    settleAndCompare();
    EXPECT_THAT(equipment().m_wornEquipMap, ElementsAre(testing::Key("equip_2"), testing::Key("equip_6")));
    // An id of 0 stands for a piece that is no longer there.
    EXPECT_EQ(equipment().getPiece("equip_7").id, 0);
    EXPECT_EQ(state().resourceInfo.silver, silver + equipment().getKind(1000020).breakDown);
    EXPECT_EQ(posted.count(News::piecesGone), 1);
}

// Four of 14 ingots go and one joins the 5 of the next colour, hence 10 and 6. For equipment the
// caller names the kind, and the request picks the four uuids.
TEST_F(EquipmentTest, FourMakeOneOfTheNextColour) {
    equipment().startMaterialCreate(ingot, MaterialCreateCommand::Materials);
    equipment().startMaterialCreate(1000020, MaterialCreateCommand::Equipment);
    settleAndCompare();
    EXPECT_TRUE(sent.has("material.create", R"({"equips": "equip_5,equip_6,equip_7,equip_8"})"));
    EXPECT_EQ(std::pair(countOf(ingot), countOf(ingot + 1)), std::pair(10, 6));
    ASSERT_EQ(equipment().FindEquipmentsByType(2).size(), 1u);
    EXPECT_EQ(equipment().getPiece(equipment().FindEquipmentsByType(2).front()).id, 1000021);

    // Sent past the controller: a single coat of this colour is left, and four would be needed.
    deliver(new MaterialCreateCommand("1000021", MaterialCreateCommand::Equipment));
    EXPECT_EQ(posted.count(News::materialsCombined), 0) << "she has but one";
    settleAndCompare();
}

TEST_F(EquipmentTest, CrystalsAreBoughtWithPropertiesOfTheirOwnAndSold) {
    constexpr int nobleCrystal = 200802;
    // Given to the host alone; the purchase spends all 400, and its answer brings the game to 0.
    server.player()->dictionary("user")->set("crystal", 400);
    tools().buyLongJingEquip(nobleCrystal, 1);
    settleAndCompare();
    EXPECT_EQ(player().crystal, 0);
    auto crystals = equipment().FindEquipmentsByType(EquipmentInfo::longSite);
    ASSERT_EQ(crystals.size(), 1u);
    auto& own = equipment().getPiece(crystals[0]);
    // The second property is the piece's own and was hidden before the purchase. It has to count
    // in the bonus once the crystal is worn.
    EXPECT_EQ(own.showByLevel.at(2), "equipment_attack");

    float before = CCCommonUtils::getEffectValueByNum(attack);
    equipment().startPutOnEquipment(crystals[0]);
    settleAndCompare();
    EXPECT_EQ(CCCommonUtils::getEffectValueByNum(attack), before + own.numByLevel.at(2)) << "the hidden power counts";
    equipment().startTakeOffEquipment(crystals[0]);
    settleAndCompare();
    equipment().startSellLongEquipment(crystals[0]);
    settleAndCompare();
    // Selling brings back 100 of the 400 paid.
    EXPECT_EQ(player().crystal, 100);
    EXPECT_THAT(equipment().m_crystalEquipMap, IsEmpty());
}

// Four crystals of one kind become one of the next, 1000901 to 1000902. The new one must arrive
// with a second property, like one that was bought.
TEST_F(EquipmentTest, FourCrystalsMakeOneThatHasGrownAPowerOfItsOwn) {
    constexpr int carved = 200801, carvedPiece = 1000901, clearPiece = 1000902;
    server.player()->dictionary("user")->set("crystal", 400);
    for (int bought = 0; bought < 4; ++bought) {
        tools().buyLongJingEquip(carved, 1);
        // Each purchase is answered before the next begins.
        settleAndCompare();
    }
    equipment().startMaterialCreate(carvedPiece, MaterialCreateCommand::Equipment);
    settleAndCompare();
    auto crystals = equipment().FindEquipmentsByType(EquipmentInfo::longSite);
    ASSERT_EQ(crystals.size(), 1u);
    auto& made = equipment().getPiece(crystals[0]);
    EXPECT_EQ(std::pair(made.id, made.showByLevel.at(2)), std::pair(clearPiece, std::string("equipment_attack")));
}

// Goes through the whole table, so a kind that asks for more than the highest level is reported by
// its name.
TEST_F(EquipmentTest, TheHighestLordWearsWhateverThereIs) {
    for (auto& [id, kind] : equipment().m_equipTable) EXPECT_LE(kind.level, state().playerMaxK1) << textFor(kind.name);
}

// Two pieces arrive together and one message goes out: for 1000004, while 1000003 is not rare
// enough.
TEST_F(EquipmentTest, TheAllianceHearsOfRarePieces) {
    equipment().addEquip(
        dynamic_cast<Array*>(parseJson(R"([{"uuid": "x", "itemId": 1000004}, {"uuid": "y", "itemId": 1000003}])")));
    pass(0.1f);
    EXPECT_EQ(sent.count("al.msg"), 1);
    EXPECT_TRUE(sent.has("al.msg", R"({"post": 9, "dialog": "X000295", "equipId": "1000004", "msgarr": ["Militia Sword"]})"));
}

// The second field tells the kind of news: 0 a piece, 1 a material, 2 a feast. Six entries about
// pieces arrive, one of them without an id, and four lines are kept. A, the first to come, is
// still at the head, so later news doesn't push out earlier news.
TEST_F(EquipmentTest, KeepsFourBroadcastsOfAKind) {
    answerWith(
        "ep.bc.info",
        R"({"broadcast": ["A|0|1000002|x", "B|1|201011", "C|2|a feast", "D|1|201011|x", "E|0", "F|0|1", "G|0|1", "H|0|1"]})");
    deliver(new getScrollEquipInfoCommand);
    deliverPush("push.ep.bc", R"({"msg": "I|0|1000002"})");
    deliverPush("push.ep.bc", R"({"msg": "J|2|a wedding"})");
    ASSERT_EQ(equipment().equipScrollLines.size(), 4u);
    EXPECT_EQ(equipment().equipScrollLines[0], "A has forged a piece: Militia Sword (Rare)");
    EXPECT_THAT(equipment().materialScrollLines, ElementsAre("B has made a material: Iron Ingot (Good)"));
    EXPECT_THAT(equipment().partyScrollLines, ElementsAre("C celebrates a feast.", "J celebrates a wedding."));

    EXPECT_TRUE(player().scrollEquip);
    deliver(new setScrollEquipSwitchCommand(0));
    EXPECT_FALSE(player().scrollEquip);
}

}  // namespace
