#include "tests/game/screens/Screens.h"
#include "game/unopened/items/bag/BackpackView.h"
#include "game/unopened/lord/skills/GeneralSkillView.h"
#include "game/unopened/settings/accounts/ChangeServeView.h"

namespace {

const Screens screens{
    {"ChangeServeView", [] { openFullView(ChangeServeView::create()); }},
    {"BackpackView", [] { openFullView(BackpackView::create(BackpackView::Other)); }},
    {"GeneralSkillView", [] { openFullView(GeneralSkillView::create()); }},
};

}  // namespace
