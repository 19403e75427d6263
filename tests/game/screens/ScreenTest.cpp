/*
 * Opens each registered screen in a low and a tall window and gathers what is wrong with it in a
 * set of texts, which has to stay empty. Inspection drives a ScreenVisit from opening to closing
 * and looks at texts, edges, lists and leftovers on the way, while LogWatch adds warnings from the
 * log to the same set. Newcomers tells the screen's own nodes from those that were there before.
 * The last test inspects a view full of planted faults, to prove that they are found.
 */
#include "engine/draw/ClippingNode.h"
#include "engine/system/HttpClient.h"
#include "game/base/LocalController.h"
#include "game/net/CommandBase.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/navigation/KingdomOverview.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/screens/Screenshot.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr Size lowestWindow{640, 852};  // a tablet's; no device has a lower one

using Faults = std::set<std::string>;

/// Calls `visit` with the running scene's nodes of a kind, the hidden ones too if asked for.
template <class Kind>
void forEach(const std::function<void(Kind*)>& visit, bool hiddenToo = false, Node* node = Director::shared().getRunningScene()) {
    // A hidden node ends the descent, so its children are skipped too, even those that are visible
    // by their own flag.
    if (!hiddenToo && !node->isVisible()) return;
    if (auto* found = dynamic_cast<Kind*>(node)) visit(found);
    for (auto& child : node->getChildren()) forEach(visit, hiddenToo, child);
}

/// Tells what has come into sight since it was made.
class Newcomers {
public:
    // Only visible nodes are noted: one that is hidden now and shown later counts as new.
    Newcomers() {
        forEach<Node>([this](Node* node) { m_known.emplace(node, node); });
    }
    // The references are weak because callers use them after more frames have run, and even after
    // the close. Each must be checked before use.
    template <class Kind>
    std::vector<Weak<Kind>> ofKind() const {
        std::vector<Weak<Kind>> found;
        forEach<Kind>([&](Kind* node) {
            if (!m_known.contains(node)) found.push_back(node);
        });
        return found;
    }

private:
    std::unordered_map<Node*, Ref<Node>> m_known;  // kept, so that no new node gets the address of an old one
};

/// While it lives, warnings in the log are faults: whatever is missing or stays without an answer says so there.
class LogWatch {
public:
    LogWatch(Faults& faults, std::string_view expected) : m_faults(faults), m_expected(expected) {
        // The listener captures nothing and finds its watch through this static pointer, so only
        // one watch can hear at a time.
        current = this;
        setLogLevel(LogLevel::Warning);
        setLogListener([](LogLevel, std::string_view line) { current->hear(line); });
    }
    ~LogWatch() {
        setLogListener(nullptr);
        setLogLevel(LogLevel::Error);
        // The exchange gives stderr its console back and returns the stream that stood in for it,
        // which is then closed.
        std::fclose(std::exchange(stderr, m_console));
    }
    LogWatch(const LogWatch&) = delete;

private:
    void hear(std::string_view line) {
        // A sheet may be asked for that has no picture yet: a picture that is missed then has a warning of its own.
        for (auto* harmless : {"not built yet", "no property list", "no sound"})
            if (line.starts_with(harmless)) return;
        // The test for an empty expectation is needed: searching for an empty text succeeds at
        // once and would excuse each line.
        if (m_expected.empty() || line.find(m_expected) == std::string_view::npos) m_faults.emplace(line);
    }

    static inline LogWatch* current = nullptr;
    Faults& m_faults;
    std::string_view m_expected;
    std::FILE* m_console = std::exchange(stderr, std::fopen("/dev/null", "w"));  // the harmless lines would bury the faults
};

/// Opens a screen, lets it run, scrolls its lists and closes it.
class Inspection {
public:
    // The visit and the log watch both refer to parts of `entry`, so it must outlive the
    // inspection. A temporary one does if run() is called in the same expression.
    Inspection(const ScreenEntry& entry, Size window) : m_visit(entry, window), m_log(m_faults, entry.setting.expectedWarning) {}

    Faults run(const std::filesystem::path& screenshot = {}) {
        std::optional<Newcomers> newcomers(std::in_place);
        // An entry with a `close` of its own counts as open without any popup, so the search for
        // new nodes is what notices that it shows nothing.
        if (!m_visit.open() || newcomers->ofKind<Node>().empty()) {
            m_faults.insert("nothing opens");
            return m_faults;
        }
        // Taken before settle(): views that open later are not among those checked for cuts and
        // for living on. The lists below are gathered afterwards and include late ones.
        auto views = newcomers->ofKind<PopupBaseView>();
        m_visit.settle();
        if (!screenshot.empty()) saveScreenshot(screenshot);
        readTexts(Director::shared().getRunningScene());
        auto* fullViews = scenes().getCurrentLayerByLevel(SceneController::FullViewLevel);
        // Only a view that lies directly in the full view layer has the HUD's title over it.
        for (auto& view : views) lookForWhatIsCut(view, view && view->getParent() == fullViews);
        for (auto& list : newcomers->ofKind<ScrollView>()) scrollThrough(list);
        PlayedGame::hurry(0.5f);
        lookForOverlays();

        // Gives up the strong references to the older nodes, so that the inspection keeps none of
        // them alive during the close.
        newcomers.reset();
        m_visit.close();
        lookForOverlays();
        // A weak reference that still leads somewhere shows that something holds on to the view.
        for (auto& view : views)
            if (view) m_faults.insert("a view lives on after it was closed");
        return m_faults;
    }

private:
    void readTexts(const Node* node) {
        for (auto& text : textsOn(node))
            for (char place = '0'; place <= '9'; ++place)
                if (text.find({'{', place, '}'}) != std::string::npos) m_faults.insert("a text is not filled in: " + text);
    }

    /// Lists, frames that clip and maps may go on beyond the window.
    void lookForWhatIsCut(Node* node, bool isFullView) {
        if (!node || !node->isVisible()) return;
        // Returning here leaves out the whole subtree, not just this node.
        if (dynamic_cast<ScrollView*>(node) || dynamic_cast<ClippingNode*>(node) || dynamic_cast<KingdomOverview*>(node)) return;
        if (isCut(node, isFullView)) m_faults.insert("cut off: " + testing::PrintToString(textsOn(node)));
        for (auto& child : node->getChildren()) lookForWhatIsCut(child, isFullView);
    }

    /// Whether the window's edge cuts off a text or a button, or the HUD's title does, which lies over full views.
    static bool isCut(const Node* node, bool isFullView) {
        constexpr float hudTitle = 90, unnoticed = 4;
        auto* label = dynamic_cast<const Label*>(node);
        if (label ? label->getString().empty() : !dynamic_cast<const ControlButton*>(node)) return false;
        float height = node->getContentSize().height;
        // A label may be higher than its writing, so its font size limits what counts. At size 24
        // in a box 60 high, 24 / 2 - 4 = 8 units on either side of the middle must be visible; for
        // a button 60 high it is 26.
        float half = (label ? std::min(label->getFontSize(), height) : height) / 2 - unnoticed;
        float middle = PlayedGame::middleOf(node).y, top = Director::shared().getWinSize().height;
        // In a full view 852 high the title's middle is at 762, so that button is faulted with its
        // middle between 736 and 788.
        return middle - half < 0 || middle + half > top || (isFullView && std::abs(middle - (top - hudTitle)) < half);
    }

    /// Page by page from its beginning to its end; a long list in longer strides.
    void scrollThrough(const Weak<ScrollView>& list) {
        constexpr int mostPages = 12;
        if (!list) return;
        Vec2 least = list->minContainerOffset(), most = list->maxContainerOffset();
        // A list begins at its greatest x and its least y, so the way runs to negative x and
        // positive y. An axis without a way keeps its present offset.
        Vec2 way{std::min(least.x - most.x, 0.f), std::max(most.y - least.y, 0.f)};
        Vec2 start{way.x < 0 ? most.x : list->getContentOffset().x, way.y > 0 ? least.y : list->getContentOffset().y};
        auto [width, height] = list->getViewSize();
        float length = std::max(-way.x / std::max(width, 1.f), way.y / std::max(height, 1.f));
        // A way of 600 in a view 300 high gives 2 pages, with stops at 0, 300 and 600. A way of
        // 6000 would need 20, is held to 12, and goes in strides of 500. Without any way there are
        // 0 pages and nothing is scrolled.
        int pages = int(std::ceil(std::min(length, float(mostPages))));
        // The list is checked again before each page, since a step of the game may have removed
        // it.
        for (int page = 0; pages > 0 && page <= pages && list; ++page) {
            list->setContentOffset(start + way * (float(page) / float(pages)));
            Director::shared().step();
            readTexts(list);
        }
    }

    void lookForOverlays() {
        forEach<WaitInterface>([this](WaitInterface*) { m_faults.insert("a waiting wheel stays"); }, true);
    }

    // The order of these members matters. The faults come first because the log watch refers to
    // them; the watch comes last, so that it hears nothing of the visit's log-in and falls silent
    // before the game is torn down.
    Faults m_faults;
    ScreenVisit m_visit;
    LogWatch m_log;
};

struct EveryScreen : testing::TestWithParam<size_t> {};

TEST_P(EveryScreen, Opens) {
    auto& entry = Screens::all()[GetParam()];
    const char* folder = std::getenv("SCREENSHOTS");
    for (auto [window, ending] : {std::pair{lowestWindow, ".png"}, {tallWindow, ".tall.png"}}) {
        // Without the variable, or with an empty one, the path stays empty and run() saves no
        // picture.
        auto screenshot = folder && *folder ? std::filesystem::path(folder) / (entry.name + ending) : "";
        ASSERT_THAT(Inspection(entry, window).run(screenshot), IsEmpty()) << "in a window " << window.height << " high";
    }
}

// The range is worked out when googletest registers its tests, after the static tables of screens
// have been filled.
INSTANTIATE_TEST_SUITE_P(, EveryScreen, testing::Range(size_t(0), Screens::all().size()),
                         [](auto& test) { return Screens::all()[test.param].name; });

TEST(InspectionTest, FindsWhatIsWrongWithAScreen) {
    struct FaultyView : PopupBaseView, TableViewDataSource {
        FaultyView() {
            CCLoadSprite::createSprite("lost_picture.png");
            CCLoadSprite::createScale9Sprite("lost_panel.png");
            textFor("lost_text");
            (new CommandBase("lost.command"))->sendAndRelease();
            WaitInterface::show(this, {}, {}, 0);
            addChild(TableView::create(this, {600, 300}));
            auto* heading = Label::create("Too high");
            heading->setPosition(0, lowestWindow.height);
            addChild(heading);
        }
        ssize_t numberOfCellsInTableView(TableView*) override { return 9; }
        Size cellSizeForTable(TableView*) override { return {600, 100}; }
        TableViewCell* tableCellAtIndex(TableView*, ssize_t row) override {
            auto* cell = make<TableViewCell>();
            auto* label = make<Label>();
            // Row 4 is the middle one of nine, and the table shows about three at a time, so this
            // fault comes to light only by scrolling.
            label->setString(row == 4 ? "Level {0}" : "Level 1");
            cell->addChild(label);
            return cell;
        }
    };
    // Holds the view beyond its closing, which brings about the fault "lives on".
    Ref<PopupBaseView> kept;
    auto faults = Inspection({"Faulty", [&] { openPopup(kept = make<FaultyView>()); }}, lowestWindow).run();
    for (auto* fault :
         {"lost_picture", "lost_panel", "lost_text", "lost.command", "wheel stays", "Level {0}", "Too high", "lives on"})
        EXPECT_THAT(faults, Contains(HasSubstr(fault)));
    // Nothing comes to the front here, so open() gives up after its longest wait.
    EXPECT_THAT(Inspection({"Absent", [] {}}, lowestWindow).run(), Contains("nothing opens"));
}

}  // namespace
