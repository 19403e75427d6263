/*
 * Lists the research screens as named entries, each with a function that opens it and, for two of
 * them, a preparation that skips three hours of game time. Tests look an entry up by its name, so
 * whoever renames one has to change the tests that list it too.
 */
#include "tests/game/screens/Screens.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/research/ScienceController.h"
#include "game/research/ScienceListView.h"
#include "game/research/SciencePopupView.h"
#include "game/research/ScienceView.h"
#include "game/ui/popups/ViewOpening.h"

namespace {

// The building's id is looked up when the screen is opened, not when the table below is built at
// program start, before any game runs.
void openAcademy() { openFullView(ScienceListView::create(city().getItemIdByType(BuildingType::Research))); }

const Screens research{
    {"ScienceListView", openAcademy},
    {"ScienceListView_idle", openAcademy, {.prepare = [] { PlayedGame::skip(3 * 3600); }}},
    {"ScienceView", [] { openFullView(ScienceView::create(700001)); }},
    {"ScienceView_war", [] { openFullView(ScienceView::create(700003)); }},
    {"SciencePopupView", [] { openPopup(SciencePopupView::create(700100)); }},
    {"SciencePopupView_idle",
     [] { openPopup(SciencePopupView::create(700100)); },
     {.prepare = [] { PlayedGame::skip(3 * 3600); }}},
    {"SciencePopupView_running", [] { openPopup(SciencePopupView::create(700400)); }},
    {"SciencePopupView_locked", [] { openPopup(SciencePopupView::create(734800)); }},
    {"SciencePopupView_complete", [] { openPopup(SciencePopupView::create(731000)); }},
};

}  // namespace
