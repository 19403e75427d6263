#include "engine/draw/SpriteFrame.h"
#include "engine/widgets/EditBox.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatLineActions.h"
#include "game/items/bag/ComposeView.h"
#include "game/items/chests/ChestUseView.h"
#include "game/items/ItemId.h"
#include "game/items/ItemTerms.h"
#include "game/items/mall/BatchBuyItemView.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseToolView.h"
#include "game/kingdom/court/CountryChooseFlagView.h"
#include "game/lord/cards/PlayerInfoBtnPopUpView.h"
#include "game/lord/cards/QoSupermanTip.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/identity/ChangeAutograghView.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/identity/FallChangeView.h"
#include "game/lord/LordCommands.h"
#include "game/lord/pictures/ChangePicPopupView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/settings/CDkeyPopUpView.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/AllianceSettings.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/lord/Profile.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Rewards.h"
#include "host/server/ServerCity.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using testing::Contains;
using testing::Not;
using namespace std::literals;

namespace {

struct CardsTest : Story {
    Dictionary& user() { return *server.player()->dictionary("user"); }
    static void write(std::string_view text, size_t index = 0) {
        allShown<EditBox>().at(index)->setText("");
        typeInto(index, text);
    }
    Lord lordWhere(const std::function<bool(const Lord&)>& fits) {
        auto lords = allLords(server);
        return *std::ranges::find_if(lords, [&](auto& lord) { return lord.isMadeUp && fits(lord); });
    }
    void openCardOf(const Lord& lord) {
        ChatLineActions::getUserInfoCallback(ask(new GetUserInfoCommand(lord.uid)));
        settle();
    }
};

TEST_F(CardsTest, ARefusedNameCostsNothingAndAnAcceptedOneItsItem) {
    tap(Vec2{50, 1085});  // the lord's head in the HUD
    pass(1);
    tapAndWait(textFor(Text::profileDetails));
    tapAndWait(nameWithAlliance(ownAlliance().abbr, player().name));
    answerWith("user.check.nickName", R"({"length": 6, "exist": 0})");  // it is taken between the check and the change
    write("Osmund");
    tapAndWait(textFor(Text::renameLord));
    EXPECT_THAT(screen(), Contains(textFor("name_taken")));
    EXPECT_EQ(player().name, "Rowena");
    EXPECT_EQ(countOf(ItemId::Rename), 1);

    tapAndWait(textFor(Text::confirm));
    write("Robin");
    auto gold = player().gold;
    tapAndWait(textFor(Text::renameLord));
    EXPECT_TRUE(front<RoleInfoView>());
    EXPECT_THAT(screen(), Contains(nameWithAlliance(ownAlliance().abbr, "Robin")));
    EXPECT_EQ(user().text("name"), "Robin");
    EXPECT_EQ(countOf(ItemId::Rename), 0);
    EXPECT_EQ(player().gold, gold);

    tapAndWait(nameWithAlliance(ownAlliance().abbr, "Robin"));
    tapAndWait(textFor(Text::buyAndRename));
    tapAndWait(textFor(Text::confirm));
    EXPECT_NE(player().name, "Robin") << "the die's name, for gold";
    EXPECT_EQ(player().gold, gold - 500);
}

TEST_F(CardsTest, WhoseItemIsUsedUpElsewhereReadsThePrice) {
    struct Change {
        void (*open)();
        int item;
        const char* price;
    };
    player().pic = "";  // so that the first portrait on show is not his
    for (auto& change : {Change{[] { openPopup(ChangeNickNameView::create()); }, ItemId::Rename, "500"},
                         Change{[] { openPopup(ChangePicPopupView::create()); }, ItemId::Portrait, "200"}}) {
        change.open();
        EXPECT_THAT(screen(), Not(Contains(change.price)));
        pushItem(server, *ServerCity(server).spendItem(change.item));
        pass(0.1f);
        EXPECT_THAT(screen(), Contains(change.price));
        popups().removeAllPopupView();
    }
}

TEST_F(CardsTest, UnfitNamesAreExplainedAndNotSent) {
    user().set("name", "Wren");
    openPopup(ChangeNickNameView::create());
    for (auto [name, why] : {std::pair{"(", Text::nameBeginsWithBracket},
                             {"王", Text::nameIsTooShort},
                             {"Al", Text::nameIsTooShort},
                             {"Bartholomew", Text::inputIsTooLong},
                             {"王王王王王王", Text::inputIsTooLong},
                             {" Wren ", Text::nameIsTaken},
                             {"\u3000  ", Text::charactersLeft}}) {
        write(name);
        EXPECT_THAT(screen(), Contains(textFor(why, "10"))) << name;
        tapAndWait(textFor(Text::renameLord));
    }
    EXPECT_EQ(sent.count("user.modify.nickName"), 0);
    write("Rosalind");
    EXPECT_THAT(screen(), Contains(textFor(Text::charactersLeft, "2")));
    for (auto name : {"นเรศวร", "Nguyễn"}) {
        write(name);
        EXPECT_THAT(screen(), Contains(textFor(Text::charactersLeft, "4"))) << name;
    }
    write("王王王王王");
    EXPECT_THAT(screen(), Contains(textFor(Text::charactersLeft, "0")));
}

TEST_F(CardsTest, AVerdictCountsOnlyForTheNameThatItAnswers) {
    user().set("name", "Wren");
    openAsPopup(ChangeNickNameView::create());
    server.delay = 2;
    write("Wre");
    pass(0.8f);
    write("Wren");
    pass(0.6f);
    tapText(textFor(Text::renameLord));
    hurry(3);
    EXPECT_EQ(sent.count("user.modify.nickName"), 0);
}

TEST_F(CardsTest, WhyTheServerRefusesANameStandsBelowIt) {
    openAsPopup(ChangeNickNameView::create());
    refuse("user.check.nickName", Text::lineBreaksNotAllowed);
    write("Robin");
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::lineBreaksNotAllowed)));
    EXPECT_TRUE(front<ChangeNickNameView>()) << "and no dialog keeps her from typing on";
}

TEST_F(CardsTest, ANameWhoseCheckGotNoAnswerCountsAsUnknownAndMayBeTried) {
    openAsPopup(ChangeNickNameView::create());
    write("Robi");
    loseAnswerTo(server, [] { type("n"); });
    EXPECT_TRUE(std::ranges::none_of(
        allShown<Sprite>(), [](auto* mark) { return mark->getFrame() == FrameCache::shared().getFrame("green_yes.png"); }));
    tapAndWait(textFor(Text::renameLord));
    EXPECT_EQ(player().name, "Robin");
}

TEST_F(CardsTest, ATapThatPutsTheKeyboardAwayLeavesThePopupOpen) {
    struct Popup {
        void (*open)();
        void (*write)();
    };
    constexpr Vec2 beside{320, 20};
    for (auto& popup : {Popup{[] { openPopup(ChangeAutograghView::create()); }, [] { write("WELCOME"); }},
                        Popup{[] { openPopup(CDkeyPopUpView::create()); }, [] { write("WELCOME"); }},
                        Popup{[] { openPopup(AllianceEditAnnounceView::create("Rally!", true)); },
                              [] {
                                  tapText("Rally!");
                                  type("WELCOME");
                              }}}) {
        popup.open();
        settle();
        popup.write();
        tap(beside);
        hurry(1);
        EXPECT_TRUE(isAnyViewOpen());
        EXPECT_THAT(screen(), Contains(testing::HasSubstr("WELCOME")));
        tap(beside);
        hurry(1);
        EXPECT_FALSE(isAnyViewOpen());
    }
}

TEST_F(CardsTest, APortraitCostsItsItemAndIsThenOfferedForGold) {
    auto choose = [](const std::string& picture) {
        openAsPopup(ChangePicView::create());
        tapPicture(picture + ".png");
        tapAndWait(textFor(Text::confirm));
    };
    player().pic = "g007";
    choose("g007");
    EXPECT_EQ(sent.count("pic.change"), 0);
    int items = countOf(ItemId::Portrait);
    player().picVer = 1;
    update(user(), *recordOf({{"pic", "g007"}, {"picVer", 1}}));
    choose("g007");
    EXPECT_FALSE(player().isUseCustomPic()) << "back from a photo";
    EXPECT_EQ(countOf(ItemId::Portrait), items) << "which is free";
    choose("g008");
    EXPECT_EQ(player().pic, "g008");
    EXPECT_EQ(countOf(ItemId::Portrait), 0);
    choose("g012");
    EXPECT_TRUE(front<UseToolView>());
}

TEST_F(CardsTest, ALordsWordsGiveWayToTheirOwnTranslationOnly) {
    openAsPopup(QoSupermanTip::create(false, "Arma virumque cano"));
    post("superManDes", boxed("Of another lord"s));  // asked for on his card, which is closed
    EXPECT_THAT(screen(), Contains("Arma virumque cano"));
    tapPicture("card_translate.png");
    post("superManDes", boxed("I sing of arms and of the man"s));
    EXPECT_THAT(screen(), Contains("I sing of arms and of the man"));
}

TEST_F(CardsTest, CitiesAreSigned) {
    toolOf(ItemId::Rename).setCNT(0);
    openAsPopup(ChangeAutograghView::create());
    EXPECT_THAT(screen(), Not(Contains("500"))) << "only a name has a price";
    write("(no");
    EXPECT_THAT(screen(), Contains(textFor(Text::nameBeginsWithBracket)));
    write("Keep out");
    tapAndWait(textFor(Text::signProfile));
    EXPECT_EQ(player().autograph, "Keep out");

    openPopup(FallChangeView::create("7"));
    tapAndWait(textFor("X000196"));
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("user.modify.autograph", R"({"uid": "7", "autograph": "Attack at your own risk."})"));
    EXPECT_EQ(player().autograph, "Keep out");
}

TEST_F(CardsTest, AGiftCodeIsSentOnceThePromptNeverAndItStaysUntilRedeemed) {
    for (auto* answer : {Text::giftCodeRedeemed, Text::giftCodeUsed}) {
        sent.clear();
        openPopup(CDkeyPopUpView::create());
        tapAndWait(textFor(Text::ok));
        write("WELCOME");
        tap(shown<EditBox>());
        press(Key::Enter);
        settle();
        EXPECT_EQ(sent.count("activation.code"), 1);
        EXPECT_TRUE(passUntil([&] { return std::ranges::count(screen(), textFor(answer)) > 0; }));
        EXPECT_EQ(front<CDkeyPopUpView>() == nullptr, answer == Text::giftCodeRedeemed);
    }
}

TEST_F(CardsTest, AnInvitationIsAnnouncedOnlyWhenTheServerAgrees) {
    takeRank(server, 3);
    openCardOf(lordWhere([](auto& lord) { return lord.allianceId.empty(); }));
    refuse("al.invite", "name_taken");
    tapAndWait(textFor(Text::invitePlayer));
    EXPECT_EQ(sent.count("al.msg"), 0);
    tapAndWait(textFor(Text::confirm));
    answerWith("al.invite", "{}");
    tapAndWait(textFor(Text::invitePlayer));
    EXPECT_EQ(sent.count("al.msg"), 1);
}

TEST_F(CardsTest, ARefusedDescriptionStaysInItsBoxOnly) {
    player().gmFlag = 11;
    state().roleInfoSwitch = 1;
    open(RoleInfoView::create(&player()));
    tapPicture("card_verified.png");
    settle();
    for (int flagOnServer : {11, 0}) {
        user().set("gmFlag", flagOnServer);
        tapAndWait(textFor(Text::editText));
        write(flagOnServer ? "Singer" : "Impostor");
        tapAndWait(textFor(Text::saveChanges));
    }
    tapAndWait(textFor(Text::confirm));
    EXPECT_THAT(screen(), Contains(testing::HasSubstr("Impostor"))) << "it can be worded anew";
    tap(Vec2{320, 150});
    EXPECT_THAT(screen(), Not(Contains(testing::HasSubstr("Impostor"))));
    tapPicture("card_verified.png");
    settle();
    EXPECT_THAT(screen(), Contains("Singer"));
}

TEST_F(CardsTest, TheMenuBlocksUnblocksAndRemoves) {
    auto ally = lordWhere([&](auto& lord) { return lord.allianceId == ownAlliance().uid && lord.rank == 1; });
    auto openMenu = [&](const std::string& expectedName = {}) {
        auto* member = AllianceDonateInfo::create();
        member->update(describeLord(server, ally), 0);
        openAsPopup(PlayerInfoBtnPopUpView::createForAlly(member, expectedName));
    };
    openMenu();
    tapAndWait(textFor(Text::blockPlayer));
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(state().chatShieldInfo.isShield(ally.uid));
    openMenu();
    tapAndWait(textFor(Text::unblockPlayer));
    EXPECT_FALSE(state().chatShieldInfo.isShield(ally.uid));

    takeRank(server, AllianceRank::Officer);
    openMenu();
    tapAndWait(textFor(Text::removeMember));
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("al.kick", fmt::format(R"({{"playerId": "{}"}})", ally.uid)));

    takeRank(server, 3);
    openMenu("Somebody else");
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::removeMember))));
    tapAndWait(textFor(Text::writeMail));
    EXPECT_THAT(screen(), Contains(textFor(Text::mailMissesRenamedLord)));
    popups().removeAllPopupView();
    openMenu("Somebody else");
    tapAndWait(textFor(Text::viewProfile));
    EXPECT_TRUE(front<GeneralsPopupView>()) << "he is known by his uid";
}

TEST_F(CardsTest, TheKingChoosesAnotherBanner) {
    answerWith("kingdom.banner", R"({"banner": "US"})");
    answerWith("kingdom.king.exec", "{}");
    open(CountryChooseFlagView::create());
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(front<CountryChooseFlagView>()) << "it is his banner already";
    answerWith("kingdom.banner", R"({"banner": "KR"})");
    fetchState();
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(front<CountryChooseFlagView>()) << "so is the one that flies since then";
    tapPicture("FR.png");
    tapAndWait(textFor(Text::confirm));
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("kingdom.king.exec", R"({"type": 2, "banner": "FR"})"));
    EXPECT_TRUE(posted.has("kingdom_banner_change", R"("FR")"));
    EXPECT_FALSE(front<CountryChooseFlagView>());
}

TEST_F(CardsTest, AChestGivesAllOnceAndOverwritesNothingLater) {
    constexpr int minuteItem = 200201;
    auto& wood = state().resourceInfo.wood;
    int had = countOf(minuteItem);
    auto* found = grant(server, *rewardsOf("7,200201,2|0,0,1234567|7,200201,3"));
    openAsPopup(ChestUseView::create(recordOf({{"itemEffectObj", recordOf({{"reward", found}})}})));
    EXPECT_THAT(screen(), Contains("+1,234,567"));
    EXPECT_THAT(screen(), Contains(toolOf(minuteItem).getName()).Times(1));
    EXPECT_THAT(screen(), Contains("+5"));
    auto delivered = wood += 100;
    tap(Vec2{320, 150});
    settle();
    EXPECT_EQ(countOf(minuteItem), had + 5);
    EXPECT_EQ(wood, delivered);
    EXPECT_EQ(posted.count("msg.trial.refresh"), 1);
    EXPECT_NE(ChestUseView::create(Dictionary::create()), nullptr);
}

TEST_F(CardsTest, PiecesAreComposedWhileTheyLast) {
    openPopup(ComposeView::create(200511));
    tapAndWait(textFor(Text::combineItems));
    pass(1);
    EXPECT_THAT(screen(), Contains("2/10"));
    tapAndWait(textFor(Text::combineItems));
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
    int had = countOf(material);
    auto gold = std::exchange(player().gold, 0);
    openFullView(BatchBuyItemView::create(material, 40));
    tapAndWait("720");
    EXPECT_EQ(sent.count("item.buy"), 0);
    popups().removeLastPopupView();
    player().gold = gold;
    tapAndWait("720");
    EXPECT_EQ(player().gold, gold - 720);
    EXPECT_THAT(screen(), Contains(textFor(Text::itemOwnedAndNeeded, toolOf(material).getName(), CC_ITOA(had + 10), "40")));
}

}  // namespace
