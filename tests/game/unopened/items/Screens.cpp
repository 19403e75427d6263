#include "tests/game/screens/Screens.h"
#include "game/base/News.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/items/bag/UseBackpackItemView.h"
#include "game/unopened/lord/skills/UseSkillPopUpView.h"
#include "tests/game/lord/ActiveSkills.h"

namespace {

void chooseSkill() {
    openPopup(UseSkillPopUpView::create());
    post("on_skill_click", engine::boxed(std::string("622300")));
}

const Screens screens{
    {"UseBackpackItemView", [] { openPopup(UseBackpackItemView::create(200612)); }},
    {"UseSkillPopUpView", chooseSkill, {.beforeLogIn = [](PlayedGame&) { offerActiveSkills(); }}},
};

}  // namespace
