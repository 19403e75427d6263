// Nothing in the game calls these: the card of a kind of which the player has some to combine or to break up.

#include "game/base/LocalController.h"
#include "game/equipment/bag/EquipInfoView.h"
#include "game/equipment/EquipmentController.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/Equipment.h"
#include "game/texts/world/TileMenus.h"

using namespace engine;

namespace {

class BrokenKindView : public EquipInfoView {
public:
    bool init(int itemId, int count) {
        if (!EquipInfoView::init(itemId)) return false;
        m_msg2Label->setString(textFor(Text::details));
        m_desLabel->setString(textFor(kind().description));
        m_mateBtn->setTitle(textFor(Text::combineItems));
        m_mateBtn->setEnabled(!isOfBestColour() && count > 0);
        if (!m_mateBtn->isEnabled())
            m_msg1Label->setString(textFor(isOfBestColour() ? Text::highestLevelReached : Text::noEquipmentToCombine));
        return true;
    }

private:
    void showState() override {
        if (isPieceGone()) closeSelf();
    }
    void onClickMateBtn() override { openCombining(); }

    /// Breaks up the weakest piece of the kind.
    void onYesDestroy() override {
        auto pieces = equipment().sparePiecesOf(m_itemId);
        if (pieces.empty()) return;
        m_uuid = pieces.front();
        EquipInfoView::onYesDestroy();
    }
};

}  // namespace

EquipInfoView* EquipInfoView::createWithBrokenEquip(int itemId, int count) {
    return makeInitialised<BrokenKindView>(itemId, count);
}
