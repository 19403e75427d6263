/*
 * Adds to the recipe ring a row of places in which items wait, with buttons to withdraw them and a
 * way to buy further places. The base class runs the drag and asks this class for the target, the
 * room and the preview. showWork draws the row anew from waitingItems and openPlaces, so the
 * places hold no state of their own but their nodes. News from other screens can put an offer for
 * a material in the place of the button to the bag.
 */
#include "game/items/workshop/ToolCreateView.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/equipment/bag/EquipmentBagView.h"
#include "game/hud/UIComponent.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/MaterialOffer.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;
using namespace MaterialWorkshop;

namespace {

constexpr float waitingSize = 80;

}  // namespace

bool ToolCreateView::init() {
    // The key is checked before the layout is loaded; without a workshop init fails and create
    // gives null.
    if (m_workshopKey == 0 || !setUp("ToolCreateView")) return false;
    setModelLayerOpacity(200);
    observe(News::workshopSlotBought, &ToolCreateView::showWork);
    observe(News::materialSought, &ToolCreateView::offerMaterial);
    // This news brings a dictionary rather than the bare id, hence the detour.
    observe(News::materialSoughtForPiece, [this](Dictionary* need) { offerMaterial(need->integer("itemId")); });
    return true;
}

/// Withdraws an item. The server counts from the one in the making: nothing may be withdrawn while those behind it move up.
template <int Number>
void ToolCreateView::onCancelBtnClick() {
    Waiting waiting(m_queueNode);
    // Number counts from 1, as the buttons do. With two items waiting, button 2 passes and button
    // 3 does nothing, which covers a tap on a place that has just emptied.
    if (std::ssize(waitingItems()) >= Number) tools().cancelMakeTool(Number);
}

void ToolCreateView::bindLayout(LayoutBinder& layout) {
    RecipeRingView::bindLayout(layout);
    for (int number = 0; auto& place : m_places) {
        // Only this line advances the number; the next two reuse it, so the three names of a place
        // end in the same digit. It has to stay first.
        layout.member(fmt::format("m_waitNode{}", ++number), place.frame);
        layout.member(fmt::format("m_waitInNode{}", number), place.icon);
        layout.member(fmt::format("m_cancelBtn{}", number), place.cancelButton);
    }
    layout.members(BY_NAME(m_queueNode, m_boxBtn, m_buyTouchNode));
    layout.handler("onBoxBtnClick", this, &ToolCreateView::onBoxBtnClick);
    // The template argument must match the number in the handler's name, for it is what
    // cancelMakeTool gets.
    layout.handler("onCancelBtn1Click", this, &ToolCreateView::onCancelBtnClick<1>);
    layout.handler("onCancelBtn2Click", this, &ToolCreateView::onCancelBtnClick<2>);
    layout.handler("onCancelBtn3Click", this, &ToolCreateView::onCancelBtnClick<3>);
    layout.handler("onCancelBtn4Click", this, &ToolCreateView::onCancelBtnClick<4>);
    layout.handler("onCancelBtn5Click", this, &ToolCreateView::onCancelBtnClick<5>);
}

void ToolCreateView::onEnter() {
    // The base draws the work and starts the animation before the guide looks at the workshop.
    RecipeRingView::onEnter();
    GuideController::share()->guideWorkshop();
}

void ToolCreateView::showWork() {
    RecipeRingView::showWork();
    auto waiting = waitingItems();
    // With two items waiting and three places open, places 0 and 1 show items with their cancel
    // buttons, 2 is empty, and 3 and 4 show a lock. Items are tested first, so one that waits is
    // shown whatever openPlaces says.
    for (size_t i = 0; i < m_places.size(); ++i) {
        auto& place = m_places[i];
        place.cancelButton->setVisible(i < waiting.size());
        if (i < waiting.size()) showItem(place.icon, waiting[i], waitingSize);
        else if (int(i) >= openPlaces()) showIcon(place.icon, "iron_lock.png", 56);
        else place.icon->removeAllChildren();
    }
}

/// Offers the material that another screen has led the player here for. He goes back there, and not on to the bag.
void ToolCreateView::offerMaterial(int itemId) {
    m_boxBtn->setVisible(false);
    m_buyTouchNode->setVisible(true);
    // Clears an earlier offer, so that repeated news doesn't stack them.
    m_buyTouchNode->removeAllChildren();
    auto* offer = engine::make<MaterialOffer>(itemId);
    offer->setAnchorPoint({});
    m_buyTouchNode->addChild(offer);
}

// It makes no difference which of the two is hit: make passes on only the item, not the place.
bool ToolCreateView::isDropTarget(Vec2 place) const { return isSeenAt(m_queueNode, place) || isSeenAt(m_make2Node, place); }

bool ToolCreateView::takesMore() const { return hasRoom(); }

void ToolCreateView::previewWaiting(int itemId) {
    // The number of waiting items is the index of the next free place: with two waiting, it is 2.
    // Without room there is no such place, so the check must come first.
    if (hasRoom()) showItem(m_places[waitingItems().size()].icon, itemId, waitingSize)->setGrey(true);
}

void ToolCreateView::tapAt(Vec2 place) {
    if (isSeenAt(m_makeNode, place)) return offerFinish();
    // Looks at the locked places only: with three open, at 3 and 4. Whichever is tapped, the offer
    // is for the next place in order.
    for (int i = openPlaces(); i < waitingPlaces; ++i)
        if (isSeenAt(m_places[size_t(i)].frame, place)) return offerPlace();
    // A tap beside the ring, the row and the offer closes the view; one inside them that hit
    // nothing is ignored.
    if (!isSeenAt(m_touchNode, place) && !isSeenAt(m_queueNode, place) && !isSeenAt(m_buyTouchNode, place)) goBack();
}

void ToolCreateView::offerPlace() {
    auto price = priceOfNextPlace();
    if (!price) return;
    auto* buy = Callback::create(this, [](Object*) {
        Waiting waiting;
        buyNextPlace();
    });
    auto* dialog = YesNoDialog::showResCost(textFor(Text::askForMaterialPlace), buy,
                                            textFor(price->amount <= 0 ? Text::freeNow : Text::buyGoods), price->amount,
                                            price->resource);
    // The count is taken when the dialog opens. If it was 3 and a purchase makes it 4, the
    // condition turns false, and the price shown no longer applies.
    if (dialog) dialog->holdsWhile([places = openPlaces()] { return openPlaces() == places; });  // the next one costs more
}

void ToolCreateView::onBoxBtnClick() { openFromPopup<EquipmentBagView>(); }
