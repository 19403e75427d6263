/*
 * Turns the army's numbers into display texts and connects the two formation buttons. The texts
 * are a snapshot taken at construction, so fresh numbers need a new ArmySummary. The buttons show
 * only while formations are open to the player, and a tap opens the formation editor.
 */
#include "game/troops/overview/ArmySummary.h"

#include "engine/layout/Layout.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"
#include "game/troops/march/MarchFormationView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/WorldController.h"

using namespace engine;

ArmySummary::ArmySummary() {
    auto ofRoom = [=](int64_t count, Capacity kind) { return shareText(count, army().getMaxNumByType(kind)); };
    soldiers = CC_CMDITOA(army().getTotalArmy());
    // Marches are counted as free ones here: with 2 of 5 under way the share is 3 of 5.
    marches = shareText(world().getMaxMarchCount() - world().getCurrentMarchCount(), world().getMaxMarchCount());
    upkeep = perHour(army().getTotalUpKeep());
    wounded = ofRoom(army().getTotalDead(), Capacity::Wounded);
    forts = ofRoom(army().getTotalFortNum(), Capacity::Forts);
}

bool areFormationsOpen() {
    constexpr int formations = 2;
    return state().marshallingMax == formations && city().getMainCityLv() >= rowFor("castle_level")->integer("marshalling_level");
}

void bindFormationButtons(LayoutBinder& layout, Node* owner) {
    for (int formation : {1, 2}) {
        Node* button = nullptr;
        layout.member(fmt::format("m_formationBtn{}", formation), button);
        // A layout without the button leaves the pointer null, and that formation is skipped.
        if (!button) continue;
        // Visibility is decided while the layout is bound; nothing here looks again when the
        // castle rises.
        button->setVisible(areFormationsOpen());
        onTap(owner, button, [formation] { openFullView(MarchFormationView::create(formation)); });
    }
}
