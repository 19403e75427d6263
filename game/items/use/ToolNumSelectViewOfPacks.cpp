// Nothing in the game calls these: how many of a gold pack the player buys.

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/items/use/ToolNumSelectView.h"
#include "game/purchase/PayController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/ui/pictures/Icons.h"

#include <fmt/format.h>

using namespace engine;

namespace {

// Puts a product id where the base class expects an item's id. The slider runs from 1 to a fixed
// 10, whatever the player owns, and the last confirmed count of each product is kept on the
// device.
class PackCountView : public ToolNumSelectView {
public:
    bool init(int productId) {
        if (!ToolNumSelectView::init(productId, GoldPack)) return false;
        // This has to follow the base init, which creates the slider, sets it to 10 and stores the
        // id that the key is built from.
        m_slider->setCount(deviceStore().integer(lastCountKey()));
        return true;
    }
    void goBack() override {
        // Confirming doesn't pass here, since onUseClick() calls closeSelf() directly; only
        // leaving by goBack() resets the payment state.
        payments().resetPayStateIOS();
        closeSelf();
    }

private:
    std::string lastCountKey() const { return fmt::format("gold_buy_more_{}", m_itemId); }

    int maximum() const override { return 10; }
    void showSubject() override {
        m_useBtn->setTitle(textFor(Text::confirm));
        showIcon(m_icon, "ui_gold.png", 96);
        m_infoLabel->setString(textFor(Text::askHowManyPacks));
    }
    bool act() override {
        deviceStore().set(lastCountKey(), count());
        payments().setPayNumber(m_itemId, count());
        return true;
    }
};

}  // namespace

ToolNumSelectView* ToolNumSelectView::createForPacks(int productId) { return makeInitialised<PackCountView>(productId); }
