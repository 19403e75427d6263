#include "engine/draw/SpriteFrame.h"
#include "engine/system/Clock.h"
#include "engine/system/HttpClient.h"
#include "game/app/SceneController.h"
#include "game/buildings/FunBuildController.h"
#include "game/hud/UIComponentGold.h"
#include "game/quests/tutorial/GuideStep.h"
#include "game/ui/popups/ViewOpening.h"
#include "tests/game/app/Restart.h"
#include "tests/game/quests/Pupil.h"
#include "tests/game/screens/Screenshot.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/ui/Reading.h"

#include <set>

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;

namespace {

constexpr double minute = 60, hour = 3600, day = 86400;
constexpr Vec2 middleOfMap{320, 568}, portrait{60, 1090};
constexpr auto rewardWaits = "Done! Tap for your reward.";
constexpr auto upperFloors = "The upper floors of your castle are open. What will you build there?";

/// Each lesson by the step at which he takes it up.
namespace Lesson {
constexpr auto Chest = "3100100", Village = "3160010", DailyTasks = "3150810", Alliance = "3150800", Gathering = "3031100",
               Report = "3150702", Forging = "3110100", Equipment = "3131500", Talents = "3031530", SpeedUp = "3160921",
               Academy = "3073100", Research = "3040100";
}

/// The first in the order of drawing that can be seen; null for none.
Node* findShown(const std::function<bool(Node*)>& isWanted, Node* node = Director::shared().getRunningScene()) {
    if (!node->isVisible()) return nullptr;
    if (isWanted(node)) return node;
    for (auto& child : node->getChildren())
        if (auto* found = findShown(isWanted, child)) return found;
    return nullptr;
}

/// The hand with which a quest shows what to tap; null while there is none.
Node* hand() {
    return findShown([frame = FrameCache::shared().getFrame("UI_hand.png")](Node* node) {
        auto* sprite = dynamic_cast<Sprite*>(node);
        return sprite && sprite->getFrame() == frame;
    });
}

/// As the HUD shows it. Other numbers on the screen may read the same.
std::string gold() {
    auto* counter = findShown([](Node* node) { return dynamic_cast<UIComponentGold*>(node); });
    return counter ? fmt::to_string(fmt::join(textsOn(counter), " ")) : "";
}

/// Somebody who has never seen the game, and has nothing but his eyes, a finger and time.
class Month : public Pupil {
protected:
    Month() { server.offerServerOf("newcomer"); }

    static bool sees(std::string_view text) { return std::ranges::count(screen(), text) > 0; }

    /// With SCREENSHOTS, leaves a picture in that folder.
    void look(std::string_view name) {
        if (const char* folder = std::getenv("SCREENSHOTS"); folder && *folder)
            saveScreenshot(fmt::format("{}/Month_{:02}_{}.png", folder, ++m_pictures, name));
    }

    /// The story ends where he is stuck.
    void repeatUntil(std::string_view goal, const std::function<bool()>& isReached, const std::function<void()>& act) {
        constexpr int patience = 60;
        for (int tries = 0; !isReached(); ++tries) {
            if (tries == patience || HasFatalFailure()) {
                look("stuck");
                throw std::runtime_error(fmt::format("he is stuck before {}, and sees {}", goal, fmt::join(screen(), " | ")));
            }
            act();
        }
    }
    void waitFor(std::string_view goal, const std::function<bool()>& isThere) {
        repeatUntil(goal, isThere, [] {
            HttpClient::shared().finishRequests();
            hurry(0.5f);
        });
    }
    void waitFor(std::string_view text) {
        waitFor(text, [text] { return sees(text); });
    }
    void choose(std::initializer_list<std::string_view> texts) {
        for (auto text : texts) {
            waitFor(text);
            tapText(text);
        }
    }
    /// Where several rows of a list read alike.
    static void tapFirstOf(std::string_view text) {
        auto readsSo = [text](Node* node) {
            auto* label = dynamic_cast<Label*>(node);
            return label && label->getString() == text;
        };
        auto* label = findShown(readsSo, front());
        ASSERT_TRUE(label && Rect({}, Director::shared().getWinSize()).contains(middleOf(label))) << text << " cannot be seen";
        tap(label);
        hurry(0.5f);
    }
    void tapHand() {
        waitFor("the hand", [] { return hand(); });
        hurry(0.5f);  // what it points at slides into place
        tap(hand()->getParent()->toWorld({0, 0}));
        hurry(0.5f);
    }

    // Coming and going

    void passTheGate() {
        choose({"Play", "Enter"});
        waitFor("the game", [] { return !isInScene(SceneController::Loading) || sees("Skip ›"); });
    }
    void comeBackOnDay(int number) {
        restartApp(*this, double(m_firstDay - Clock::shared().wallTime()) / 1000 + (number - 1) * day);
        passTheGate();
        m_readAtHome.clear();
        goHome();
        EXPECT_THAT(Agreement::differences(server), IsEmpty()) << "on day " << number;
    }
    /// Follows a lesson that has begun, closes what is open, and takes the rewards that wait in the city.
    void goHome() {
        auto isCalm = [] {
            hurry(1);
            return step().empty() && !isAnyViewOpen() && isInCity() && !sees(rewardWaits);
        };
        repeatUntil("his city", isCalm, [this] {
            if (!step().empty()) followLesson();
            else if (isAnyViewOpen()) readAndClose();
            else tapText(isInCity() ? rewardWaits : "City");
        });
    }
    void readAndClose() {
        for (auto& text : textsOn(front())) m_readAtHome.insert(text);
        press(Key::Back);
    }
    void followLesson() {
        ASSERT_NE(step(), "") << "no lesson has begun";
        EXPECT_FALSE(sees(upperFloors)) << "the notice lies under step " << step();
        m_lessons.push_back(step());
        std::string last;
        repeatUntil(
            "the lesson's end", [] { return step().empty(); },
            [&] {
                last = step();
                ASSERT_TRUE(doStep()) << last;
            });
        EXPECT_EQ(GuideStep(last).next, "") << "the lesson was given up at " << last;
    }

    // What the quest bar asks for

    /// Taps the quest in the bar, and then where its hand points.
    void pursue(std::string_view quest) {
        choose({quest});
        tapHand();
    }
    void workAt(std::string_view quest, const std::function<void()>& act) {
        goHome();
        waitFor(quest);
        repeatUntil(
            fmt::format("the end of \"{}\"", quest), [quest] { return !sees(quest); },
            [&] {
                pursue(quest);
                act();
                goHome();
            });
    }
    void build(std::initializer_list<std::string_view> quests) {
        for (auto quest : quests)
            workAt(quest, [this] {
                if (sees("Go there")) pursue("Go there");  // the wall first
                tapText(sees("Build") ? "Build" : "Upgrade");
                if (sees("Confirm")) tapText("Confirm");  // yes, though it ends his protection
                ASSERT_FALSE(isAnyViewOpen()) << "he cannot pay";
                if (!step().empty()) followLesson();
                skip(hour);
            });
    }
    void trainAHundred(std::string_view kind, std::string_view soldiers) {
        choose({kind, soldiers});
        touch({250, 142}, {600, 142});  // the slider
        tapText("Train");
        ASSERT_FALSE(sees("Not enough"));
    }
    /// From the search, which the quest has set.
    void marchToWhatIsFound(std::string_view order, double seconds) {
        tapHand();
        hurry(1.5f);
        tap(middleOfMap);
        hurry(0.5f);
        choose({order, "March"});
        skip(seconds);
        skip(10 * minute);  // the way home
    }
    /// At the forge, to which the quest leads.
    void makeMaterial(std::string_view quest, std::string_view material) {
        choose({quest});
        hurry(1.5f);
        tapText("Materials");
        tapPicture("kind_weapon.png");
        tapFirstOf(material);
        tapText("Make");
        fetchMaterial();
    }
    void fetchMaterial() {
        skip(10 * minute);
        goHome();
        tapRoom(city().findHighest(BuildingType::Forge)->pos);
        hurry(1.5f);
    }

    std::vector<std::string> m_lessons;
    std::set<std::string> m_readAtHome;  // the texts of what he has closed since he came back

private:
    int64_t m_firstDay = Clock::shared().wallTime();
    int m_pictures = 0;
};

TEST_F(Month, ANewPlayerFindsHisWayByTapsAlone) {
    // Day 1: the story and the tutorial, which he leaves for a quarter of an hour
    passTheGate();
    EXPECT_THAT(screen(), Contains(HasSubstr("the old king died")));
    tapText("Skip ›");
    waitFor("his steward", [] { return !step().empty(); });
    ASSERT_TRUE(playUntil("3071412"));
    restartApp(*this, 15 * minute);
    passTheGate();
    waitFor("his marshal", [] { return !step().empty(); });
    ASSERT_TRUE(playUntil(""));
    goHome();
    look("afterTheTutorial");
    EXPECT_EQ(gold(), "220");
    tapText("Bag");
    goHome();
    EXPECT_EQ(gold(), "270") << "with that of his welcome chest";

    // Day 2: a scholar, a storehouse and an army
    comeBackOnDay(2);
    build({"Castle: level 3", "Academy: level 1"});
    EXPECT_THAT(m_readAtHome, Contains(upperFloors));
    workAt("Finish a piece of research", [this] {
        followLesson();
        skip(hour);
    });
    build({"Castle: level 4", "Storehouse: level 1", "Barracks: level 3"});
    workAt("Train 100 soldiers", [this] { trainAHundred("Infantry", "Levy"); });

    // Day 4: allies
    comeBackOnDay(4);
    pursue("Join an alliance");
    choose({"Join alliance", "(RVN) Ravens of the North", "Join alliance"});
    waitFor("Rally on the ogre camp tonight at eight!");
    tapText("Confirm");
    followLesson();
    look("alliance");
    EXPECT_THAT(screen(), IsSupersetOf({"(RVN) Ravens of the North", "34/50"}));
    press(Key::Back);
    hurry(1);
    EXPECT_THAT(screen(), Contains(rewardWaits)) << "one step back, and he is in his city";

    // Day 7: silver
    comeBackOnDay(7);
    build({"Castle: level 5", "Hospital: level 1", "Muster Yard: level 1"});
    workAt("Gather 5,000 resources", [this] { marchToWhatIsFound("Gather", 10 * hour); });

    // Day 12: learning
    comeBackOnDay(12);
    build({"Wall: level 5", "Castle: level 6", "Embassy: level 1", "Academy: level 5"});
    workAt("Finish 5 pieces of research", [this] {
        choose({"Economy", "Ploughs", "Research"});
        skip(hour);
    });

    // Day 16: the hunt. After his fifth victory he is shown to the reports, and watches the fight.
    comeBackOnDay(16);
    for (int hunts = 1; hunts < 5; ++hunts) {
        goHome();
        pursue("Defeat 5 monsters");
        marchToWhatIsFound("Attack", 5 * minute);
    }
    ASSERT_TRUE(playUntil(Lesson::Report));
    hurry(1);
    look("report");
    EXPECT_THAT(screen(), IsSupersetOf({"Monster reports", "Victory", "Dire Wolf Level 1"}));
    followLesson();
    hurry(1);
    EXPECT_FALSE(isAnyViewOpen()) << "nothing covers the fight";
    repeatUntil(
        "the fight's end", [] { return sees("The field is yours!"); }, [] { hurry(3); });
    look("victory");

    // Day 21: five hundred soldiers
    comeBackOnDay(21);
    build({"Castle: level 7", "Watchtower: level 1", "Barracks: level 7", "Iron Mine: level 1"});
    workAt("Train 500 soldiers", [this] { trainAHundred("Infantry", "Levy"); });

    // Day 26: a sword
    comeBackOnDay(26);
    build({"Castle: level 8", "Forge: level 1"});
    constexpr auto forging = "Forge a piece of equipment";
    fetchMaterial();  // an ingot, which the lesson has had him make
    makeMaterial(forging, "Oak Wood");
    pursue(forging);
    choose({"Weapon"});
    tapFirstOf("Forge");
    choose({"Forge"});
    look("forging");
    EXPECT_THAT(screen(), IsSupersetOf({"Knight's Sword", "Speed up"}));

    // Day 27: it was finished overnight, and he is taught to wear it and to spend his talents
    comeBackOnDay(27);
    EXPECT_THAT(m_readAtHome, IsSupersetOf({"The forge has finished a new piece.", "Knight's Sword"}));
    tap(portrait);
    hurry(0.5f);
    followLesson();
    hurry(3);
    look("sword");
    EXPECT_THAT(screen(), IsSupersetOf({"Knight's Sword", "Take off"}));
    press(Key::Back);
    choose({"Talents"});
    goHome();

    // Day 30: a pack
    comeBackOnDay(30);
    EXPECT_EQ(gold(), "420");
    choose({"Offers", "The builder's offer", "$9.99"});
    waitFor("Congratulations!");
    look("pack");
    goHome();

    comeBackOnDay(31);
    look("afterAMonth");
    EXPECT_EQ(gold(), "1,970") << "with the pack's 1,500 and its quest's 50";
    EXPECT_THAT(screen(), Contains("Wall: level 8"));
    EXPECT_THAT(m_lessons, ElementsAre(Lesson::Chest, Lesson::Academy, Lesson::Research, Lesson::Village, Lesson::DailyTasks,
                                       Lesson::Alliance, Lesson::Gathering, Lesson::SpeedUp, Lesson::Report, Lesson::Forging,
                                       Lesson::Equipment, Lesson::Talents));
}

}  // namespace
