#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Bonuses.h"
#include "game/common/PlayerPictures.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/pictures/ChangePicPopupView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/profile/MedalBadge.h"
#include "game/lord/profile/PlayerStats.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/lord/skills/GeneralSkillUpdatePopUpView.h"
#include "game/lord/skills/LevelupGift.h"
#include "game/lord/UploadImageController.h"
#include "game/lord/UserUpgradeView.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/quests/honours/MedalNewView.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Hud.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/lord/Profile.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/VqUrlImageCache.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "host/server/WebServer.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/login/Downloading.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using namespace std::literals;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

namespace {

/// Rowena has 16 free points, and "620101" at level 5 of 10.
struct ProfileTest : Story {
    explicit ProfileTest(std::string_view player = rowena) : Story(player) {}

    static std::string nameOf(const char* id) { return CCCommonUtils::getNameById(id); }
    static float foodBonus() { return CCCommonUtils::getEffectValueByNum(Effect::FoodOutput); }
    static void openEconomy() {
        openFullView(GeneralsPopupView::create());
        tapAndWait(textFor(Text::talentsTitle));
        tapAndWait(textFor("128001"));
    }
    /// All the figures of his own card at once.
    ListView* openFigures(RoleCellDelegate* delegate = nullptr) {
        auto* view = make<PopupBaseView>();
        auto* place = Node::create();
        place->setAnchorPoint({});
        place->setContentSize({640, 2000});
        view->addChild(place);
        view->setContentSize(Director::shared().getWinSize());
        openPopup(view);
        auto* list = ListView::create(place);
        list->show(playerStatRows(player(), delegate));
        pass(0.1f);
        return list;
    }
    void sendPhoto() {
        downloadsOf(*this);
        openPopup(ChangePicView::create());
        tapAndWait(textFor("portrait_photo"));
        tapAndWait(textFor(Text::useOwnPhoto));
        tapText(textFor("4100002"));
        finishDownloads();
        hurry(0.5f);
        finishDownloads();
    }
};

struct NewcomerProfileTest : ProfileTest {
    NewcomerProfileTest() : ProfileTest(newcomer) {}

    void openMemberOf(const char* alliance) {
        auto lords = allLords(server);
        auto lord = *std::ranges::find_if(lords, [=](auto& lord) { return lord.allianceId == alliance; });
        RoleInfoView::createInfoByUid(lord.uid);
        hurry(1);
    }
    void joinFromCard() {
        tapAndWait(textFor(Text::joinAlliance));
        hurry(1);
        EXPECT_EQ(ownAlliance().uid, "al_tide");
    }
};

TEST_F(ProfileTest, WhatIsLearnedCountsAtOnceAndAResetFreesIt) {
    float before = foodBonus();
    double onServer = bonusOf(server, Effect::FoodOutput);
    openEconomy();
    tapAndWait(nameOf("620101"));
    EXPECT_THAT(screen(), IsSupersetOf({"15.0%", "+3.0%"}));
    tapAndWait(textFor(Text::learnTalent));
    EXPECT_EQ(foodBonus(), before + 3);
    tapAndWait(textFor("S000166"));
    hurry(1);
    ASSERT_TRUE(front<GeneralSkillListPopUpView>()) << "a mastered skill closes its popup";
    EXPECT_THAT(screen(), IsSupersetOf({"10/10"s, textFor(Text::freeTalentPoints, "11")}));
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
    EXPECT_EQ(foodBonus(), before - 15);
    EXPECT_EQ(bonusOf(server, Effect::FoodOutput), onServer - 15);
    front()->goBack();
    hurry(1);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(ProfileTest, WhoseResetItemIsUsedUpElsewhereReadsThePriceBeforeHePays) {
    giveItem(server, ItemId::SkillReset);
    openEconomy();
    tapAndWait(textFor(Text::resetTalentPoints));
    pushItem(server, *ServerCity(server).spendItem(ItemId::SkillReset));
    pass(0.1f);
    front<YesNoDialog>()->keypressedBtnOk();
    pass(1);
    EXPECT_EQ(sent.count("skill.clear"), 0);
    ASSERT_TRUE(front<YesNoDialog>());
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(state().generalConfig.abilityResetCost)));
    front<YesNoDialog>()->keypressedBtnOk();
    pass(1);
    EXPECT_EQ(sent.count("skill.clear"), 1);
}

TEST_F(ProfileTest, RefusalsTakeAllLevelsBackAndBlockNothing) {
    float before = foodBonus();
    refuse("skill.save", "skill_locked");
    refuse("skill.clear", "skill_locked");
    openEconomy();
    tapAndWait(nameOf("620101"));
    tapAndWait(textFor("S000166"));
    front<YesNoDialog>()->keypressedBtnOk();
    hurry(0.5f);
    EXPECT_THAT(screen(), Contains("Level 5/10"));
    EXPECT_EQ(foodBonus(), before);

    tap({5, 5});
    hurry(0.5f);
    for (int tries = 1; tries <= 2; ++tries) {
        tapAndWait(textFor(Text::resetTalentPoints));
        for (int dialog = 0; dialog < 2; ++dialog) {
            ASSERT_TRUE(front<YesNoDialog>());
            front<YesNoDialog>()->keypressedBtnOk();
            hurry(0.5f);
        }
        EXPECT_EQ(sent.count("skill.clear"), tries);
    }
}

TEST_F(ProfileTest, ALockedSkillNamesWhatOpensIt) {
    openEconomy();
    tapAndWait(nameOf("620105"));
    EXPECT_THAT(screen(), Contains("First learn: " + nameOf("620103") + " Level 3"));
}

TEST_F(ProfileTest, ASaveClosesNoOtherSkill) {
    openEconomy();
    tapAll({nameOf("620101"), textFor("S000166")});
    hurry(1);
    server.delay = 25;
    tapAll({nameOf("620104"), textFor(Text::learnTalent)});
    hurry(21);  // so long the player is kept waiting
    tap({5, 5});
    hurry(0.2f);
    EXPECT_TRUE(front<GeneralSkillListPopUpView>());
    tapText(nameOf("620101"));
    hurry(0.1f);
    EXPECT_EQ(posted.count("saveSkillSuccess"), 1);
    EXPECT_TRUE(front<GeneralSkillUpdatePopUpView>());
    hurry(5);
    EXPECT_EQ(posted.count("saveSkillSuccess"), 2);
    EXPECT_TRUE(front<GeneralSkillUpdatePopUpView>());
}

TEST_F(ProfileTest, ALevelIsShownThoughTheAnswerWasLost) {
    openEconomy();
    tapAndWait(nameOf("620101"));
    loseAnswerTo(server, [] { tapText(textFor(Text::learnTalent)); });
    EXPECT_THAT(textsOn(front()), Contains("Level 6/10"));
    loseAnswerTo(server, [] { tapText(textFor(Text::learnTalent)); });
    tap({5, 5});
    hurry(1);
    EXPECT_THAT(textsOn(front()), Contains("7/10"));
}

TEST_F(ProfileTest, StaminaIsExplainedWhileItIsPressed) {
    auto explains = Contains(testing::HasSubstr(textFor(Text::attacksUseStamina)));
    open(GeneralsPopupView::create());
    for (int presses = 0; presses < 2; ++presses) {  // the second right after the first
        EventDispatcher::shared().touchDown(0, {226, 180});
        pass(0.05f);
        EXPECT_THAT(screen(), explains);
        EventDispatcher::shared().touchUp(0, {226, 180});
        pass(0.05f);
        EXPECT_THAT(screen(), Not(explains));
    }
}

TEST_F(ProfileTest, TheLeaderboardsAreOpenToAMiddlingCastle) {
    open(GeneralsPopupView::create());
    tapAndWait(textFor(Text::allianceRankings));
    EXPECT_THAT(screen(), testing::Contains("Kingdom"));
}

TEST_F(ProfileTest, TheTreeOfAnotherGeneralIsOnlyShown) {
    auto* scouted = make<GeneralInfo>(parseJsonDictionary(R"({"uuid": "somebody", "ability": [{"id": "50001", "620101": 7}]})"));
    openFullView(GeneralSkillListPopUpView::createForStranger(scouted, "50001"));
    tapAndWait(nameOf("620101"));
    EXPECT_TRUE(front<GeneralSkillListPopUpView>());
    EXPECT_THAT(screen(), Contains("7/10"));
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::resetTalentPoints))));
}

TEST_F(ProfileTest, AnotherLordIsFetchedShownAndInvited) {
    GeneralsPopupView::createInfoByUid("nobody");
    hurry(0.5f);
    EXPECT_FALSE(front<GeneralsPopupView>());
    popups().removeAllPopupView();

    auto lords = allLords(server);
    auto lord = *std::ranges::find_if(lords, [](auto& lord) { return lord.allianceId.empty() && lord.uid != newcomer; });
    answerWith("al.invite", "{}");
    takeRank(server, 3);
    RoleInfoView::createInfoByUid(lord.uid);
    hurry(0.5f);
    EXPECT_THAT(screen(), Contains(lord.name));
    tap(front<GeneralsPopupView>()->getGuideNode("General_arm"));
    auto weapon = std::ranges::find_if(equipment().m_equipTable, [](auto& kind) {
        return kind.second.site == 0 && std::ranges::count(screen(), CCCommonUtils::getNameById(CC_ITOA(kind.first)));
    });
    EXPECT_NE(weapon, equipment().m_equipTable.end());

    tapAndWait("Invite");
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("al.invite", fmt::format(R"({{"playerId": "{}"}})", lord.uid)));
    EXPECT_EQ(posted.count("msg_remove_one_invite_data"), 1);
}

TEST_F(ProfileTest, WhoeverHasJoinedAnAllianceMeanwhileIsNotInvited) {
    auto lords = allLords(server);
    auto lord = *std::ranges::find_if(lords, [](auto& lord) { return lord.allianceId.empty() && lord.isMadeUp; });
    GeneralsPopupView::createInfoByUid(lord.uid);
    hurry(1);
    EXPECT_THAT(screen(), Contains("Invite"));
    loseAnswerTo(server, [&] { setMembership(server, lord.uid, "al_lance", 1); });
    EXPECT_THAT(screen(), Not(Contains("Invite")));
}

TEST_F(ProfileTest, ALordKeepsHisMedalsWhileAnotherIsLookedAt) {
    auto lords = allLords(server);
    std::ranges::sort(lords, std::greater(), &Lord::castleLevel);
    auto look = [](const Lord& lord) {
        GeneralsPopupView::createInfoByUid(lord.uid);
        hurry(1);
    };
    auto readMedals = [] {
        tapAndWait(textFor("profile_details"));
        tapAndWait(shown<MedalBadge>());
        return textsOn(front());
    };
    look(lords.front());
    auto medals = readMedals();
    popups().removeAllPopupView();

    look(lords.front());
    look(lords.back());
    popups().goBackPopupView();
    hurry(1);
    EXPECT_EQ(readMedals(), medals);
}

TEST_F(NewcomerProfileTest, ReadsTheHonoursOfALordWhoPlaysOnTheSameDevice) {
    server.changePlayer(rowena);
    server.changePlayer(newcomer);
    GeneralsPopupView::createInfoByUid(std::string(rowena));
    hurry(1);
    tapAndWait(textFor("profile_details"));
    EXPECT_THAT(screen(), IsSupersetOf({textFor(Text::lordAchievements) + " 15%", textFor(Text::lordMedals) + " 1"}));
    tapAndWait(shown<MedalBadge>());
    EXPECT_TRUE(front<MedalNewView>());
}

TEST_F(NewcomerProfileTest, JoinsTheAllianceOfALordWhoseProfileHeReads) {
    openMemberOf("al_tide");
    tapText("Alliance");
    hurry(1);
    joinFromCard();
}

TEST_F(NewcomerProfileTest, JoinsTheAllianceOfALordWhoseCardHeReads) {
    openMemberOf("al_tide");
    tapAndWait(textFor("profile_details"));
    tapAndWait(textFor(Text::playerAlliance));
    joinFromCard();
}

TEST_F(NewcomerProfileTest, AnApplicationIsRememberedWhileTheProfileIsOpen) {
    openMemberOf("al_lance");
    tapText("Alliance");
    hurry(1);
    tapAndWait(textFor(Text::applyToAlliance));
    popups().removeLastPopupView();  // the message that may go with it
    popups().goBackPopupView();
    hurry(1);
    tapText("Alliance");
    hurry(1);
    EXPECT_THAT(screen(), Contains(textFor(Text::withdrawApplication)));

    popups().goBackPopupView();
    hurry(1);
    tapAndWait(textFor("profile_details"));
    tapAndWait(textFor(Text::playerAlliance));
    EXPECT_THAT(screen(), Contains(textFor(Text::withdrawApplication)));
}

TEST_F(NewcomerProfileTest, HisCityIsDefendedWithoutAWall) {
    openFigures();
    auto texts = screen();
    auto title = std::ranges::find(texts, textFor("lord_wall"));
    ASSERT_LT(title + 1, texts.end());
    EXPECT_EQ(title[1], "1,000");
}

TEST_F(ProfileTest, ThePartsOfHisPowerAddUp) {
    ASSERT_GT(player().heroPower * player().questpower, 0);
    double sum = 0;
    for (int part : generals().attributesByArea[1] | std::views::drop(1))
        sum += double(player().getAttributeByKey(generals().attributes[part].effect));
    EXPECT_EQ(sum, std::floor(player().getTotalPower()));
}

TEST_F(ProfileTest, FiguresExplainThemselvesAndLendOthersNoBonuses) {
    struct Tip : RoleCellDelegate {
        void showTipNode(const std::string& text, const std::string&, Touch*) override { title = text; }
        void hideTipNode() override { ++hidden; }
        std::string title;
        int hidden = 0;
    } tip;
    auto* list = openFigures(&tip);
    int ownRows = list->count();
    EXPECT_EQ(ownRows, 32);

    list->setContentSize({640, 900});
    list->scrollToEnd();
    pass(0.1f);
    EXPECT_THAT(screen(), Contains(fmt::format("+{}%", foodBonus())));
    tap(list->rowAt(ownRows - 2));
    pass(0.3f);
    EXPECT_EQ(std::pair(tip.title, tip.hidden), std::pair(""s, 1)) << "a short tap shows no tip";
    EventDispatcher::shared().touchDown(0, middleOf(list->rowAt(ownRows - 2)));
    pass(0.3f);
    EventDispatcher::shared().touchUp(0, middleOf(list->rowAt(ownRows - 2)));
    EXPECT_EQ(tip.title, fmt::format("{} +{}%", textFor("lord_food_output"), foodBonus()));

    PlayerInfo other;
    other.uid = "7";
    EXPECT_EQ(playerStatRows(other, &tip).size(), 20u) << "battles and powers";
    popups().removeAllPopupView();
}

TEST_F(ProfileTest, APhotoGoesOverTheWebAndComesBackAsThePortrait) {
    sendPhoto();
    EXPECT_EQ(player().picVer, 1);
    auto address = CCCommonUtils::getCustomPicUrl(player().uid, 1);
    EXPECT_EQ(readFile(VqUrlImageCache::getCachePath(address)), Files::shared().read("downloads/photo_album.png"));
    tapAndWait(textFor(Text::useOwnPhoto));
    EXPECT_TRUE(front<ChangePicPopupView>()) << "the next one has to wait";

    int64_t gold = player().gold;
    tapAndWait(textFor(Text::changePortrait));
    EXPECT_EQ(std::pair(player().picVer, player().gold), std::pair(1'000'001, gold));
}

TEST_F(ProfileTest, APhotoMayWaitToBeLookedAt) {
    state().headUploadSwitch = 0;
    recordAt(recordAt(*server.player(), "dataConfig"), "function_on5").set("k2", 0);
    sendPhoto();
    EXPECT_EQ(player().picVer, 2'000'001);
    skip(61);
    EXPECT_EQ(player().picVer, 1);
    finishDownloads();
}

TEST_F(ProfileTest, APhotoThatIsRefusedLaterIsTakenDownAtOnce) {
    player().picVer = 1;
    open(GeneralsPopupView::create());
    deliverPush("push.picVer.update", fmt::format(R"({{"uid": "{}", "picVer": 3000001}})", player().uid));
    settle();
    tapPicture(CCCommonUtils::picOrStandard(player().pic) + "_bust.png");
}

TEST_F(ProfileTest, TheGatewayGetsASignedRequestAndMustAgree) {
    auto& web = downloadsOf(*this);
    auto request = std::make_shared<std::string>();
    for (auto* body : {"", "<html>", R"({"response": {"status": 0}})"}) {
        web.show("/gameservice/www/gateway/json.php", [=](auto& asked) {
            *request = asked;
            return WebServer::page("200 OK", body);
        });
        uploads().onUploadImage(0);
        finishDownloads();
    }
    hurry(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::photoNotSent)));
    EXPECT_EQ(sent.count("user.update.picVer"), 0);
    EXPECT_THAT(*request, testing::EndsWith(
                              R"({"data":[{"commandName":"user/UploadPhoto","params":[{"photo_seq":"1","gameuid":100000417}]}],)"
                              R"("authkey":"CF7F6818B41C8045E97C4095F986B887"})"));
}

TEST_F(ProfileTest, APortraitIsBoughtFromTheCarousel) {
    toolOf(ItemId::Portrait).setCNT(0);
    auto old = player().pic;
    openPopup(ChangePicPopupView::create());
    touch({150, 700}, {550, 700});
    hurry(1);
    tapAndWait(textFor(Text::changePortrait));
    tapAndWait(textFor(Text::confirm));
    EXPECT_NE(player().pic, old);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(ProfileTest, ANewLevelIsCelebratedAndItsSharingEnds) {
    state().shareConfig["level_up"] = parseJsonDictionary(
        R"({"ON": 1, "name": "107088", "caption": "107088", "linkDescription": "107087"})");
    server.on("test.gain", [this](auto&, Reply&) {
        grant(server, *listOf({rewardOf(Resource::Experience, player().maxExp - player().exp + 1)}));
    });
    deliver(new CommandBase("test.gain"));
    tap({320, 568});
    ASSERT_TRUE(front<UserUpgradeView>()) << "not before the first firework";
    hurry(1);
    EXPECT_THAT(screen(), IsSupersetOf({"15"s, "+2"s, "×3"s, nameOf("200033")}));

    tapText(textFor(Text::share));
    hurry(6);
    popups().pushPop(ChangePicView::create());
    tapAndWait(textFor("profile_gifts"));
    EXPECT_TRUE(front<LevelupGift>()) << "what waits does not cover the gifts";
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    EXPECT_FALSE(state().isLeavingForExternal);
}

}  // namespace
