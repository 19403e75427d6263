#include "engine/widgets/EditBox.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatLineActions.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/bag/BackpackView.h"
#include "game/items/bag/ComposeView.h"
#include "game/items/bag/UseBackpackItemView.h"
#include "game/items/chests/ChestUseView.h"
#include "game/items/ItemId.h"
#include "game/items/ItemTerms.h"
#include "game/items/mall/BatchBuyItemView.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseToolView.h"
#include "game/kingdom/court/CountryChooseFlagView.h"
#include "game/login/GmController.h"
#include "game/login/ServerAccount.h"
#include "game/lord/cards/PlayerInfoBtnPopUpView.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/identity/ChangeAutograghView.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/identity/FallChangeView.h"
#include "game/lord/LordCommands.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/net/NetController.h"
#include "game/net/NetResult.h"
#include "game/settings/accounts/ChangeServeView.h"
#include "game/settings/CDkeyPopUpView.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Rewards.h"
#include "host/server/WebServer.h"
#include "tests/game/alliance/Typing.h"
#include "tests/game/app/Story.h"
#include "tests/game/login/Downloading.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

struct CardsTest : Story {
    static ToolInfo& item(int id) { return tools().getToolInfoById(id); }
    Dictionary& user() { return *server.player()->dictionary("user"); }
    template <class View>
    static bool isInFront() {
        return dynamic_cast<View*>(popups().getCurrentPopupView()) != nullptr;
    }
    static void settle() { pass(0.4f); }
    static void tapKey(const char* key) {
        tapText(textFor(key));
        settle();
    }
    static std::vector<EditBox*> boxes() {
        std::vector<EditBox*> found;
        collectBoxes(popups().getCurrentPopupView(), found);
        return found;
    }
    static void type(std::string_view text, size_t index = 0) {
        auto* box = boxes().at(index);
        tap(box);
        box->setText("");
        box->insertText(text);
        box->closeKeyboard();
        settle();
    }
    Lord lordWhere(const std::function<bool(const Lord&)>& fits) {
        auto lords = allLords(server);
        return *std::ranges::find_if(lords, [&](auto& lord) { return lord.isMadeUp && fits(lord); });
    }
    void openCardOf(const Lord& lord) {
        auto* command = new GetUserInfoCommand(lord.uid);
        command->setCallback(Callback::create(
            nullptr, [](Object* result) { ChatLineActions::getUserInfoCallback(static_cast<NetResult*>(result)); }));
        deliver(command);
        settle();
    }
};

TEST_F(CardsTest, ARefusedNameCostsNothingAndAnAcceptedOneItsItem) {
    tap(Vec2{50, 1085});  // the lord's head in the HUD
    pass(1);
    tapKey("profile_details");
    tapText(nameWithAlliance(player().allianceInfo.abbr, player().name));
    settle();
    type("Wren");
    user().set("name", "Wren");  // taken between the check and the change
    tapKey(Text::renameLord);
    EXPECT_THAT(screen(), Contains(textFor("name_taken")));
    EXPECT_EQ(player().name, "Rowena");
    EXPECT_EQ(item(ItemId::Rename).getCNT(), 1);

    tapKey(Text::confirm);
    type("Robin");
    auto gold = player().gold;
    tapKey(Text::renameLord);
    EXPECT_TRUE(isInFront<RoleInfoView>());
    EXPECT_THAT(screen(), Contains(nameWithAlliance(player().allianceInfo.abbr, "Robin")));
    EXPECT_EQ(user().text("name"), "Robin");
    EXPECT_EQ(item(ItemId::Rename).getCNT(), 0);
    EXPECT_EQ(player().gold, gold);

    tapText(nameWithAlliance(player().allianceInfo.abbr, "Robin"));
    settle();
    tapKey(Text::buyAndRename);
    tapKey(Text::confirm);
    EXPECT_NE(player().name, "Robin") << "the die's name, for gold";
    EXPECT_EQ(player().gold, gold - 500);
}

TEST_F(CardsTest, UnfitNamesAreExplainedAndNotSent) {
    user().set("name", "Wren");
    openPopup(ChangeNickNameView::create());
    for (auto [name, why] : {std::pair{"(", Text::nameBeginsWithBracket},
                             {"王", Text::nameIsTooShort},
                             {"Rosalind", Text::inputIsTooLong},
                             {"Wren", Text::nameIsTaken}}) {
        type(name);
        EXPECT_THAT(screen(), Contains(textFor(why))) << name;
        tapKey(Text::renameLord);
    }
    EXPECT_EQ(sent.count("user.modify.nickName"), 0);
    type("王王王王王");
    EXPECT_THAT(screen(), Contains(textFor(Text::charactersLeft, "0")));
}

TEST_F(CardsTest, AVerdictCountsOnlyForTheNameThatItAnswers) {
    user().set("name", "Wren");
    openPopup(ChangeNickNameView::create());
    settle();
    server.delay = 2;
    type("Wre");
    pass(0.8f);
    type("Wren");
    pass(0.6f);
    tapText(textFor(Text::renameLord));
    hurry(3);
    EXPECT_EQ(sent.count("user.modify.nickName"), 0);
}

TEST_F(CardsTest, APortraitCostsItsItemAndIsThenOfferedForGold) {
    auto choose = [](const std::string& picture) {
        openPopup(ChangePicView::create());
        settle();
        tapPicture(picture + ".png");
        tapKey(Text::confirm);
    };
    player().pic = "g007";
    choose("g007");
    EXPECT_EQ(sent.count("pic.change"), 0);
    choose("g008");
    EXPECT_EQ(player().pic, "g008");
    EXPECT_EQ(item(ItemId::Portrait).getCNT(), 0);
    choose("g012");
    EXPECT_TRUE(isInFront<UseToolView>());
}

TEST_F(CardsTest, CitiesAreSigned) {
    openPopup(ChangeAutograghView::create());
    type("(no");
    EXPECT_THAT(screen(), Contains(textFor(Text::nameBeginsWithBracket)));
    type("Keep out");
    tapKey(Text::signProfile);
    EXPECT_EQ(player().autograph, "Keep out");

    openPopup(FallChangeView::create("7"));
    tapKey("X000196");
    tapKey(Text::confirm);
    EXPECT_TRUE(sent.has("user.modify.autograph", R"({"uid": "7", "autograph": "Attack at your own risk."})"));
    EXPECT_EQ(player().autograph, "Keep out");
}

TEST_F(CardsTest, AGiftCodeIsSentOnceAndThePromptNever) {
    for (auto* answer : {Text::giftCodeRedeemed, Text::giftCodeUsed}) {
        sent.clear();
        openPopup(CDkeyPopUpView::create());
        tapKey(Text::ok);
        type("WELCOME");
        tapKey(Text::ok);
        EXPECT_EQ(sent.count("activation.code"), 1);
        EXPECT_TRUE(passUntil([&] { return std::ranges::count(screen(), textFor(answer)) > 0; }));
        EXPECT_FALSE(isInFront<CDkeyPopUpView>());
    }
}

TEST_F(CardsTest, AnInvitationIsAnnouncedOnlyWhenTheServerAgrees) {
    player().allianceInfo.rank = 3;
    openCardOf(lordWhere([](auto& lord) { return lord.allianceId.empty(); }));
    refuse("al.invite", "name_taken");
    tapKey(Text::invitePlayer);
    EXPECT_EQ(sent.count("al.msg"), 0);
    tapKey(Text::confirm);
    answerWith("al.invite", "{}");
    tapKey(Text::invitePlayer);
    EXPECT_EQ(sent.count("al.msg"), 1);
}

TEST_F(CardsTest, ARefusedDescriptionIsNotShown) {
    player().gmFlag = 11;
    state().roleInfoSwitch = 1;
    openFullView(RoleInfoView::create(&player()));
    settle();
    tapPicture("card_verified.png");
    settle();
    for (int flagOnServer : {11, 0}) {
        user().set("gmFlag", flagOnServer);
        tapKey("115034");
        type(flagOnServer ? "Singer" : "Impostor");
        tapKey("115035");
    }
    tapKey(Text::confirm);
    EXPECT_THAT(screen(), Contains("Singer"));
    tap(Vec2{320, 150});
    EXPECT_THAT(screen(), Not(Contains("Singer")));
}

TEST_F(CardsTest, TheMenuBlocksUnblocksAndRemoves) {
    auto ally = lordWhere([&](auto& lord) { return lord.allianceId == player().allianceInfo.uid && lord.rank == 1; });
    auto openMenu = [&](const std::string& expectedName = {}) {
        auto* member = AllianceDonateInfo::create();
        member->update(describeLord(server, ally), 0);
        auto* menu = PlayerInfoBtnPopUpView::create(expectedName);
        menu->InitBtns(member);
        openPopup(menu);
        settle();
    };
    openMenu();
    tapKey(Text::blockPlayer);
    tapKey(Text::confirm);
    EXPECT_TRUE(state().chatShieldInfo.isShield(ally.uid));
    openMenu();
    tapKey(Text::unblockPlayer);
    EXPECT_FALSE(state().chatShieldInfo.isShield(ally.uid));

    player().allianceInfo.rank = 4;
    openMenu();
    tapKey(Text::removeMember);
    tapKey(Text::confirm);
    EXPECT_TRUE(sent.has("al.kick", fmt::format(R"({{"playerId": "{}"}})", ally.uid)));

    player().allianceInfo.rank = 3;
    openMenu("Somebody else");
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::removeMember))));
    tapKey(Text::writeMail);
    EXPECT_THAT(screen(), Contains(textFor(Text::mailMissesRenamedLord)));
}

TEST_F(CardsTest, TheKingChoosesAnotherBanner) {
    answerWith("kingdom.banner", R"({"banner": "US"})");
    answerWith("kingdom.king.exec", "{}");
    openFullView(CountryChooseFlagView::create());
    settle();
    tapKey(Text::confirm);
    EXPECT_TRUE(isInFront<CountryChooseFlagView>()) << "it is his banner already";
    answerWith("kingdom.banner", R"({"banner": "KR"})");
    transport().doubtState();
    pass(1);
    tapKey(Text::confirm);
    EXPECT_TRUE(isInFront<CountryChooseFlagView>()) << "so is the one that flies since then";
    tapPicture("FR.png");
    tapKey(Text::confirm);
    tapKey(Text::confirm);
    EXPECT_TRUE(sent.has("kingdom.king.exec", R"({"type": 2, "banner": "FR"})"));
    EXPECT_TRUE(posted.has("kingdom_banner_change", R"("FR")"));
    EXPECT_FALSE(isInFront<CountryChooseFlagView>());
}

TEST_F(CardsTest, OnlyTestersChangeServerOrAccount) {
    WebServer list([](const std::string&) {
        return WebServer::page(
            "200 OK", R"({"serverList": [{"name": "Beta", "zone": "z2", "ip": "10.0.0.2", "port": "9933", "id": "2"}]})");
    });
    Settings::shared().testerListAddress = list.url;
    openFullView(ChangeServeView::create());
    Settings::shared().testerListAddress.clear();
    finishDownloads();
    EXPECT_EQ(boxes().size(), 3u) << "none for a uid";
    tapText("Beta");
    tapText("change");
    settle();
    EXPECT_TRUE(sent.has("gm.ch.sv", R"({"server": 2})"));
    EXPECT_NE(ServerAccount::stored().ip, "10.0.0.2");

    player().gmFlag = PlayerGrade::Tester;
    openFullView(ChangeServeView::create());
    type(newcomer, 3);
    tapText("change");
    EXPECT_EQ(ServerAccount::stored().gameUid, newcomer);
    EXPECT_EQ(moderatorLogin().gmLogin, 1);
}

TEST_F(CardsTest, AChestGivesAllOnceAndOverwritesNothingLater) {
    constexpr int minuteItem = 200201;
    auto& wood = state().resourceInfo.wood;
    int had = item(minuteItem).getCNT();
    auto* found = grant(server, *rewardsOf("7,200201,2|0,0,1234567|7,200201,3"));
    openPopup(ChestUseView::create(recordOf({{"itemEffectObj", recordOf({{"reward", found}})}})));
    settle();
    EXPECT_THAT(screen(), Contains("+1,234,567"));
    EXPECT_THAT(screen(), Contains(item(minuteItem).getName()).Times(1));
    auto delivered = wood += 100;
    tap(Vec2{320, 150});
    settle();
    EXPECT_EQ(item(minuteItem).getCNT(), had + 5);
    EXPECT_EQ(wood, delivered);
    EXPECT_EQ(posted.count("msg.trial.refresh"), 1);
    EXPECT_NE(ChestUseView::create(Dictionary::create()), nullptr);
}

TEST_F(CardsTest, PiecesAreComposedWhileTheyLast) {
    openPopup(ComposeView::create(200511));
    tapKey(Text::combineItems);
    pass(1);
    EXPECT_THAT(screen(), Contains("2/10"));
    tapKey(Text::combineItems);
    EXPECT_THAT(screen(), Contains(textFor(Text::notEnoughPieces)));
    EXPECT_EQ(sent.count("item.compose"), 1);
}

TEST(ItemTermsTest, PiecesAreAllNeededOrAlternatives) {
    ToolInfo piece;
    piece.itemId = 8;
    auto needed = [&](const char* ids, const char* counts) {
        piece.para2 = ids;
        piece.para3 = counts;
        std::string text;
        for (auto [id, count] : piecesNeededWith(piece)) text += fmt::format("{}x{} ", count, id);
        return text;
    };
    EXPECT_EQ(needed("7|8", "2|3"), "2x7 3x8 ");
    EXPECT_EQ(needed("7;8", "2;3"), "3x8 ");
    EXPECT_EQ(needed("7;9", "2;3"), "");
}

TEST_F(CardsTest, APackIsBoughtAtItsPriceAlsoAfterGoldWasShort) {
    constexpr int material = 200663;
    int had = item(material).getCNT();
    auto gold = std::exchange(player().gold, 0);
    openFullView(BatchBuyItemView::create(material, 40));
    tapText("720");
    settle();
    EXPECT_EQ(sent.count("item.buy"), 0);
    popups().removeLastPopupView();
    player().gold = gold;
    tapText("720");
    settle();
    EXPECT_EQ(player().gold, gold - 720);
    EXPECT_THAT(screen(), Contains(textFor(Text::itemOwnedAndNeeded, item(material).getName(), CC_ITOA(had + 10), "40")));
}

TEST_F(CardsTest, TheBackpackOpensWhatIsTapped) {
    openFullView(BackpackView::create(BackpackView::War));
    tapKey("104905");
    tapPicture("item_200021.png");
    EXPECT_TRUE(isInFront<ChangeNickNameView>());
    popups().removeLastPopupView();
    tapPicture("item_200511.png");
    EXPECT_TRUE(isInFront<UseBackpackItemView>());
}

}  // namespace
