#include "game/items/mall/StoreView.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "tests/game/app/Story.h"

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace {

/// These send the player away: from the game, from its server, or home from a war.
const std::set<std::string> farewells{"init", "init.error", "push.leave.ckf", "push.user.gm.off", "push.user.off", "user.same"};

/// Of all that the game has a handler for.
std::vector<std::string> namesOfNews() {
    static const std::regex entry(R"re(\{"([\w.]+)", handle<)re");
    std::ifstream table(std::filesystem::path(__FILE__).parent_path() / "../../../game/push/PushBase.cpp");
    const std::string text{std::istreambuf_iterator(table), {}};
    std::vector<std::string> names;
    for (std::sregex_iterator found(text.begin(), text.end(), entry), end; found != end; ++found)
        if (!farewells.contains((*found)[1])) names.push_back((*found)[1]);
    return names;
}

/// Reads what has come up, agrees to it, and goes back from where that leads.
void returnTo(const PopupBaseView* view) {
    for (int steps = 0; steps < 4 && PlayedGame::front() && PlayedGame::front() != view; ++steps) {
        if (auto* notice = PlayedGame::front<YesNoDialog>()) notice->keypressedBtnOk();
        else PlayedGame::front()->goBack();
        PlayedGame::hurry(0.5f);
    }
}

struct NewsOverScreens : Story {};

TEST_F(NewsOverScreens, CloseNothingThatThePlayerDoes) {
    auto names = namesOfNews();
    EXPECT_GT(names.size(), 100u);
    for (auto& news : names) {
        SCOPED_TRACE(news);
        engine::Ref<PopupBaseView> bag = StoreView::create(), renaming = ChangeNickNameView::create();
        openFullView(bag);
        openPopup(renaming);
        server.push(news);
        hurry(1);
        returnTo(renaming);
        EXPECT_EQ(front(), renaming);
        renaming->closeSelf();
        EXPECT_EQ(front(), bag);
        popups().removeAllPopupView();
    }
}

}  // namespace
