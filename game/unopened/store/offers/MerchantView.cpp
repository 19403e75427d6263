/*
 * Fills the merchant's popup with goods held by the tool controller, sells them, and fetches
 * others for gold. Filling and paying both go through getHotItems, whose answer leads to
 * showGoods: it swaps the stored list for the new one, rebuilds the rows and turns over those that
 * differ. A purchase comes back to showGoods as News::bought. While rows turn, a flag in the tool
 * controller stops buying and refreshing, until endFlips clears it. The day, cost and warning
 * count of paid refreshes lie in the device store, so they outlast the view.
 */
#include "game/unopened/store/offers/MerchantView.h"

#include "game/app/News.h"
#include "game/base/CCMathUtils.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/News.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/rewards/RewardTile.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/effects/ButtonLightEffect.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

// These three belong together: the cost and the number of warnings count only as long as the
// stored day equals today().
constexpr auto dayKey = "merchante.fresh.key", costKey = "merchante.fresh.cost", warningsKey = "merchante.fresh.show.flag";

/// The server's day, by its end.
std::string today() { return CC_ITOA(state().getTomorrowTime()); }

Reward rewardOf(const MerchantToolInfo& good) { return {good.rewardType(), good.itemId, good.itemNum}; }
// A price is dressed as a reward so that its name and icon can be found in the same way as those
// of the goods.
Reward priceOf(const MerchantToolInfo& good) { return {rewardTypeOf(good.priceType), good.priceType, good.price}; }

std::string nameOf(const MerchantToolInfo& good) { return rewardOf(good).name() + " " + amountText(good.itemNum); }

// The price takes no part: a good counts as the best one if item, amount and colour agree. The
// same item in another amount does not match.
bool isBest(const MerchantToolInfo& good) {
    auto& best = tools().m_merchantBestItem;
    return good.itemId == best.itemId && good.itemNum == best.itemNum && good.color == best.color;
}

/// What a good costs elsewhere; 0 when nobody knows.
int64_t usualPriceOf(const MerchantToolInfo& good) {
    // A hot price that came with the good wins. Failing that, only an item sold for gold can be
    // looked up; for anything else priceHot goes back as it is, zero or less, and callers test for
    // more than 0.
    if (good.priceHot > 0 || good.type != MerchantToolInfo::ItemGood || good.priceType != Resource::Gold) return good.priceHot;
    // The row holds the price of one piece: 50 apiece makes 500 for a good of 10.
    return rowFor(good.itemId)->integer64("price_hot") * good.itemNum;
}

std::string priceTextOf(const MerchantToolInfo& good) {
    auto price = CC_CMDITOA(good.price) + " " + priceOf(good).name();
    return usualPriceOf(good) > 0 ? fmt::format("{} ({})", price, textFor(Text::packWorth, CC_CMDITOA(usualPriceOf(good))))
                                  : price;
}

/// Whether a paid refresh is worth a question: the day's first, the first that has become dearer, and the first that is dear.
bool takeCostWarning() {
    // Nothing is written here on a new day. Only onOkRefresh stores the day, so a player who
    // declines is asked again at the next click.
    if (deviceStore().text(dayKey) != today()) return true;
    int given = deviceStore().integer(warningsKey), cost = tools().m_merchantRefreshCost;
    // Say the day's first refresh cost 10. At the next click the cost is 20 and the count 0: 20
    // differs from 10, so this asks and the count becomes 1. Later it asks once more, when the
    // cost passes getMerchanteCostTip(), and a count of 2 ends the questions until onOkRefresh
    // starts a new day at 0.
    bool warns = given == 0 ? cost != deviceStore().integer(costKey) : given == 1 && cost > tools().getMerchanteCostTip();
    if (given == 0 || warns) deviceStore().set(warningsKey, given + 1);
    return warns;
}

/// The light on a valuable good: a glow behind its picture, a sweep over its row and, for the finest, sparks.
class MerchantShining : public Node {
public:
    MerchantShining(Color3 colour, Size size, bool sparkles) {
        auto* glow = CCLoadSprite::createSprite("glow.png");
        // Places are counted from the middle of the row, so this lies 80 from its left edge: a
        // width of 600 gives -220.
        glow->setPosition(80 - size.width / 2, 0);
        glow->setScale(1.7f);
        glow->setColor(colour);
        glow->setOpacity(sparkles ? 255 : 204);
        addChild(glow);
        auto* sweep = ButtonLightEffect::create(size, colour, true, CCMathUtils::getRandom(2, 5), ButtonLightEffect::Narrow);
        // Additive blending brightens what lies beneath the sweep, where normal blending would
        // cover it.
        sweep->setBlendFunc(Blend::additive());
        addChild(sweep);
        // Without sparkles, or if no particle comes back, the pointer is null and nothing is
        // added.
        if (auto* sparks = sparkles ? ParticleController::createParticle("TravelBusiness") : nullptr) addChild(sparks);
    }
};

// One row of the list. m_good is the good that it sells, while show() can draw any good; the two
// differ from playAnimation until the layout calls changeData.
class MerchantCell : public ListRow {
public:
    // The view keeps its lock for this long after the last row has started, so it has to cover the
    // whole of the layout's animation.
    static constexpr float flipSeconds = 1;

    MerchantCell() { setLayout("MerchantCell"); }

    void setData(const MerchantToolInfo& good) {
        m_good = good;
        changeData();
    }

    /// Shows what it held before, and turns over to its good.
    void playAnimation(const MerchantToolInfo& before, float delay) {
        // m_good already holds the new good and stays untouched. Nothing else here brings it into
        // view again, so the animation "1" must call the handler changeData on its way, or the row
        // would go on showing the old good.
        show(before);
        runAction(actions::sequence({actions::delay(delay), actions::call([this] { getAnimationManager()->play("1"); })}));
    }

    void onTapped() override { showRewardTip(rewardOf(m_good)); }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_shineNode, m_saleoutSpr1, m_picNode1, m_nameLabel1, m_superNode, m_itemHotNode1,
                               m_hotpriceLabel1, m_buyBtn, m_costNode1, m_priceLabel1));
        layout.handler("onClickBuyBtn1", this, &MerchantCell::onClickBuyBtn1);
        layout.handler("changeData", this, &MerchantCell::changeData);
    }

    void changeData() { show(m_good); }

    void show(const MerchantToolInfo& good) {
        showRewardIcon(m_picNode1, rewardOf(good), 92);
        m_nameLabel1->setString(nameOf(good));
        showRewardIcon(m_costNode1, priceOf(good), 35);
        m_priceLabel1->setString(CC_CMDITOA(good.price));
        m_hotpriceLabel1->setString(CC_CMDITOA(usualPriceOf(good)));
        m_itemHotNode1->setVisible(usualPriceOf(good) > 0);
        m_buyBtn->setBackground(CCLoadSprite::getSF(good.priceType == Resource::Gold ? "bnt_02.png" : "btn_green3.png"));
        // num is the stock that is left, itemNum the amount that one purchase brings. At 0 the
        // button is disabled and the sold-out mark appears.
        m_buyBtn->setEnabled(good.num > 0);
        m_saleoutSpr1->setVisible(good.num <= 0);
        showShine(good);
    }

    // A colour of 1 or less has no light. Colour 2 shines blue without sparks, but gold with
    // sparks if it is the best item; colour 3 and above shines violet with sparks, or gold if it
    // is the best.
    void showShine(const MerchantToolInfo& good) {
        constexpr float aboveNote = 92;
        constexpr int plain = 1, fine = 2;
        bool isFinest = good.color > fine || (good.color == fine && isBest(good));
        m_superNode->setVisible(isFinest);
        // The name moves up to leave room for the note of the finest goods, and returns to the
        // middle when the row shows a lesser one.
        m_nameLabel1->setPositionY(isFinest ? aboveNote : getContentSize().height / 2);
        // A turning row is drawn twice, before and after, so the old light must go first or the
        // lights would pile up. This comes before the return, so that a plain good also loses the
        // light of its predecessor.
        m_shineNode->removeAllChildren();
        if (good.color <= plain) return;
        auto colour = isBest(good) ? Color3{251, 183, 40} : isFinest ? Color3{138, 62, 251} : Color3{59, 172, 224};
        m_shineNode->addChild(
            make<MerchantShining>(colour, Size{getContentSize().width, getContentSize().height - 16}, isFinest));
    }

    void onClickBuyBtn1() {
        // During a turn the row may still picture the old good while m_good is the new one, and
        // the player would buy something other than what he sees.
        if (tools().getMerchante_animation()) return;
        // The good and its place are copied, because the row may get other data while the dialog
        // is open. Places count from 1 here: the row with index 0 is sent as 1. The order is held
        // until the purchase is answered, and then travels with the news that makes the view draw
        // its goods again.
        auto buy = [good = m_good, position = getIdx() + 1](Object* order) {
            tools().buyMerchantTool(good, position,
                                    Callback::create(nullptr, [order = Ref(order)](Object*) { post(News::bought, order); }));
        };
        // Resources have no colour of their own, so the dialog is told to show none.
        bool hasColour = m_good.type != MerchantToolInfo::ResourceGood;
        auto reward = rewardOf(m_good);
        StoreBuyConfirmDialog::show({.icon = reward.picture(),
                                     .name = nameOf(m_good),
                                     .description = reward.description(),
                                     .colour = hasColour ? m_good.color : StoreBuyConfirmDialog::noColour},
                                    {m_good.priceType, int(m_good.price)}, Callback::create(nullptr, buy),
                                    m_picNode1->toWorld({}));
    }

    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    MerchantToolInfo m_good;
    CCSafeObject<Node> m_shineNode, m_picNode1, m_itemHotNode1, m_costNode1;
    CCSafeObject<Label> m_nameLabel1, m_superNode, m_saleoutSpr1, m_hotpriceLabel1, m_priceLabel1;
    CCSafeObject<ControlButton> m_buyBtn;
};

}  // namespace

bool MerchantView::init() {
    // The layout comes first, since the lines below use the nodes that it binds.
    if (!setLayout("MerchantView")) return false;
    m_list = ListView::create(m_infoList);
    onTap(m_itemNode1, [] { showRewardTip(rewardOf(tools().m_merchantBestItem)); });
    // Passing false turns only what differs, such as the row whose stock has just fallen.
    observe(News::bought, [this] { showGoods(false); });
    observe(News::merchantLeft, &MerchantView::closeSelf);
    observe(News::dayChanged, &MerchantView::dropYesterdaysOffer);
    everySecond(&MerchantView::countDown);
    fillBy(&MerchantView::fill);
    return true;
}

void MerchantView::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_itemNode1, m_bestIcon, m_bestName, m_bestPrice, m_tipText, m_timeLeftText, m_lblRefresh, m_infoList));
    layout.handler("onTipClick", this, &MerchantView::onTipClick);
    layout.handler("onRefreshClick", this, &MerchantView::onRefreshClick);
}

void MerchantView::getHotItems(bool isPaid) {
    CommandBase* command = isPaid ? new ToolMerchantRefreshCommand() : new ToolMerchantGetCommand();
    command->waitOver(this);
    // A paid refresh that failed is treated like a plain fill: rows turn only where their goods
    // have changed.
    sendAndHear(command, this, [=, this](NetResult* result) { showGoods(isPaid && result->isSuccess()); });
}

void MerchantView::showGoods(bool areAllNew) {
    showGoldPrice(m_lblRefresh, tools().m_merchantRefreshCost);
    showBestItem();
    // The old goods are taken out in the same step that stores the new ones. At the first fill
    // they are empty, so no row turns. The list has to be shown before flipRows, which asks it for
    // its new rows.
    auto before = std::exchange(m_goods, tools().m_merchantGoods);
    m_list->show<MerchantCell>(m_goods);
    flipRows(before, areAllNew);
}

/// Turns over the rows whose goods are new, one after the other. Nothing is sold meanwhile.
void MerchantView::flipRows(const std::vector<MerchantToolInfo>& before, bool areAllNew) {
    constexpr float secondsApart = 0.3f;
    // The stock is among the terms, so a sold good turns its row although item and price stay the
    // same.
    auto termsOf = [](auto& good) { return std::tie(good.itemId, good.itemNum, good.num, good.price); };
    int flipped = 0;
    // If the lists differ in length, the surplus rows simply appear, as they have no counterpart
    // to turn from.
    for (size_t i = 0; i < std::min(before.size(), m_goods.size()); ++i) {
        bool hasChanged = termsOf(before[i]) != termsOf(m_goods[i]);
        auto* cell = m_list->rowAt<MerchantCell>(int(i));
        // Only rows that do turn use up a delay. If rows 0, 2 and 3 have changed, they start after
        // 0, 0.3 and 0.6 seconds, and the lock ends after 0.6 + 1 = 1.6 seconds.
        if (cell && (areAllNew || hasChanged)) cell->playAnimation(before[i], secondsApart * float(flipped++));
    }
    if (flipped == 0) return;
    tools().setMerchante_animation(true);
    // A timer left from an earlier turn would release the lock while these rows are still turning.
    unschedule(&MerchantView::endFlips);
    scheduleOnce(&MerchantView::endFlips, secondsApart * float(flipped - 1) + MerchantCell::flipSeconds);
}

void MerchantView::endFlips(float) { tools().setMerchante_animation(false); }

/// Shows the best item. Without one, the merchant chats.
void MerchantView::showBestItem() {
    auto& best = tools().m_merchantBestItem;
    m_itemNode1->setVisible(best.itemId != 0);
    m_tipText->setVisible(best.itemId == 0);
    // A negative m_tip means that he has not spoken yet. Without this test each new showing of the
    // goods would start a further chain of tips beside the running one.
    if (best.itemId == 0 && m_tip < 0) showNextTip();
    if (best.itemId == 0) return;
    showRewardIcon(m_bestIcon, rewardOf(best), 90);
    m_bestName->setString(nameOf(best));
    m_bestPrice->setString(best.price > 0 ? priceTextOf(best) : "");
}

/// Lets the merchant speak: he begins with one of five greetings, and then says three other things in turn.
void MerchantView::showNextTip() {
    constexpr std::array tips = {Text::merchantWelcome,      Text::merchantOnlyToday, Text::merchantNothingCheaper,
                                 Text::merchantTiredMules,   Text::merchantGoodDay,   Text::merchantTomorrow,
                                 Text::merchantAnotherCrate, Text::merchantWhatShines};
    // The first five texts are the greetings, at 0 to 4, and the other three follow at 5 to 7. The
    // two numbers must add up to the length of the array.
    constexpr int greetings = 5, others = 3;
    // This relies on getRand leaving out its upper end; otherwise an index of 8 could arise. The
    // step of 1 or 2 among three texts never repeats the last one: from 6 a step of 2 leads to 5 +
    // (1 + 2) % 3 = 5.
    if (m_tip < 0) m_tip = state().getRand(0, greetings);
    else if (m_tip < greetings) m_tip = greetings + state().getRand(0, others);
    else m_tip = greetings + (m_tip - greetings + state().getRand(1, others)) % others;
    m_tipText->setString(textFor(tips[m_tip]));
    // Each tip orders its successor after 90 seconds, so one call keeps the talk going.
    m_tipText->runAction(actions::sequence({actions::delay(90), actions::call([this] { showNextTip(); })}));
}

void MerchantView::countDown() {
    m_timeLeftText->setString(textFor(Text::merchantNewGoodsIn) + ": " + CC_SECTOA(state().getTomorrowTime() - unixTime()));
}

void MerchantView::dropYesterdaysOffer() {
    // The question names a good of the day that has ended, so it is withdrawn. The question about
    // a refresh needs no such care, as its dialog watches the day itself.
    if (auto* asking = dynamic_cast<StoreBuyConfirmDialog*>(popups().getCurrentPopupView())) asking->closeSelf();
}

void MerchantView::onRefreshClick() {
    if (tools().getMerchante_animation()) return;
    int cost = tools().m_merchantRefreshCost;
    bool losesBest = std::ranges::any_of(tools().m_merchantGoods, isBest);
    // The order matters: if the best item would be lost, takeCostWarning is not called and its
    // count stays as it is. Otherwise it is called even when the refresh is free, and may raise
    // the count, although no question follows at a cost of 0.
    if (!losesBest && !(takeCostWarning() && cost > 0)) return onOkRefresh();
    // The price is passed as a function, so the dialog can ask for the current cost instead of
    // keeping the one from its opening.
    auto* dialog = YesNoDialog::showButtonAndGold(textFor(losesBest ? Text::askToLoseBest : Text::askForOtherGoods),
                                                  Callback::create(this, &MerchantView::onOkRefresh),
                                                  textFor(Text::merchantNewGoods), [] { return tools().m_merchantRefreshCost; });
    if (dialog) dialog->holdsWhile([day = today()] { return today() == day; });  // tomorrow's goods nobody has seen yet
}

void MerchantView::onOkRefresh() {
    int cost = tools().m_merchantRefreshCost;
    // This stands before all writing, so a refresh that the player cannot afford leaves the stored
    // day, cost and count unchanged.
    if (tellIfTooLittleGold(cost)) return;
    // The stored day must be compared before the next line overwrites it, or the count would never
    // go back to 0.
    if (deviceStore().text(dayKey) != today()) deviceStore().set(warningsKey, 0);
    deviceStore().set(dayKey, today());
    // The cost is kept for takeCostWarning, which compares the next one with it.
    deviceStore().set(costKey, cost);
    deviceStore().flush();
    getHotItems(true);
}

void MerchantView::onTipClick() { openPopup(TipsView::create(textFor(Text::merchantRules))); }
