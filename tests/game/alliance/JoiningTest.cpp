/*
 * Plays a newcomer who looks for, joins, applies to or founds an alliance, against a server that
 * lives in the test itself. The tests tap and type as a player would, then compare the texts on
 * screen, the requests counted in sent and the server's own records. Many change the server
 * directly or lose or delay its answer, so that client and server disagree for a while and the
 * client has to catch up. Scripted replies must be in place before the step that sends the
 * request.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/joining/AlertAddAllianceView.h"
#include "game/alliance/joining/ApplicationViews.h"
#include "game/alliance/joining/CreateAllianceView.h"
#include "game/alliance/joining/Founding.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/joining/QoAllianceShakeLayer.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/alliance/war/YuanJunTipView.h"
#include "game/app/News.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/chat/window/ChatView.h"
#include "game/hud/UIComponent.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/ShakeController.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Lords.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/chat/Writing.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using namespace testing;

namespace {

class Joining : public Story {
protected:
    Joining() : Story(newcomer) {}

    // Takes the newcomer's usual way, through the prompt, and leaves the list of alliances open. A
    // failed ASSERT ends only this helper; the calling test goes on.
    static void openList() {
        tapText("Alliance");
        ASSERT_TRUE(shown<AlertAddAllianceView>()) << "who has never had an alliance is told why to join one";
        tapText("Join alliance");
        ASSERT_TRUE(shown<JoinAllianceView>());
    }

    // Writes the level to the server's city and to the client's state, as no message passes
    // between them here. It posts no news, so a view that is already open must be told by the
    // caller.
    void raiseCastleTo(int level) {
        ServerCity(server).bestBuilding(BuildingType::Main)->set("level", level);
        state().imperialInfo[FunBuildController::getBuildKey(BuildingType::Main, 0)].level = level;
    }
};

TEST_F(Joining, TheNewcomerFoundsAnAlliance) {
    openList();
    tapText("Found an alliance");
    EXPECT_FALSE(shown<CreateAllianceView>());
    EXPECT_THAT(screen(), Contains("You need a castle of level 3 to found an alliance."));

    // The news carries no level, so the new one has to be in place before it is posted.
    raiseCastleTo(3);
    post(News::castleLevelChanged);
    settle();
    tapText("Found an alliance");
    // A name of blanks counts as no name: the tap brings up something to confirm, and al.create is
    // not sent.
    typeInto(0, "    ");
    tapText("200 / free from castle level 6");
    EXPECT_EQ(sent.count("al.create"), 0);
    tapText("Confirm");
    // The trailing blank is cut off before the name goes to the server, both in the check of the
    // name and in the founding.
    typeInto(0, "Night Watch ");
    EXPECT_TRUE(sent.has("al.name", R"({"name": "Night Watch"})"));
    write("Come in");
    tapText("200 / free from castle level 6");
    EXPECT_TRUE(sent.has("al.create", R"({"name": "Night Watch", "intro": "Come in", "abbr": ""})"));
    tapText("Confirm");
    EXPECT_EQ(ownAlliance().rank, AllianceRank::Leader);
    EXPECT_TRUE(sent.has("chat.country", R"({"dialog": "115217"})"));
}

TEST_F(Joining, AnApplicationIsMadeWithAMessageAndTakenBack) {
    openList();
    tapText("(WLF) Iron Wolves");
    tapText("Apply");
    EXPECT_THAT(screen(), Contains("Your castle or your power is too low for Iron Wolves."));
    // The refusal comes from the client alone, without a request.
    EXPECT_EQ(sent.count("al.apply"), 0);
    tapText("Confirm");
    popups().goBackPopupView();
    pass(1);

    tapText("(LNC) Free Lances");
    tapText("Apply");
    write("Hello");
    tapText("Send");
    // Read from the server's record, which shows that the message arrived with the application.
    EXPECT_EQ(allianceOf(server, "al_lance")->array("applicants")->dictionary(0)->text("message"), "Hello");
    popups().goBackPopupView();
    pass(1);
    EXPECT_THAT(screen(), Contains("Applied"));

    tapText("(LNC) Free Lances");
    tapText("Withdraw application");
    EXPECT_THAT(screen(), Contains("Apply"));
    EXPECT_TRUE(allianceOf(server, "al_lance")->array("applicants")->empty());
}

TEST_F(Joining, OnlyWhoHasBeenLetInGreetsTheAlliance) {
    openList();
    tapText("(TID) Rising Tide");
    auto* tide = allianceOf(server, "al_tide");
    // The limit drops on the server after the view has opened, so the client still offers to join
    // and learns of the refusal from the answer. A greeting sent along with the request, before
    // that answer, would show up in the count below.
    tide->set("maxMember", 1);
    tapText("Join alliance");
    tapText("Confirm");
    EXPECT_EQ(sent.count("al.msg"), 0);

    tide->set("maxMember", 40);
    tapText("Join alliance");
    EXPECT_EQ(player().allianceId, "al_tide");
    EXPECT_EQ(sent.count("al.msg"), 1);
}

TEST_F(Joining, NewsThatRepeatHisAnswerLeaveHisAllianceOpen) {
    openList();
    tapText("(TID) Rising Tide");
    tapText("Join alliance");
    tapText("Confirm");  // its announcement
    // The Ref keeps this view alive, so a newly opened one cannot take over its address and pass
    // for it in the comparison at the end.
    engine::Ref home = front<AllianceInfoView>();
    ASSERT_TRUE(home);
    // The push names the alliance that the answer has already brought him into; handling it as a
    // fresh entry would put another view in front.
    server.push("push.al.join", recordOf({{"alliance", recordOf({{"uid", "al_tide"}})}}));
    settle();
    EXPECT_EQ(front(), home);
}

TEST_F(Joining, WhoMissedHisAnswerIsToldOfHisAllianceAndLedHome) {
    openList();
    tapText("(TID) Rising Tide");
    // The server carries out the request, but the client never gets the answer and must learn of
    // the membership afterwards.
    loseAnswerTo(server, [] { tapText("Join alliance"); });
    EXPECT_THAT(screen(), Contains("You are now a member of Rising Tide!"));
    tapText("Confirm");
    EXPECT_THAT(screen(), Not(Contains("Join alliance")));
    EXPECT_THAT(screen(), Contains("(TID) Rising Tide"));
}

TEST_F(Joining, TheChatAsksNoMemberToJoin) {
    openFullView(ChatView::create(ChatChannel::Alliance));
    hurry(1);
    EXPECT_TRUE(front<AlertAddAllianceView>());
    // He becomes a member on the server while the prompt is still open, so closing it must lead
    // back to the chat and not on to the list.
    loseAnswerTo(server, [&] { setMembership(server, newcomer, "al_tide", 1); });
    front<YesNoDialog>()->closeSelf();
    hurry(0.5f);
    EXPECT_TRUE(front<ChatView>());
    EXPECT_THAT(screen(), Not(Contains("Join alliance")));
}

TEST_F(Joining, ALostApplicationIsFoundAmongManyAlliancesOfThatName) {
    openList();
    tapText("(LNC) Free Lances");
    server.on("search.alliance", [](const Dictionary& request, Reply& reply) {
        // Page 1 holds only al_lancers, not applied to; any other page holds al_lance with applied
        // set. The client therefore has to read on past the first page and compare uids before it
        // can offer the withdrawal.
        bool isOther = request.integer("page") == 1;
        reply.set("list", listOf({recordOf({{"uid", isOther ? "al_lancers" : "al_lance"}, {"applied", !isOther}})}));
    });
    loseAnswerTo(server, [] { tapText("Apply"); });
    EXPECT_THAT(screen(), Contains("Withdraw application"));
}

TEST_F(Joining, AnApplicationWhoseAnswerIsLostIsNotMadeAgain) {
    openList();
    tapText("(LNC) Free Lances");
    loseAnswerTo(server, [] { tapText("Apply"); });
    // screen() is a collection of whole texts, so this looks for a text that is exactly "Apply";
    // "Withdraw application" does not match it.
    EXPECT_THAT(screen(), Not(Contains("Apply")));
    tapText("Withdraw application");
    EXPECT_TRUE(allianceOf(server, "al_lance")->array("applicants")->empty());
}

TEST_F(Joining, AFounderWhoMissedHisAnswerIsNotAskedToPayAgain) {
    // No news is needed here, as the view is created only after the level has changed.
    raiseCastleTo(3);
    openPopup(CreateAllianceView::create());
    settle();
    typeInto(0, "Night Watch");
    write("Come in");
    loseAnswerTo(server, [] { tapText("200 / free from castle level 6"); });
    EXPECT_THAT(screen(), Contains("You have founded Night Watch. Long may it stand!"));
    EXPECT_THAT(screen(), Not(Contains("Found an alliance")));
}

TEST_F(Joining, ALateAnswerLeavesAloneWhatThePlayerHasGoneOnTo) {
    openList();
    tapText("(TID) Rising Tide");
    // The answer takes 2 seconds, so the other popup opens while it is still under way, and
    // pass(3) lets it arrive. The membership and the greeting must take effect all the same,
    // without closing that popup.
    server.delay = 2;
    tapText("Join alliance");
    openPopup(CreateAllianceView::create());
    pass(3);
    EXPECT_EQ(player().allianceId, "al_tide");
    EXPECT_EQ(sent.count("al.msg"), 1);
    EXPECT_TRUE(shown<CreateAllianceView>());
}

TEST_F(Joining, TheListAndASearchLoadTheirNextPages) {
    // Eleven of these, al_0 to al_10, have "Wolves" in their names; al_11 and al_12 do not. With
    // the alliances already in the world the full list comes to 19, and the search for "wolves"
    // finds 12, Iron Wolves among them.
    for (int number = 0; number < 13; ++number) {
        auto uid = fmt::format("al_{}", number);
        auto name = number < 11 ? "Wolves of " + uid : uid;
        server.world("alliances").set(uid, recordOf({{"uid", uid}, {"alliancename", name}, {"maxMember", 40}}));
    }
    // Skips the prompt; the view clears the flag, so it holds for one opening only.
    state().isJoinAllianceFromMail = true;
    open(JoinAllianceView::create());
    auto* list = shown<ListView>();
    ASSERT_TRUE(list) << "who comes from a mail is not prompted";
    EXPECT_FALSE(state().isJoinAllianceFromMail);
    EXPECT_EQ(list->count(), 10 + 1) << "and the row that loads more";

    typeInto(0, "wolves");
    // The box now says "wolves" but that search is refused. The next page must still belong to the
    // list on show, which is why it grows to 19 rather than mixing in results of the search.
    auto line = PoorLine::refusing(server, "al.search", Refusal::NotYet);
    tapText("Search");
    settle();
    line.heal();
    list->scrollToEnd();
    pull(list, 300);
    EXPECT_EQ(list->count(), 19) << "a search that fails leaves the list as it was";

    tapText("Search");
    EXPECT_EQ(list->count(), 10 + 1);
    list->scrollToEnd();
    pull(list, 300);
    EXPECT_EQ(list->count(), 12) << "nothing calls for more below a complete list";
    // The rows can't tell whether a pull asked anything, since nothing is left to add, so the
    // requests are counted.
    int asked = sent.count("al.search");
    pull(list, 300);
    EXPECT_EQ(sent.count("al.search"), asked + 1) << "but a pull asks whether there are any";

    shown<EditBox>()->setText("");
    tapText("Search");
    list->scrollToEnd();
    pull(list, 300);
    EXPECT_EQ(list->count(), 19) << "with an emptied box all are there again";
}

TEST_F(Joining, APlayerWhoIsFoundAfterTheSearchBoxWasEmptiedIsNotListed) {
    open(AllianceInviteView::create({AllianceInviteView::MailReceiver}));
    auto search = [](const char* name) {
        shown<EditBox>()->setText(name);
        tapText("Search");
    };
    // The answer for Osric arrives after the second search, with an empty box, has been made; it
    // must then be dropped.
    answerLate(
        server, [&] { search("Osric"); }, [&] { search(""); });
    EXPECT_EQ(shown<ListView>()->count(), 0);
}

TEST_F(Joining, APageMayHoldAnyNumberOfAlliances) {
    server.on("al.search", [](const Dictionary& request, Reply& reply) {
        // Pages overlap by one: they hold al_0 to al_12, al_12 to al_24 and al_24 to al_36, which
        // makes 37 different alliances, though the total below claims 39.
        constexpr int onPage = 13, pages = 3;
        auto& list = listAt(*reply.params, "list");
        int first = (request.integer("page") - 1) * (onPage - 1);  // one has sunk to the next page meanwhile
        for (int number = first; number < first + onPage && request.integer("page") <= pages; ++number)
            list.add(recordOf({{"uid", fmt::format("al_{}", number)}, {"alliancename", "Owls"}}));
        reply.set("total", onPage * pages);
    });
    state().isJoinAllianceFromMail = true;
    open(JoinAllianceView::create());
    auto* list = shown<ListView>();
    // Each repeated alliance is listed once, giving 13, 25 and 37 rows plus the one that loads
    // more. That row stays after page 3, as 37 is below the claimed 39, and goes once page 4 comes
    // back empty.
    for (int rows : {13 + 1, 25 + 1, 37 + 1, 37}) {
        EXPECT_EQ(list->count(), rows);
        list->scrollToEnd();
        pull(list, 300);
    }
}

TEST_F(Joining, ARefusedListSaysWhy) {
    // Must precede the opening, as the view asks for its list at once.
    refuse("al.search", Text::cannotBeDoneHere);
    state().isJoinAllianceFromMail = true;
    open(JoinAllianceView::create());
    EXPECT_THAT(screen(), Contains(textFor(Text::cannotBeDoneHere)));
}

TEST_F(Joining, EachShakeAfterTheFirstOffersAnotherAlliance) {
    openList();
    auto shake = [] {
        post(News::phoneShaken);
        pass(0.6f);
    };
    // The first shake shows no offer yet.
    shake();
    EXPECT_FALSE(shown<QoAllianceShakeLayer>());
    // A reference to the shared queue, so the loops see offers leave it. The first shakes until
    // something is offered, the second until Free Lances is no longer waiting, which makes it the
    // alliance on show.
    auto& queue = shaking().alliances;
    while (!queue.empty() && !shown<QoAllianceShakeLayer>()) shake();
    while (std::ranges::count(queue, "LNC", [](auto& alliance) { return alliance->abbr; }) > 0) shake();
    // Offers replace one another: however many shakes it took, the count of views stays at two.
    EXPECT_EQ(popups().getCurrViewCount(), 2);
    tapText("Apply");
    EXPECT_THAT(screen(), Contains("Your application has gone to Free Lances."));

    tapText("Application");
    tapText("(LNC) Free Lances");
    tapText("Withdraw application");
    EXPECT_TRUE(allianceOf(server, "al_lance")->array("applicants")->empty());
}

TEST_F(Joining, ShakesOfferEachPageInTurn) {
    openList();
    server.on("al.search", [](const Dictionary& request, Reply& reply) {
        auto names = std::map<int, std::string>{{1, "Owls"}, {2, "Larks"}};
        // Pages other than 1 and 2 add no alliance, so the offers have to begin again with Owls
        // after Larks.
        if (auto* name = findIn(names, request.integer("page")))
            listAt(*reply.params, "list").add(recordOf({{"uid", *name}, {"alliancename", *name}}));
    });
    for (auto* name : {"Owls", "Larks", "Owls"}) {
        // Two shakes lead to each offer, and the next pair must bring the other page's alliance.
        for (int shakes = 0; shakes < 2; ++shakes) {
            post(News::phoneShaken);
            pass(0.6f);
        }
        EXPECT_THAT(screen(), Contains(name));
    }
}

TEST_F(Joining, AnOfferStaysWhenTheOneBeforeItIsAnswered) {
    openList();
    // The queue is emptied from its back, so the alliance added last is offered first. Both share
    // a uid that the server knows and differ only in name, which shows whose answer and whose
    // offer is on screen.
    for (auto* name : {"Second", "First"}) {
        auto* alliance = make<AllianceInfo>();
        alliance->uid = "al_lance";
        alliance->name = name;
        shaking().alliances.emplace_back(alliance);
    }
    post(News::phoneShaken);
    pass(0.6f);
    // Set after the first offer has opened. The answer needs a second, so the next shake brings up
    // Second before First is answered.
    server.delay = 1;
    tapText("Apply");
    post(News::phoneShaken);
    pass(2);
    EXPECT_THAT(screen(), IsSupersetOf({"Second", "Your application has gone to First."}));
}

TEST_F(Joining, TheHudRecommendsAllianceAfterAlliance) {
    auto recommend = [] {
        hud().showAllianceTip();
        hurry(3.5f);
    };
    // Asked for once, ahead of both tips; the second tip then goes on to another alliance, which
    // the tap joins directly.
    alliances().starGetRecAlliance();
    recommend();
    EXPECT_THAT(screen(), Contains("(RVN) Ravens of the North"));
    recommend();
    tapText("Join an alliance");
    EXPECT_EQ(player().allianceId, "al_grove");
}

TEST_F(Joining, ReinforcementsAreOfferedOnlyWhereThereIsRoom) {
    // Each case gives the server's reply, the text it must lead to and whether the button is
    // enabled. A max of 0 is no full city but one that takes nobody in, so it has a text of its
    // own.
    const std::tuple<const char*, const char*, bool> cases[] = {
        {R"({"forces": 5000, "max": 5000})", "5,000/5,000", false},
        {R"({"forces": 0, "max": 0})", "This city cannot take in reinforcements.", false},
        {R"({"forces": 3000, "max": 5000})", "3,000/5,000", true},
    };
    openPopup(YuanJunTipView::create(1));
    for (auto [reply, text, hasRoom] : cases) {
        answerWith("al.ref.cnt", reply);
        fetchState();  // the prompt asks again
        EXPECT_THAT(screen(), Contains(text));
        EXPECT_EQ(shown<ControlButton>()->isEnabled(), hasRoom) << reply;
    }
    EXPECT_THAT(screen(), Contains("Soldiers of allies in this city:"));
}

TEST_F(Joining, ANewAllianceSpeaksTheLanguageOfTheDevice) {
    // The region in the locale does not stand in the way of finding the language, and a language
    // without an entry falls back to any.
    EXPECT_EQ(defaultAllianceLanguage("de_DE"), "115602");
    EXPECT_EQ(defaultAllianceLanguage("ja"), Text::allianceLanguageAny);
}

}  // namespace
