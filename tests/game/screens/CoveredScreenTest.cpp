#include "game/hud/UIComponent.h"
#include "game/ui/controls/CountSlider.h"
#include "tests/game/screens/Comparing.h"
#include "tests/game/screens/Traces.h"
#include "tests/game/ui/Reading.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::IsEmpty;

namespace {

/// Who looks at the gold store, or at anything else that covers a screen, finds it again as he has left it.
struct EveryCoveredScreen : testing::TestWithParam<std::string> {};

/// These begin anew on purpose: mails are not managed any longer, what is to be done next comes into view, and a covered
/// greeting is followed by the next one.
const std::set<std::string_view> beginAnew{"MailPopUpView_managed", "NewPlayerQianDaoPopView", "Offer_monthCard",
                                           "RoomBuild_newcomer", "TaskCollectionView_daily"};

void chooseTwoOfEach() {
    for (auto* slider : allShown<CountSlider>()) static_cast<EditBoxDelegate*>(slider)->editBoxChanged(nullptr, "2");
}

/// What stands on the view and in the title bar of a full one, and what he has scrolled and typed.
std::vector<std::string> readAll() {
    auto found = readScreen(), traces = Traces::read();
    found.insert(found.end(), traces.begin(), traces.end());
    if (PlayedGame::front() && PlayedGame::front()->getInFlag())
        for (auto& text : textsOn(&hud())) found.push_back(text);
    std::ranges::sort(found);
    return found;
}

TEST_P(EveryCoveredScreen, IsAsItWasLeft) {
    ScreenVisit visit(Screens::named(GetParam()), {640, 960});
    ASSERT_TRUE(visit.open());
    visit.settle();
    ASSERT_TRUE(PlayedGame::front());
    Traces::leave();
    for (auto* box : allShown<EditBox>()) box->closeKeyboard();
    chooseTwoOfEach();
    PlayedGame::hurry(0.5f);
    auto left = readAll();

    coverPopups([] { openFullView(make<PopupBaseView>()); });
    PlayedGame::hurry(0.2f);
    popups().goBackPopupView();
    PlayedGame::hurry(0.5f);
    auto found = readAll();
    EXPECT_THAT(without(left, found), IsEmpty()) << "is lost";
    EXPECT_THAT(without(found, left), IsEmpty()) << "is new";
}

bool isKept(const ScreenEntry& entry) { return isCalm(entry) && !entry.setting.close && !beginAnew.contains(entry.name); }

INSTANTIATE_TEST_SUITE_P(, EveryCoveredScreen, testing::ValuesIn(screensWhere(isKept)), nameOfScreen);

}  // namespace
