/*
 * Has the server refuse six lists, opens the screen that shows each of them and taps the tab that
 * is chosen already. Such a tap must ask the server again as long as the list has not arrived and
 * must ask no more once it has. The record of sent commands is emptied just before each tap, so
 * the result rests on that tap.
 */
#include "game/alliance/economy/AllianceShopView.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/base/LocalController.h"
#include "game/events/PortActView.h"
#include "game/kingdom/ranks/AllianceDonateRankView.h"
#include "game/quests/TaskCollectionView.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/texts/city/City.h"
#include "game/texts/city/ResearchScreens.h"
#include "game/texts/events/SignIn.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/popups/PopupViewController.h"
#include "host/server/PracticeServer.h"
#include "tests/game/app/Story.h"

using namespace engine;

namespace {

struct RefusedLists : Story {
    RefusedLists() : Story(nobody) {}
};

TEST_F(RefusedLists, AreAskedForAgainByATapOnTheChosenTab) {
    const struct {
        const char *command, *tab;
        std::function<PopupBaseView*()> create;
        const char* answer = "{}";
    } lists[] = {
        {"al.shop.show", Text::shopItemsInStock, [] { return AllianceShopView::create(); }},
        {"alliance.team.ls", Text::defenceTitle, [] { return AllianceWarView::create(AllianceWarView::Defence); }},
        {"al.donate.rank.week", Text::donatedThisWeek, [] { return AllianceDonateRankView::create(); }},
        {"online.info", Text::timeGifts, [] { return PortActView::create(); }, R"({"onlineReward": {"use": 0, "online": 0}})"},
        {"signIn.info", Text::signInDaily, [] { return PortActView::create(); }, R"({"loginReward": [{"day": 1}]})"},
        {"daily.quest.ls", Text::dailyTaskList, [] { return TaskCollectionView::create(TaskCollectionView::Daily); }},
    };
    // Set before the login, so that a list asked for during it is refused as well.
    for (auto& list : lists) refuse(list.command, Refusal::NotAllowed);
    logIn(rowena);
    dismissGreetings();
    for (auto& [command, tab, create, answer] : lists) {
        SCOPED_TRACE(command);
        CCSafeObject<PopupBaseView> view = open(create());
        auto isAskedByTap = [&] {
            if (front() != view) front()->closeSelf();  // which tells of the refusal
            pass(0.5f);
            sent.clear();
            tapAndWait(textFor(tab));
            return sent.count(command) > 0;
        };
        // What this first tap sends is left open; the next has to ask. The tap after answerWith
        // still asks, since what came before was a refusal, and it brings the list that makes the
        // last tap silent.
        isAskedByTap();
        EXPECT_TRUE(isAskedByTap());
        answerWith(command, answer);
        EXPECT_TRUE(isAskedByTap());
        EXPECT_FALSE(isAskedByTap()) << "the list is there";
        popups().removeAllPopupView();
    }
}

}  // namespace
