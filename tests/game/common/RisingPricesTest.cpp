/*
 * Plays through the orders that can cost gold and checks that the player pays no more than he
 * agreed to. The fixture lists the buttons with the views they stand in. A test opens a view,
 * changes the wood on the server, on the client or on both, taps, and compares gold, goods and the
 * questions on screen. What the server holds reaches the client through a push or a fetch, and
 * many tests live from the gap between the two. Later tests cut, delay or hold back the line to
 * see what waiting orders do.
 */
#include "game/alliance/economy/AllianceDonateView.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/BuildingStep.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/castle/popups/RoomMake.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/research/SciencePopupView.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Prices.h"
#include "game/troops/BuildingHospitalPopUpView.h"
#include "game/troops/training/AdvanceSoliderInfoView.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/WorldController.h"
#include "host/answers/city/Harvest.h"
#include "host/server/player/Goods.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Reading.h"

using testing::Contains;
using testing::Not;

namespace {

// The place in the city whose building the upgrade tests work on.
constexpr int upgradeRoom = 13;

struct RisingPrices : Agreeing<Story> {
    struct Order {
        const char* button;
        std::function<void()> openView;
        int64_t wood;  // when he is asked
    };
    // The instant orders ask for gold even with a full store. The others ask when wood is short,
    // so their amounts are set too low for what the button orders.
    inline static const std::vector<Order> orders = {
        {"Upgrade now", [] { open(RoomBuild::create(upgradeRoom)); }, 1'000'000},
        {"Upgrade", [] { open(RoomBuild::create(upgradeRoom)); }, 500},
        {"At once", [] { openAsPopup(SciencePopupView::create(702100)); }, 1'000'000},
        {"Research", [] { openAsPopup(SciencePopupView::create(702200)); }, 500},
        {"Train", [] { open(ProductionSoldiersView::create(city().getItemIdByType(BuildingType::Barracks))); }, 200},
        {"Promote", [] { openAsPopup(AdvanceSoliderInfoView::create("107001")); }, 5000},
        {"Heal", [] { open(BuildingHospitalPopUpView::create(city().getItemIdByType(BuildingType::Hospital))); }, 500},
        {"Make now", [] { open(RoomMake::create(BuildingKey::forge)); }, 1'000'000},
        {"Make", [] { open(RoomMake::create(BuildingKey::forge)); }, 450},
    };

    RisingPrices() {
        stopDeliveries(server);
        skip(3 * 3600);  // until then Rowena's scholars and her hospital are busy
        dismissGreetings();
        // Two hours keep research and upgrade from being finished for free. This change must come
        // before letUpgradeTake, whose fetch brings both to the client.
        findRecord(*server.player()->array("science"), "itemId", 702100)->set("time_research", 7200);
        letUpgradeTake(7200);
    }

    // Needs a building in the room, as the result of the search is used unchecked.
    static FunBuildInfo& building() { return *city().find(city().getBuildIdByPos(upgradeRoom)); }
    void letUpgradeTake(int64_t seconds) {
        ServerCity(server).building(building().uuid)->set("time", seconds);
        fetchState();
    }

    /// As a raid or a harvest leaves the store.
    void leaveWood(int64_t amount) {
        // Fills the whole store first and then lowers the wood; the other way round the filling
        // would undo it.
        stock(server, 1'000'000);
        server.player()->dictionary("resource")->set("wood", amount);
        pushResources(server);
        pass(0.1f);
    }
    /// The last number on the question in front.
    static std::string price() {
        // Texts made of digits and commas count as prices, such as "1,234" but not "Price: 2,000".
        // The result is empty when there is none.
        std::string price;
        for (auto& text : textsOn(front()))
            if (text.find_first_not_of("0123456789,") == std::string::npos) price = text;
        return price;
    }
    // The store is full when the view opens, so that what is lacking later comes from a change
    // under an open view. Healing needs troops chosen before its button is of use.
    void lookAt(const Order& order) {
        leaveWood(1'000'000);
        order.openView();
        if (order.button == std::string_view("Heal")) tapAndWait("Select all");
    }
    // Leaves the question with the price in front, reckoned from order.wood and not from the full
    // store.
    void askFor(const Order& order) {
        lookAt(order);
        leaveWood(order.wood);
        tapAndWait(order.button);
    }

    /// All that can be spent but gold.
    static std::map<std::string, int64_t> goods() {
        auto& has = state().resourceInfo;
        std::map<std::string, int64_t> goods{{"wood", has.wood}, {"stone", has.stone},   {"iron", has.iron},
                                             {"food", has.food}, {"silver", has.silver}, {"militia", world().militiaMan}};
        // Ids are written as numbers and so cannot clash with the names above.
        for (int id : tools().m_allPageTools) goods[std::to_string(id)] = countOf(id);
        return goods;
    }
};

}  // namespace

TEST_F(RisingPrices, NobodyPaysMoreThanHeWasShown) {
    for (auto& order : orders) {
        SCOPED_TRACE(order.button);
        askFor(order);
        auto shown = price();
        auto gold = player().gold;
        // The wood vanishes while the question is open, so gold must now cover more than the
        // button says. Tapping the old price must take nothing and ask again with the new one.
        leaveWood(0);

        tapText(shown);
        EXPECT_TRUE(passUntil([] { return std::ranges::count(screen(), textFor(Text::priceHasRisen)) > 0; }));
        EXPECT_EQ(player().gold, gold);
        auto risen = price();
        EXPECT_NE(risen, shown);

        pass(1);
        tapAndWait(std::string_view(risen));
        // Compared as text, grouped like the button: what is taken must be exactly what was read.
        EXPECT_EQ(CC_CMDITOA(gold - player().gold), risen);
        popups().removeAllPopupView();
        pass(1);
    }
}

TEST_F(RisingPrices, WhoLacksGoodsReadsThatThePriceCoversThem) {
    // A copy, because the amount of wood is changed for each round.
    for (auto order : orders) {
        if (!std::string_view(order.button).ends_with("now") && order.button != std::string_view("At once")) continue;
        for (int64_t wood : {1'000'000, 50}) {
            order.wood = wood;
            askFor(order);
            // The comparison counts as 1 or 0: the note stands there exactly once with 50 wood and
            // not at all with plenty.
            EXPECT_EQ(std::ranges::count(screen(), textFor(Text::priceCoversMissing)), wood == 50) << order.button;
            popups().removeAllPopupView();
            pass(1);
        }
    }
}

TEST_F(RisingPrices, WhoeverLacksTheGoldIsLedToTheStore) {
    for (auto& order : orders) {
        SCOPED_TRACE(order.button);
        // Taken from the client's own figure and put back below, so that the next order starts
        // with the same gold.
        auto gold = std::exchange(player().gold, 0);
        askFor(order);
        // Some views offer the store at once, others after the price has been agreed to.
        bool isAskedFirst = std::ranges::count(screen(), textFor(Text::buyGold)) == 0;
        if (isAskedFirst) tapAndWait(std::string_view(price()));
        tapAndWait(textFor(Text::buyGold));
        EXPECT_TRUE(front<NewGoldChangeView>());
        player().gold = gold;
        popups().removeAllPopupView();
        pass(1);
    }
}

/// On a slow line the player goes on before he has the answer: what he orders next is priced by what is left then.
TEST_F(RisingPrices, WhatIsOrderedIsSpentBeforeTheAnswer) {
    auto all = orders;
    // A donation spends goods too. Its amount of wood plays no part, since lookAt fills the store
    // itself.
    all.push_back({"Price: 2,000", [] { open(AllianceDonateView::create()); }, 0});
    for (auto& order : all) {
        SCOPED_TRACE(order.button);
        lookAt(order);
        auto before = goods();
        // Lists what has become less, by how much. Goods that are new since then count from zero
        // and drop out.
        auto spent = [&before] {
            std::map<std::string, int64_t> spent;
            for (auto [name, count] : goods())
                if (count < before[name]) spent[name] = before[name] - count;
            return spent;
        };
        // The answer takes 2 seconds and the goods are read after 0.6, so ahead holds what the
        // client took off by itself. After the answer the figures must be the same: neither given
        // back nor taken twice.
        server.delay = 2;
        tapText(order.button);
        pass(0.3f);
        if (front<YesNoDialog>()) tapText(price());
        pass(0.3f);
        auto ahead = spent();
        EXPECT_FALSE(ahead.empty());
        server.delay = 0;
        hurry(3);
        EXPECT_EQ(spent(), ahead);
        popups().removeAllPopupView();
        pass(1);
    }
}

TEST_F(RisingPrices, ARaidOfWhichHeHasYetToHearCostsNoGoldThatHeWasNotAskedFor) {
    // Changes the server alone and pushes nothing, so the client goes on showing prices for wood
    // that is gone.
    auto raid = [this] { server.player()->dictionary("resource")->set("wood", 0); };
    auto gold = player().gold;
    askFor({"Research", [] { openAsPopup(SciencePopupView::create(702200)); }, 500});
    raid();
    tapAndWait(std::string_view(price()));
    EXPECT_THAT(screen(), Contains(textFor(Refusal::PriceChanged)));
    EXPECT_EQ(player().gold, gold);

    popups().removeAllPopupView();
    // With this little time left and a full store the upgrade costs no gold. After the raid the
    // missing wood would, and the player has agreed to no price.
    letUpgradeTake(state().freeSpdT);
    lookAt({"Upgrade now", [] { open(RoomBuild::create(upgradeRoom)); }, 0});
    raid();
    tapAndWait("Upgrade now");
    EXPECT_EQ(player().gold, gold);
    fetchState();
}

TEST_F(RisingPrices, AnOrderThatWaitsForFreshDataIsGivenUpWhenTheyMakeItDearer) {
    leaveWood(1'000'000);
    ASSERT_TRUE(city().startUpFunBuild(building().itemId, 0, false, 0));
    askFor(*std::ranges::find(orders, std::string_view("Train"), &Order::button));
    // The request to finish is lost on the way, so the client cannot know its outcome. The
    // training tapped next has to wait for fresh data, and these bring a store without wood: the
    // question returns and army.cd is not sent.
    auto line = PoorLine::losing(server);
    EXPECT_TRUE(city().finishForGold(building().itemId, player().gold));
    pass(0.1f);
    line.heal();
    cutLine(server);  // whether the upgrade is done, only fresh data can tell
    tapText(price());
    server.player()->dictionary("resource")->set("wood", 0);
    server.isOpen = true;
    EXPECT_TRUE(passUntil([] { return std::ranges::count(screen(), textFor(Text::priceHasRisen)) > 0; }, 20));
    EXPECT_EQ(sent.count("army.cd"), 0);
}

TEST_F(RisingPrices, AnOrderThatHeCanPayGoesOutThoughNewsOfHisGoodsAreAheadOfTheDataThatItWaitsFor) {
    // A reference, so that it follows each change; before keeps the figure from ahead of the
    // order.
    auto& wood = state().resourceInfo.wood;
    lookAt(*std::ranges::find(orders, std::string_view("Train"), &Order::button));
    auto lost = PoorLine::losing(server);
    ASSERT_TRUE(city().startUpFunBuild(building().itemId, 0, false, 0));
    pass(0.1f);
    lost.heal();
    cutLine(server);
    auto before = wood;
    tapText("Train");
    // The client has already taken the cost off its own store. With exactly that amount on the
    // server, taking it off twice would leave too little and raise the price.
    server.player()->dictionary("resource")->set("wood", before - wood);  // just what the training costs

    sent.clear();
    // Holds the fresh data back while the pushed resources pass them. Once released, the order
    // must go out a single time and use up the wood.
    auto reply = PoorLine::holding(server, "login.init"), push = PoorLine::holding(server, "init");
    server.isOpen = true;
    ASSERT_TRUE(passUntil([this] { return sent.count("login.init") > 0; }, 20));
    pushResources(server);
    pass(0.1f);
    reply.heal();
    push.heal();
    EXPECT_TRUE(passUntil([this] { return sent.count("army.cd") == 1; }, 20));
    EXPECT_EQ(std::ranges::count(screen(), textFor(Text::priceHasRisen)), 0);
    pass(0.5f);
    EXPECT_EQ(wood, 0);
}

TEST_F(RisingPrices, WhatIsFreeAtOnceIsDoneAtOnce) {
    letUpgradeTake(state().freeSpdT);
    leaveWood(1'000'000);
    auto gold = player().gold;
    int level = building().level;
    open(RoomBuild::create(upgradeRoom));
    tapAndWait("Upgrade now");
    pass(1);
    EXPECT_EQ(building().level, level + 1);
    EXPECT_THAT(textsOn(front<RoomBuild>()), Contains(levelText(level + 1)));
    EXPECT_EQ(player().gold, gold);

    // The start is accepted and just the finishing is refused, so the building stays in its
    // upgrade.
    refuse("queue.ccd", Refusal::NotAllowed);
    letUpgradeTake(state().freeSpdT);
    tapAndWait("Upgrade now");
    hurry(5);
    EXPECT_EQ(building().state, BuildingState::Upgrading) << "he can still end it for nothing";
    EXPECT_FALSE(static_cast<engine::ControlButton*>(front<RoomBuild>()->getGuideNode("imdBuild"))->isEnabled());
}

// The view stays open while the wood goes down and up again; its price must match a fresh
// reckoning each time.
TEST_F(RisingPrices, AnOpenUpgradeFollowsWhatThePlayerHas) {
    auto* view = open(RoomBuild::create(upgradeRoom));
    auto price = [] { return CC_CMDITOA(BuildingStep(building()).instantGold); };
    for (int64_t held : {100, 50, 1'000'000}) {
        leaveWood(held);
        pass(1);
        EXPECT_THAT(textsOn(view), Contains(price())) << held;
    }
}

TEST_F(RisingPrices, WhatVipTimeMadeFreeIsNotPaidForWithoutAQuestion) {
    letUpgradeTake(state().freeSpdT);
    leaveWood(1'000'000);
    open(RoomBuild::create(upgradeRoom));
    ASSERT_THAT(screen(), Contains(textFor(Text::freeNow)));
    auto gold = player().gold;
    // VIP time runs out after the view has shown the upgrade as free, so the tap has to reckon
    // anew and ask. The end is put back before the checks.
    auto end = std::exchange(player().vipEndTime, gameTime());
    tapText("Upgrade now");
    pass(0.1f);
    player().vipEndTime = end;
    EXPECT_TRUE(front<YesNoDialog>());
    EXPECT_EQ(player().gold, gold);
}
