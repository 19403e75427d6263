/*
 * Adds the row of formation buttons to a list, but only if formations are open and the player's
 * army is not empty.
 */
#include "game/unopened/troops/overview/FormationButtons.h"

#include "game/troops/ArmyController.h"
#include "game/troops/overview/ArmySummary.h"
#include "game/ui/lists/ListRows.h"

using namespace engine;

namespace {

class NewTroopsBtn : public ListRow {
public:
    NewTroopsBtn() { setLayout("NewTroopsBtn"); }
    // The row takes no data, and rows.add passes none.
    void setData() {}

private:
    void bindLayout(LayoutBinder& layout) override { bindFormationButtons(layout, this); }
};

}  // namespace

void addFormationButtons(ListRows& rows) {
    if (areFormationsOpen() && army().getTotalArmy() > 0) rows.add<NewTroopsBtn>();
}
