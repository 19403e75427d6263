/*
 * Runs one purchase or sale from the question to the answer. `show` fills the dialog, registers
 * for the news, opens it and lets the icon fly in; `keyPressedBtnOk` checks whether the player can
 * pay and asks again for more than one piece. `handOver` boxes the count into `m_order` and gives
 * it to the shop's callback, and from then on a non-null `m_order` means that an answer is
 * awaited. The news then leads to `celebrate`, `burst`, `flyAway` and the close, or to a plain
 * close, while a refusal clears the order and leaves the dialog open. A sale hands over and closes
 * at once.
 */
#include "game/items/mall/StoreBuyConfirmDialog.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Items.h"
#include "game/common/Resources.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseResToolView.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/ScrollingText.h"

using namespace engine;
using namespace actions;

namespace {

std::string iconOfPrice(int kind) {
    // Tested first, because this kind is -1 and has no icon among the items or resources.
    if (kind == StoreBuyConfirmDialog::alliancePoints) return "Contribution_icon1.png";
    return isItemKind(kind) ? CCCommonUtils::getIcon(kind) : CCCommonUtils::getResourceIconByType(kind);
}

/// Lets all that a node holds fade with it, and not only what lies directly on it.
void cascadeThrough(Node* node) {
    node->setCascading(true);
    for (auto& child : node->getChildren()) cascadeThrough(child);
}

}  // namespace

// `para` is read as an amount only for a resource item. All others get 0, which makes
// `showArticle` hide the badge.
StoreBuyConfirmDialog::Article StoreBuyConfirmDialog::articleOf(const ToolInfo& item) {
    return {.icon = CCCommonUtils::getIcon(item.itemId),
            .name = item.getName(),
            .description = item.getDescription(),
            .colour = item.color,
            .holds = item.type == ToolType::Resource ? integerOf(item.para) : 0};
}

// Returns null when the layout fails, so callers must check. Name, price and trade are set before
// `showTerms`, which reads all three.
StoreBuyConfirmDialog* StoreBuyConfirmDialog::show(const Article& article, Price price, Callback* yesCallback, Vec2 start,
                                                   Trade trade) {
    auto* dialog = make<StoreBuyConfirmDialog>();
    if (!dialog->setLayout("StoreBuyConfirmDialog")) return nullptr;
    dialog->m_name = article.name;
    dialog->m_price = price;
    dialog->m_isBuying = trade == Buying;
    dialog->m_yesCallback = yesCallback;
    dialog->showArticle(article);
    dialog->showTerms();
    dialog->closeOnTapOutside(dialog->m_touchNode, &StoreBuyConfirmDialog::flyOut);
    dialog->observe(News::bought, &StoreBuyConfirmDialog::onBought);
    dialog->observe(News::boughtPlainly, &StoreBuyConfirmDialog::onBoughtPlainly);
    dialog->observe(News::purchaseRefused, &StoreBuyConfirmDialog::onRefused);
    dialog->observe(News::freshState, &StoreBuyConfirmDialog::onFreshState);
    openPopup(dialog);
    dialog->flyIn(start);
    return dialog;
}

StoreBuyConfirmDialog* StoreBuyConfirmDialog::showForGold(const ToolInfo& item, int unitPrice, Callback* yesCallback,
                                                          Vec2 start) {
    auto* dialog = show(articleOf(item), {Resource::Gold, unitPrice}, yesCallback, start);
    // Whole pieces only: 250 gold at 100 each gives 2. `std::max` prevents a division by zero for
    // a free item, and the limit of `INT_MAX` is applied in 64 bits, before the cast could
    // overflow.
    if (dialog) dialog->showSliderBar(int(std::min<int64_t>(player().gold / std::max(unitPrice, 1), INT_MAX)));
    return dialog;
}

// A null order, or one that is no `Value`, counts as 1.
int StoreBuyConfirmDialog::countIn(const Object* order) {
    auto* count = dynamic_cast<const Value*>(order);
    return count ? count->integer() : 1;
}

void StoreBuyConfirmDialog::showSliderBar(int maximum) {
    // Takes away an earlier slider, so that a second call does not leave two.
    m_numNode->removeAllChildren();
    auto* slider = CountSlider::create(m_numNode);
    slider->setRange(1, maximum);
    slider->onChange([this](int64_t count) {
        m_count = int(count);
        showCost();
    });
    // The count goes back to the lower end of the range, since an earlier slider may have left a
    // higher one, and the cost must follow.
    m_count = 1;
    showCost();
    // When this runs after `show`, `flyIn` has already walked the tree, so the slider's new nodes
    // have to be set to fade here.
    cascadeThrough(m_numNode);
}

void StoreBuyConfirmDialog::setEffNodeRect(Rect target) {
    // Kept in the coordinates of `m_dialogNode`, the same ones that `flyIn` uses for the icon,
    // because `flyAway` moves the icon to this point.
    m_target = Rect(m_dialogNode->toNode(target.origin), target.size);
    m_targetNode->setPosition(m_target->origin);
}

void StoreBuyConfirmDialog::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_dialogNode, m_sprBG, m_touchNode, m_subNode, m_numNode, m_sparkNode, m_nodeIcon, m_frameNode,
                           m_picNode, m_badge, m_badgeText, m_title, m_lblTitle, m_lblDesc, m_btnOk, m_buyText, m_costNode,
                           m_costNum, m_sellNode, m_targetNode, m_sprEffect, m_sprEffect1, m_lblEffect));
    layout.member("chushou_yinbi", m_sellIcon);
    layout.member("chushou_jiage", m_sellPrice);
    layout.handler("keyPressedBtnOk", this, &StoreBuyConfirmDialog::keyPressedBtnOk);
    layout.handler("Nodeshangcheng", this, &StoreBuyConfirmDialog::closeWithSound);
}

void StoreBuyConfirmDialog::onExit() {
    // The callback is taken out of the field before it runs, so another exit finds null and cannot
    // run it twice.
    if (auto onClose = std::exchange(m_closeCallback, nullptr)) onClose->run();
}

void StoreBuyConfirmDialog::showArticle(const Article& article) {
    m_lblTitle->setString(article.name);
    showScrollingText(m_subNode, article.description);
    if (article.colour != noColour) showIcon(m_frameNode, CCCommonUtils::getToolBgByColor(article.colour), 124);
    showIcon(m_picNode, article.icon, 110);
    m_badge->setVisible(article.holds > 0);
    m_badgeText->setString(shortAmount(double(article.holds)));
}

void StoreBuyConfirmDialog::showTerms() {
    bool isForAlliance = m_price.kind == alliancePoints;
    m_title->setString(textFor(m_isBuying ? Text::buyItemTitle : Text::sellItemTitle));
    m_lblDesc->setString(isForAlliance ? textFor(Text::askToStockShop, m_name) : textFor(Text::askToBuyItem));
    m_lblEffect->setString(textFor(isForAlliance ? Text::allianceShop : Text::itemsBag));
    for (auto* part : std::initializer_list<Node*>{m_lblDesc, m_buyText, m_costNum}) part->setVisible(m_isBuying);
    m_sellNode->setVisible(!m_isBuying);
    if (!m_isBuying) m_btnOk->setTitle(textFor(Text::sellGoods));
    showIcon(m_isBuying ? m_costNode : m_sellIcon, iconOfPrice(m_price.kind), 30);
    showCost();
}

// The total is each times count in 64 bits: 50 each and 3 pieces show 150. Red does not disable
// the button; a press then leads to `showWayToMore`.
void StoreBuyConfirmDialog::showCost() {
    constexpr Color3 red{255, 0, 0}, white{255, 255, 255};
    (m_isBuying ? m_costNum : m_sellPrice)->setString(CC_CMDITOA(total()));
    m_costNum->setColor(canPay() ? white : red);
}

void StoreBuyConfirmDialog::flyIn(Vec2 start) {
    // The place from the layout is read before the icon is moved to `start`, as it is where the
    // flight ends.
    Vec2 place = m_nodeIcon->getPosition();
    m_nodeIcon->setPosition(m_dialogNode->toNode(start));
    m_nodeIcon->setScale(0.8f);
    m_nodeIcon->runAction(parallel({exponentialOut(moveTo(0.5f, place)), scaleTo(0.25f, 1)}));
    cascadeThrough(m_sprBG);
    m_sprBG->setOpacity(0);
    // The background waits 0.15 s and fades in for 0.1 s, so it is complete at 0.25 s, just when
    // the icon reaches full size; the icon flies on until 0.5 s.
    m_sprBG->runAction(sequence({delay(0.15f), fadeIn(0.1f)}));
}

void StoreBuyConfirmDialog::flyOut() {
    // Keeps a press during the 0.25 s of shrinking from starting a purchase in a dialog that is
    // about to close.
    m_btnOk->setEnabled(false);
    m_dialogNode->runAction(sequence({scaleTo(0.25f, 0), call([this] { closeSelf(); })}));
}

bool StoreBuyConfirmDialog::canPay() const {
    if (m_price.kind == alliancePoints) return ownAlliance().alliancepoint >= total();
    if (isItemKind(m_price.kind)) return toolOf(m_price.kind).getCNT() >= total();
    return CCCommonUtils::isEnoughResourceByType(m_price.kind, total());
}

void StoreBuyConfirmDialog::showWayToMore() {
    // Missing alliance points give only a warning and leave the dialog open. Every other kind
    // closes it first and then shows its own message or dialog.
    if (m_price.kind == alliancePoints) return CCCommonUtils::flyWarning(textFor(Text::allianceLacksPoints));
    closeSelf();
    auto resource = CCCommonUtils::getResourceNameByType(m_price.kind);
    if (isItemKind(m_price.kind)) {
        YesNoDialog::showYesDialog(textFor(Text::notEnoughToBuy, toolOf(m_price.kind).getName(), m_name));
    } else if (m_price.kind == Resource::Gold) {
        YesNoDialog::gotoPayTips();
    } else if (m_price.kind == Resource::Crystal) {
        YesNoDialog::showVariableTitle(textFor(Text::resourceIsShort, resource), nullptr, textFor(Text::ok));
    } else if (m_price.kind == Resource::Silver) {
        openPopup(TipsView::create(textFor(Text::silverSourcesExplained)));  // no item brings it
    } else {
        auto* getMore = Callback::create(this, [this](Object*) { openFullView(UseResToolView::create(m_price.kind)); });
        YesNoDialog::showVariableTitle(textFor(Text::askToGetMore, resource), getMore, textFor(Text::getResource));
    }
}

void StoreBuyConfirmDialog::keyPressedBtnOk() {
    // A sale needs no check of means and no second question, and it does not wait for the news.
    if (!m_isBuying) {
        Waiting waiting;
        handOver();
        return closeSelf();
    }
    // Checked at the press and not taken from the colour shown, since the means may have changed
    // since the last `showCost`.
    if (!canPay()) return showWayToMore();
    // One piece is bought at once. With 3, the player is first asked about "name × 3", and
    // `purchase` runs only after a yes.
    if (m_count == 1) return purchase();
    playSoundEffect("currency");
    auto question = textFor(m_price.kind == alliancePoints ? Text::askToStockShop : Text::askToBuyGoods,
                            fmt::format("{} × {}", m_name, m_count));
    YesNoDialog::showYesDialog(question, Callback::create(this, &StoreBuyConfirmDialog::purchase));
}

void StoreBuyConfirmDialog::purchase() {
    Waiting waiting(this);
    handOver();
}

void StoreBuyConfirmDialog::handOver() {
    // Set before the callback runs, so that news posted from within it already finds the order to
    // compare with.
    m_order = boxed(m_count);
    if (m_yesCallback) m_yesCallback->runWith(m_order);
}

// Compares the object itself and not the count in it, so two orders for 3 pieces stay distinct.
// News without an order counts for any dialog that is waiting; a dialog that has handed over
// nothing ignores all of it.
bool StoreBuyConfirmDialog::isOwn(const Object* order) const { return m_order && (!order || order == m_order); }

void StoreBuyConfirmDialog::onFreshState() {
    // With an order open, fresh data stands in for the lost answer. Otherwise only the colour of
    // the cost may need to change, as the player's means may be different now.
    if (m_order) closeSelf();
    else showCost();
}

void StoreBuyConfirmDialog::onBought(Object* order) {
    if (isOwn(order)) celebrate();
}

void StoreBuyConfirmDialog::onBoughtPlainly(Object* order) {
    if (isOwn(order)) closeSelf();
}

void StoreBuyConfirmDialog::celebrate() {
    // Further news must neither start the celebration again nor close the dialog in the middle of
    // it. Clearing `m_order` does the same for fresh data, which then only rewrites the cost.
    for (auto news : {News::bought, News::boughtPlainly}) stopObserving(news);
    m_order = nullptr;
    m_sprBG->setVisible(false);
    // The flight of `flyIn` may still be running and would pull the icon elsewhere.
    m_nodeIcon->stopAllActions();
    m_nodeIcon->runAction(parallel({scaleTo(1.4f, 1), exponentialOut(moveTo(1, m_sparkNode->getPosition()))}));
    // Counted from the start, the sparks come at 0.8 s and the icon leaves at 2.5 s, after its
    // growth has ended at 1.4 s.
    m_nodeIcon->runAction(sequence({delay(0.8f), call([this] { burst(); }), delay(1.7f), call([this] { flyAway(); })}));
}

void StoreBuyConfirmDialog::burst() {
    showSparks(m_sparkNode, {"MallBag_1", "MallBag_2", "MallBag_3"});
    m_targetNode->setVisible(m_target.has_value());
    for (auto& glow : {m_sprEffect, m_sprEffect1}) glow->runAction(fadeIn(1));
}

void StoreBuyConfirmDialog::flyAway() {
    auto* close = call([this] { closeSelf(); });
    // Without a target the icon shrinks where it is, and the dialog closes after 0.3 s.
    if (!m_target) {
        m_nodeIcon->runAction(sequence({scaleTo(0.3f, 0), close}));
        return;
    }
    Vec2 place = m_target->origin;
    float height = m_target->size.height;
    // With the target's middle at (100, 50) and a height of 80, the icon first flies to (80, 190),
    // above the target, and then drops to (100, 34) while it shrinks to nothing.
    auto* approach = parallel({scaleTo(0.6f, 0.4f), exponentialOut(moveTo(0.6f, place + Vec2{-20, height + 60}))});
    auto* drop = parallel({scaleTo(0.3f, 0), moveTo(0.3f, place - Vec2{0, 0.2f * height})});
    // The icon's sequence drives these actions on other nodes. It therefore waits the full second
    // of fading before `close`, which has to be last.
    auto* fade = parallel({onTarget(m_lblEffect, hide()), onTarget(m_sprEffect, fadeOut(1)), onTarget(m_sprEffect1, fadeOut(1))});
    m_nodeIcon->runAction(sequence({approach, drop, fade, close}));
}
