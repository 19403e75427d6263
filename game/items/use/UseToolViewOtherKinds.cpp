// Nothing in the game opens these: items for a move of the city, a new name, materials, VIP points and the lottery.

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ItemId.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseToolView.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/map/CityMoves.h"

using namespace engine;

namespace {

class CityMoveView : public UseToolView {
    std::vector<int> items() const override {
        if (toolOf(ItemId::FreeMove).getCNT() > 0) return {ItemId::FreeMove, ItemId::Move};
        return {ItemId::Move};
    }
    void pay(int itemId) override {
        playSoundEffect("diamonds");
        CityMoves::afterCityMove({.point = m_params->integer("point"), .goodsId = toolOf(itemId).uuid});
        goBack();
    }
};

class RenameView : public UseToolView {
    std::vector<int> items() const override { return {ItemId::Rename}; }
    void pay(int itemId) override {
        playSoundEffect("diamonds");
        auto* leave = Callback::create(this, [this](Object*) { leaveView(this); });
        tools().useItemChnageName(itemId, m_params->text("nickName"), leave);
    }
};

class MaterialBoxView : public UseToolView {
    std::vector<int> items() const override { return {ItemId::MaterialBox}; }
    void pay(int itemId) override {
        Waiting waiting;
        tools().useTool(itemId);
    }
    ItemPurpose purposeOf(int itemId) override { return plainUse(itemId); }
};

/// Items that bring a kind of goods. The player says how many of them he uses or buys.
class GoodsView : public UseToolView {
protected:
    virtual int goods() const = 0;  // see `ResourceItem`

private:
    std::vector<int> items() const override { return itemsAtHand(ToolType::Resource, goods()); }
    void pay(int itemId) override {
        playSoundEffect("currency");
        useOneOrAsk(itemId);
    }
    void onClickBuyBtn(int itemId) override {
        playSoundEffect("currency");
        auto& item = toolOf(itemId);
        auto* onYes = Callback::create(this, [=, this](Object* count) { onYes1(itemId, StoreBuyConfirmDialog::countIn(count)); });
        StoreBuyConfirmDialog::showForGold(item, int(item.price), onYes, popups().getTouchPoint());
    }
    void onYes1(int itemId, int count) {
        playSoundEffect("diamonds");
        buyForUse(itemId, count, plainUse(itemId, count));
        post("buy.confirm.ok.without.tween");
    }
};

class VipPointsView : public GoodsView {
    int goods() const override { return ResourceItem::VipPoints; }
    std::optional<std::string> note() const override { return textFor(Text::vipPointsOwned) + CC_CMDITOA(player().score); }
};

class ChipsView : public GoodsView {
    int goods() const override { return ResourceItem::Chips; }
    std::optional<std::string> note() const override {
        return textFor(Text::lotteryChips) + ": " + CC_CMDITOA(state().resourceInfo.chip);
    }
};

class DiamondsView : public GoodsView {
    int goods() const override { return ResourceItem::Diamonds; }
    std::optional<std::string> note() const override {
        return textFor(Text::lotteryDiamonds) + ": " + CC_CMDITOA(state().resourceInfo.diamond);
    }
};

}  // namespace

UseToolView::Maker UseToolView::makerOfOtherKind(std::string_view kind) {
    static const std::map<std::string_view, Maker> makers{
        {"city.move", createAs<CityMoveView>},       {"change.nickName", createAs<RenameView>},
        {"use.mate.box", createAs<MaterialBoxView>}, {"use.vip", createAs<VipPointsView>},
        {"lottery.buy1", createAs<ChipsView>},       {"lottery.buy2", createAs<DiamondsView>}};
    auto* found = findIn(makers, kind);
    return found ? *found : nullptr;
}
