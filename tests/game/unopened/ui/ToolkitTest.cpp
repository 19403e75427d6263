/*
 * Plays through a whole screen, built here from a grid, a text field, a button and a yes-no
 * dialog, by touches and keys alone. The grid asks the view for its cells and tells it which one
 * was touched; the button puts the flag and the name into a question; only the dialog's yes
 * handler stores that question in the field which the test reads.
 */
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/unopened/ui/lists/CCMultiColTableView.h"
#include "game/unopened/ui/text/CCEditText.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;

namespace {

/// A screen as features write them: the player chooses one of twelve flags, names his alliance, and confirms.
class FoundingView : public PopupBaseView, public CCMultiColTableViewDataSource, public CCMultiColTableViewDelegate {
public:
    FoundingView() {
        setContentSize({640, 1136});
        m_flags->setMultiColTableViewDelegate(this);
        m_flags->setPosition(170, 700);
        addChild(m_flags);
        m_flags->reloadData();
        m_name->setPosition(320, 600);
        addChild(m_name);
        m_found->setPosition(320, 500);
        m_found->addHandler(ControlEvent::TouchUpInside, this, [this](Object*, ControlEvent) { ask(); });
        addChild(m_found);
    }

    std::string founded;

private:
    TableViewCell* gridAtIndex(TableView*, ssize_t index) override {
        auto* flag = TableViewCell::create();
        flag->setContentSize({100, 100});
        flag->addChild(Label::create(std::to_string(index), "arial", 20));
        return flag;
    }
    // Four rows of three give the flags 0 to 11.
    ssize_t numberOfCellsInTableView(TableView*) override { return 4; }
    ssize_t numberOfGridsInCell(TableView*) override { return 3; }
    // Three columns fill the table's width of 300, while four rows need 400 of which it shows 200.
    Size gridSizeForTable(TableView*) override { return {100, 100}; }
    void gridTouched(TableView*, TableViewCell* flag) override { m_flag = flag->getIdx(); }

    void ask() {
        auto question = fmt::format("Found {} under flag {}?", m_name->getText(), m_flag);
        // The question is captured by value, because this method returns long before the player
        // answers.
        YesNoDialog::show(question, [this, question] { founded = question; })->showCancelButton();
    }

    CCMultiColTableView* m_flags = CCMultiColTableView::create(this, {300, 200});
    CCEditText* m_name = CCEditText::create({300, 60}, "UI_Alliance_TextBox.png");
    ControlButton* m_found = ControlButton::create("Found", FrameCache::shared().getFrame("btn_green3.png"));
    // Stays -1 until a flag is touched.
    int m_flag = -1;
};

struct ToolkitTest : RunningGame {};

TEST_F(ToolkitTest, AScreenIsDrivenByTapsAndKeysAlone) {
    // The last flag is in the third column and the bottom row: 170 + 250 = 420 and 700 + 50 = 750.
    constexpr Vec2 lastFlag{420, 750}, name{320, 600}, found{320, 500}, yes{208, 429}, no{432, 429};
    auto* view = make<FoundingView>();
    popups().addPopupView(view);
    touch({320, 720}, {320, 890});  // to the last rows
    // Gives the list time to come to rest, so that the tap meets the flag it aims at.
    pass(1);
    tap(lastFlag);
    tap(name);
    for (auto* text : {"Rav", "ems"}) EventDispatcher::shared().textTyped(text);
    // "Ravems" loses two letters and becomes "Rave"; the "ns" typed next makes it "Ravens".
    press(Key::Backspace);
    press(Key::Backspace);
    EventDispatcher::shared().textTyped("ns");
    press(Key::Enter);

    const std::string question = "Found Ravens under flag 11?";
    tap(found);
    EXPECT_THAT(textsOn(front()), Contains(question));
    // Were this tap to reach the button, a second question would still be in front after the one
    // "no".
    tap(found);  // the dialog lies over it
    tap(no);
    EXPECT_EQ(front(), view);
    EXPECT_EQ(view->founded, "");
    tap(found);
    tap(yes);
    EXPECT_EQ(view->founded, question);
}

}  // namespace
