/*
 * Offers the items that can pay for an action and carries the action out with the chosen one. The
 * factory finds a subclass by the name of the action, and the shared init and refills ask its
 * overrides for the title, the items and the note. A tap on use checks whether it is too late and
 * then pays. A purchase hands the same two steps to buyAndUse as an ItemPurpose, unless the
 * subclass names another purpose or handles the purchase itself.
 */
#include "game/items/use/UseToolView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/VipUtil.h"
#include "game/events/lottery/LotteryDraws.h"
#include "game/items/ItemId.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MarchRequests.h"

using namespace engine;

namespace {

// Watches the march named by "marchId" once a second and leaves by itself when a recall has become
// pointless, so the player isn't left with an offer that can't be kept.
class RecallView : public UseToolView {
public:
    bool init(Dictionary* params, std::string_view titleKey) {
        schedule(&RecallView::onSecond, 1);  // `everySecond` begins while the view opens, when it can't leave
        return UseToolView::init(params, titleKey);
    }

protected:
    std::string ownTitle() const override { return textFor(Text::recallTroops); }
    std::vector<int> items() const override { return {ItemId::Recall}; }
    std::string_view question() const override { return Text::askToBuyItem; }

private:
    void onSecond(float) { leaveIfTooLate(); }
    /// It is too late once the troops are no longer on their way out.
    bool leaveIfTooLate() override {
        // False means that there is still time. Besides the timer, the base class asks this right
        // before paying, which covers an order given between two ticks.
        if (MarchRequests::needsRecall(m_params->text("marchId"))) return false;
        CCCommonUtils::flyText(textFor(Text::nobodyToRecall));
        leaveView(this);
        return true;
    }
    void pay(int itemId) override {
        playSoundEffect("diamonds");
        MarchRequests::afterMarchCancel(m_params->text("marchId"), itemId);
        goBack();
    }
};

// Takes over the timer, the check and the payment. Only the title and the item differ for a rally.
class RallyRecallView : public RecallView {
    std::string ownTitle() const override { return textFor(Text::recallRally); }
    std::vector<int> items() const override { return {ItemId::RallyRecall}; }
};

// Needs "pic" among the parameters. The view goes back as soon as the change has been ordered.
class PortraitView : public UseToolView {
    std::string ownTitle() const override { return textFor(Text::changePortrait); }
    std::vector<int> items() const override { return {ItemId::Portrait}; }
    void pay(int itemId) override {
        playSoundEffect("diamonds");
        tools().useItemChnagePic(itemId, m_params->text("pic"));
        goBack();
    }
};

// Doesn't go back after a payment, so several items can be used one after another while the
// countdown grows.
class VipTimeView : public UseToolView {
    // Negative once the time has run out, which is why the callers test for more than 0.
    static int64_t secondsLeft() { return player().vipEndTime - gameTime(); }

    void onExit() override {
        if (secondsLeft() > 0) VipUtil::showVIPActiveView();  // notes when it ends, and opens nothing
    }
    std::vector<int> items() const override { return speedUpsAtHand(SpeedUp::VipTime); }
    std::optional<std::string> note() const override {
        // Without time left the text is empty, but it is still a note. Giving none at all would
        // let init hand the line to the list, and a countdown begun by an item used later would
        // have no place.
        return secondsLeft() > 0 ? textFor(Text::countdownTimeLeft) + CC_SECTOA(secondsLeft()) : "";
    }
    void pay(int itemId) override {
        Waiting waiting;
        tools().useTool(itemId);
    }
    ItemPurpose purposeOf(int itemId) override { return plainUse(itemId); }
    std::string_view question() const override { return Text::askToBuyItem; }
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
    // Replaces the purchase of the base class, because the dialog has to ask for a number first.
    void onClickBuyBtn(int itemId) override {
        playSoundEffect("currency");
        auto& item = toolOf(itemId);
        auto* onYes = Callback::create(this, [=, this](Object* order) { onYes1(itemId, StoreBuyConfirmDialog::countIn(order)); });
        StoreBuyConfirmDialog::showForGold(item, int(item.price), onYes, popups().getTouchPoint());
    }
    void onYes1(int itemId, int count) {
        playSoundEffect("diamonds");
        // The count goes into both the purchase and the use: 5 bought are 5 to be used.
        buyForUse(itemId, count, plainUse(itemId, count));
        post(News::boughtPlainly);
    }
};

class ChipsView : public GoodsView {
    int goods() const override { return ResourceItem::Chips; }
    std::optional<std::string> note() const override { return lotteryMoneyText(LotteryActInfo::Wheel); }
};

class DiamondsView : public GoodsView {
    int goods() const override { return ResourceItem::Diamonds; }
    std::optional<std::string> note() const override { return lotteryMoneyText(LotteryActInfo::Cards); }
};

/// Nothing in the game opens this.
class VipPointsView : public GoodsView {
    int goods() const override { return ResourceItem::VipPoints; }
    std::optional<std::string> note() const override { return textFor(Text::vipPointsOwned) + CC_CMDITOA(player().score); }
};

}  // namespace

UseToolView* UseToolView::create(std::string_view kind, Dictionary* params, std::string_view titleKey) {
    // The keys are views of string literals, which live as long as this static table.
    static const std::map<std::string_view, Maker> makers{
        {"march.cancel", createAs<RecallView>}, {"march.cancel.rally", createAs<RallyRecallView>},
        {"change.pic", createAs<PortraitView>}, {"use.vip.activity", createAs<VipTimeView>},
        {"lottery.buy1", createAs<ChipsView>},  {"lottery.buy2", createAs<DiamondsView>},
        {"use.vip", createAs<VipPointsView>}};
    auto* found = findIn(makers, kind);
    // A word that isn't in this table goes on to the second one, so "city.move" is found only
    // there. What neither knows ends as null.
    auto maker = found ? *found : makerOfOtherKind(kind);
    return maker ? maker(params, titleKey) : nullptr;
}

bool UseToolView::init(Dictionary* params, std::string_view titleKey) {
    if (!setLayout("UseToolView")) return false;
    // An action without parameters gets an empty dictionary, so the subclasses can read from it
    // without a null test. It is set before the title and the note are asked for, as both are
    // virtual and may read it.
    m_params = params ? params : Dictionary::create();
    setTitleName(titleKey.empty() ? ownTitle() : textFor(titleKey));
    // Asks only whether there is a note, and only once. A class that will want the line later must
    // return a text from the start, even an empty one.
    if (!note()) giveListRoomOf(m_numTTF);
    m_list = ListView::create(m_infoList);

    everySecond(&UseToolView::onTimer);
    observeEvent("msg_refreash_tool_data", &UseToolView::refreashData);
    refillAfter(this, StateKind::Goods, &UseToolView::refreashData);
    return true;
}

void UseToolView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList, m_numTTF)); }

std::string UseToolView::ownTitle() const {
    auto ids = items();
    // An action may have no items at hand, as with the VIP time ones, and back() needs at least
    // one.
    return ids.empty() ? "" : toolOf(ids.back()).getName();
}

void UseToolView::refreashData() {
    showItems(items());
    // Brings the note up to date at once instead of at the next tick, since a change of items
    // often goes with a change of what it tells.
    onTimer();
}

void UseToolView::onTimer() { m_numTTF->setString(note().value_or("")); }

void UseToolView::onClickUseBtn(int itemId) {
    // The check comes first because pay gives the item away.
    if (!leaveIfTooLate()) pay(itemId);
}

void UseToolView::onClickBuyBtn(int itemId) {
    playSoundEffect("currency");
    buyAndUse(itemId, purposeOf(itemId), question());
}

ItemPurpose UseToolView::purposeOf(int itemId) {
    // The kept reference holds the view alive as long as this function exists. The player may
    // leave before the purchase is through, and pay still reads m_params then.
    auto use = [this, kept = Ref(this), itemId] {
        pay(itemId);
        return true;
    };
    // Has a reference of its own, so it doesn't depend on how long the other function is kept.
    return {.use = use, .tellIfHindered = [this, kept = Ref(this)] { return leaveIfTooLate(); }};
}
