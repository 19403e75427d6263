#include "tests/game/screens/Screens.h"

#include "game/quests/tutorial/NpcTalkView.h"

namespace {

const Screens screens{
    {"NpcTalkView", [] { openPopup(NpcTalkView::create("The harvest is in, my lord.")); }},
};

}  // namespace
