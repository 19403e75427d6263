/*
 * A table of named screens for the views in which items are used. Each entry pairs a name with a
 * function that opens the view, and some add the player or the scene it needs. The functions above
 * the table serve entries that need a prepared state: running times, a building under construction
 * or a choice made in the view.
 */
#include "game/base/News.h"
#include "game/items/use/UseCDToolView.h"
#include "game/items/use/UseCKFSkillView.h"
#include "game/items/use/UseResToolView.h"
#include "game/items/use/UseToolView.h"
#include "game/models/State.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/items/ItemUse.h"
#include "tests/game/screens/Screens.h"

using engine::boxed;

namespace {

// The times are taken when the screen opens, so the march is always 600 seconds old with 1800 to
// go, a quarter of its 2400.
void openOnWayToRally() {
    auto now = double(gameTime());
    openFullView(UseCDToolView::create("march", UseCDToolView::March, UseCDToolView::Times{now - 600, now + 1800}));
}

// Takes the first building queue whose key isn't empty. If nothing is being built, no view opens.
void openOnConstruction() {
    for (auto& [qid, queue] : state().allQueuesInfo)
        if (queue.isBuilding() && !queue.key.empty()) return openFullView(UseCDToolView::create(queue.key, qid));
}

// The news stands for a choice made in the view, so the view has to be open first. The id is boxed
// as a string of its own, not as a pointer.
void openWithChoice(PopupBaseView* view, const char* news, const char* skillId) {
    openPopup(view);
    post(NewsName(news), boxed(std::string(skillId)));
}

const Screens screens{
    {"UseCDToolView", openOnWayToRally},
    {"UseCDToolView_building", openOnConstruction},
    {"UseCDToolView_plain", [] { openFullView(UseCDToolView::create("1", UseCDToolView::PlainList)); }},
    {"UseResToolView", [] { openFullView(UseResToolView::create(Resource::Food)); }},
    {"UseResToolView_newcomer", [] { openFullView(UseResToolView::create(Resource::Stone)); }, {.player = PlayedGame::newcomer}},
    {"UseResToolView_stamina", [] { openFullView(UseResToolView::create(ResourceItem::Stamina)); }},
    {"UseToolView_move", [] { openFullView(UseToolView::create("city.move")); }},
    {"UseToolView_box", [] { openFullView(UseToolView::create("use.mate.box")); }},
    {"UseToolView_vip", [] { openFullView(UseToolView::create("use.vip.activity", nullptr, Text::activateVip)); }},
    {"UseToolView_chips", [] { openFullView(UseToolView::create("lottery.buy1", nullptr, Text::lotteryChips)); }},
    {"UseCKFSkillView", [] { openPopup(UseCKFSkillView::create()); }},
    {"UseCKFSkillView_marches",
     [] { openWithChoice(UseCKFSkillView::create(), "ckf_cell_click", "610003"); },
     {.scene = SceneController::World}},
};

}  // namespace
