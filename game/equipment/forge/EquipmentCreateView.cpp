/*
 * Presents one recipe with the ingredients, chances and price that Forging works out, then starts
 * the forging or offers to finish the piece in the forge for gold. showState is the full refresh:
 * it stores m_showsOwnWork and m_ingredients, and the show methods after it draw from these two.
 * It runs again when goods change, when forging begins and when the second tick finds that
 * m_showsOwnWork no longer matches the queue. That mismatch is how the view learns that its piece
 * is finished, so updating the flag elsewhere would swallow the closing animation.
 */
#include "game/equipment/forge/EquipmentCreateView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/castle/CityFocus.h"
#include "game/common/Items.h"
#include "game/common/Resources.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/ForgingOdds.h"
#include "game/equipment/News.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/City.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/animations/BatchedEffects.h"
#include "game/ui/dialogs/FinishNow.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/TextColors.h"

using namespace engine;
using namespace actions;

namespace {

// The cells are laid from 0 to 500 and the frame moves from -250 to 250, so the two count from
// different origins but must share this step.
constexpr float colourStep = 100;

void pulse(Node* picture) { picture->runAction(repeatForever(sequence({fadeTo(0.5f, 120), fadeTo(0.5f, 255)}))); }

}  // namespace

bool EquipmentCreateView::init(int equipmentId) {
    if (Forging::buildingKey() == 0 || !setLayout("EquipmentCreateView")) return false;
    setTitleName(textFor(Text::forgeTitle));
    m_equipmentId = equipmentId;
    showRecipe();

    // The first slot tells where materials come from. The others lead into the workshop for what they lack.
    onTap(m_mateNodes.front(), [] { openPopup(PromoteInfoView::create(PromoteInfoView::Materials)); });
    for (size_t slot = 1; slot < m_mateNodes.size(); ++slot) onTap(m_mateNodes[slot], [this, slot] { fetchMaterial(slot); });
    onTap(m_resIconNode, [] { openPopup(PromoteInfoView::create(PromoteInfoView::Steel)); });
    fillBy(&EquipmentCreateView::showState);
    refillAfter(this, StateKind::Goods, &EquipmentCreateView::onGoodsChanged);
    observe(News::forgingBegan, &EquipmentCreateView::onForgingBegun);
    everySecond(&EquipmentCreateView::onSecond);
    return true;
}

void EquipmentCreateView::bindLayout(LayoutBinder& layout) {
    bindNumbered(layout, "m_mate{}BG", m_slots);
    bindNumbered(layout, "m_mateNode{}", m_mateNodes);
    bindNumbered(layout, "m_mateLabel{}", m_mateLabels);
    m_ranges.bind(layout, "m_msg{}Label", "m_msg{}Label_1", 4);
    layout.members(BY_NAME(m_equipLabel, m_particleNode, m_newEIconNode, m_baseSlot, m_resEIconNode, m_colorBarNode, m_rectSpr,
                           m_guide1Node, m_guide2Node, m_popNode, m_resIconNode, m_resNumLabel, m_costLabel, m_timeLabel,
                           m_equipCrtBtn));
    layout.member("zhuangbei_lv001", m_levelLabel);
    layout.handler("onHelpBtnClick", this, &EquipmentCreateView::onHelpBtnClick);
    layout.handler("onClickEquipCrtBtn", this, &EquipmentCreateView::onClickEquipCrtBtn);
}

Node* EquipmentCreateView::getGuideNode(std::string_view name) const {
    if (name == "FR3_3") return m_equipCrtBtn;
    Node* anchor = name == "FR3_1" ? m_guide1Node.get() : name == "FR3_2" ? m_guide2Node.get() : nullptr;
    if (anchor) anchor->setVisible(true);  // the tutorial points at nothing that is hidden
    return anchor;
}

// The view leaves only in the completion, once the fade is over. If another popup is in front by
// then, the view stays and opens again, but just when the fade is still the current animation, so
// that a different one started meanwhile isn't cut off.
void EquipmentCreateView::playClose() {
    getAnimationManager()->setCompletion([this] {
        if (popups().getCurrentPopupView() == this) leaveView(this);
        else if (getAnimationManager()->current() == "FadeOut") playOpen();  // a popup has come in between
    });
    getAnimationManager()->play("FadeOut");
}

void EquipmentCreateView::playOpen() {
    // Drops what playClose has set, else the end of the opening animation could run it and close
    // the view.
    getAnimationManager()->setCompletion(nullptr);
    getAnimationManager()->play(isOwnWorkRunning() ? "Start" : "FadeIn");
}

void EquipmentCreateView::onEnter() {
    showShortcut(ToBag);
    playOpen();
}

const EquipmentInfo& EquipmentCreateView::recipe() const { return equipment().getKind(m_equipmentId); }

// A piece of the recipe's family counts in whichever colour, and one whose time has run out no
// longer counts even while it is still in the queue.
bool EquipmentCreateView::isOwnWorkRunning() const {
    auto work = Forging::work();
    return work && work->makes(m_equipmentId) && work->secondsLeft > 0;
}

// Runs once, from init. It appends the colour cells so that each stands at the index of its
// colour, which showOdds relies on; a second call would add six more.
void EquipmentCreateView::showRecipe() {
    m_equipLabel->setString(textFor(recipe().name));
    m_levelLabel->setString(levelText(recipe().level));
    showIcon(m_newEIconNode, CCCommonUtils::getIcon(m_equipmentId), 130);
    m_baseSlot->setVisible(recipe().sonEquipment > 0);
    for (int colour = 0; colour < ForgingOdds::colours; ++colour) {
        auto& cell = m_colorCells.emplace_back(EquipColorCell::create(colour));
        cell->setPosition(colourStep * float(colour), 0);
        m_colorBarNode->addChild(cell);
    }
}

void EquipmentCreateView::showState() {
    m_showsOwnWork = isOwnWorkRunning();
    // While the view's own piece is in the forge, the server's list is shown; where it gave none,
    // the best that the player holds now is shown instead.
    auto used = m_showsOwnWork ? Forging::usedIngredients(recipe()) : std::nullopt;
    m_ingredients = used.value_or(Forging::bestIngredients(recipe()));
    showIngredients();
    showOdds();
    showPrice();
    showButton();
    // Cleared first, or each refresh would lay another fire over the last.
    m_particleNode->removeAllChildren();
    if (m_showsOwnWork) addBatchedEffects(m_particleNode, "EquipmentFire", 3);
}

/// Shows the ingredients. What has gone into the forge glows; what is still in the bag tells how many there are.
void EquipmentCreateView::showIngredients() {
    constexpr float slotStep = 120;
    m_resEIconNode->removeAllChildren();
    if (m_ingredients.baseId != 0) pulse(showInFrame(m_resEIconNode, m_ingredients.baseId, 80));

    auto families = Forging::familiesOf(recipe());
    for (size_t i = 0; i < m_slots.size(); ++i) {
        m_slots[i]->setVisible(i < families.size());
        if (i >= families.size()) continue;
        // A list from the server may be shorter than the families, hence the check. A missing
        // material is shown by the first item of its family.
        int chosen = i < m_ingredients.materials.size() ? m_ingredients.materials[i] : 0,
            shown = chosen != 0 ? chosen : families[i];
        // Centres the row: three families stand at -120, 0 and 120, four at -180, -60, 60 and 180.
        m_slots[i]->setPositionX(slotStep * (float(i) - float(families.size() - 1) / 2));
        auto* icon = showInFrame(m_mateNodes[i], shown, 80);
        if (m_showsOwnWork) pulse(icon);
        int held = toolOf(shown).getCNT();
        m_mateLabels[i]->setString(m_showsOwnWork ? "" : shareText(held, 1));
    }
}

/// Shows the chances, with a frame around the likeliest colour. The properties reach from those of the worst that may come to
/// those of the best.
void EquipmentCreateView::showOdds() {
    auto odds = Forging::oddsOf(recipe(), m_ingredients);
    for (size_t colour = 0; colour < odds.size(); ++colour) m_colorCells[colour]->setOdds(odds[colour]);
    int likeliest = int(std::ranges::max_element(odds) - odds.begin());
    // The frame moves only on a change, so that refreshes don't restart its growing; the -1 at the
    // start makes the first call move it.
    if (std::exchange(m_likeliest, likeliest) != likeliest) moveFrameTo(likeliest);
    auto mayCome = std::ranges::find_if(odds, [](float chance) { return chance > 0; });
    // With chances of 0, 0, 30, 50, 15 and 5 the worst is colour 2. If the recipe has no version
    // of it, the ranges stay as they were.
    int worst = mayCome == odds.end() ? 0 : int(mayCome - odds.begin());
    if (auto* version = Forging::versionOf(recipe(), worst)) m_ranges.showRanges(*version, recipe());
}

void EquipmentCreateView::moveFrameTo(int colour) {
    m_rectSpr->setPositionX(colourStep * (float(colour) - float(ForgingOdds::colours - 1) / 2));
    m_rectSpr->stopAllActions();
    m_rectSpr->setScale(0.1f);
    m_rectSpr->runAction(scaleTo(0.5f, 1));
}

void EquipmentCreateView::showPrice() {
    // The work is read here without a check, so m_showsOwnWork must have been matched with the
    // queue just before, as showState and onSecond do.
    m_timeLabel->setString(CC_SECTOA(m_showsOwnWork ? Forging::work()->secondsLeft : Forging::secondsFor(recipe())));
    auto price = Forging::priceOf(recipe());
    if (!price) return;
    int64_t held = CCCommonUtils::getCurResourceByType(price->resource);
    if (m_resIconNode->getChildren().empty()) showIcon(m_resIconNode, CCCommonUtils::getResourceIconByType(price->resource), 48);
    m_resNumLabel->setString(CC_CMDITOA(held));
    m_resNumLabel->setColor(held < price->amount ? missingColor : white);
    m_costLabel->setString("/" + CC_CMDITOA(price->amount));
}

void EquipmentCreateView::showButton() {
    bool canForge = equipment().isEnoughMakeEquip(m_equipmentId);
    m_equipCrtBtn->setEnabled(m_showsOwnWork || canForge);
    m_equipCrtBtn->setTitle(m_showsOwnWork ? textFor(Text::speedUp) : canForge ? textFor(Text::forgeEquipment) : whatIsMissing());
}

// Materials are named before the resource, which is left as the reason only when a price is known
// and no slot is 0.
std::string EquipmentCreateView::whatIsMissing() const {
    auto price = Forging::priceOf(recipe());
    if (!price || std::ranges::count(m_ingredients.materials, 0) > 0) return textFor(Text::notEnoughMaterials);
    return textFor(Text::resourceIsShort, CCCommonUtils::getResourceNameByType(price->resource));
}

// Without a change of state only time, price and button are renewed. On a change everything is
// redrawn, and the finishing effects follow only if the work has ended, not if it has begun.
void EquipmentCreateView::onSecond() {
    if (m_showsOwnWork == isOwnWorkRunning()) {
        showPrice();
        return showButton();
    }
    showState();
    if (m_showsOwnWork) return;
    getAnimationManager()->play("End");
    addBatchedEffectsAt(m_popNode, "CardOut", 8, m_newEIconNode);
}

/// Shows what can be forged now. When the view's own work has ended meanwhile, `onSecond` has that to show.
void EquipmentCreateView::onGoodsChanged() {
    if (m_showsOwnWork == isOwnWorkRunning()) showState();
}

void EquipmentCreateView::onForgingBegun() {
    showState();
    getAnimationManager()->play("Start");
    if (m_ingredients.baseId != 0) addBatchedEffectsAt(m_popNode, "Crown", 4, m_baseSlot);
    for (auto& slot : m_slots)
        if (slot->isVisible()) addBatchedEffectsAt(m_popNode, "Crown", 4, slot);
    addBatchedEffectsAt(m_popNode, "CollectionIn", 8, m_newEIconNode);
}

void EquipmentCreateView::onClickEquipCrtBtn() {
    tellGuide("FR3_3");
    // A piece in the queue stands in the way of a new one even if it is of another recipe; the
    // question then tells which case it is.
    if (Forging::work()) return offerSpeedUp(m_showsOwnWork ? Text::askToFinishNow : Text::askToFinishForging);

    auto* onYes = Callback::create(this, &EquipmentCreateView::forge);
    auto& base = equipment().getKind(m_ingredients.baseId);
    if (player().level < recipe().level) YesNoDialog::show(textFor(Text::askToForgeUnwearable), onYes);
    else if (base.id == 0) forge();
    else
        YesNoDialog::show(textFor(Text::askToConsumeEquipment, CCCommonUtils::getColorName(base.color), textFor(base.name),
                                  std::to_string(base.level)),
                          onYes);
}

// Needs work in the queue. The time is asked for anew through a function tied to the piece at
// hand, so once that is done or another has taken its place, it gives 0 and not the other's time.
void EquipmentCreateView::offerSpeedUp(const char* question) {
    auto secondsLeft = [itemId = Forging::work()->itemId] {
        auto work = Forging::work();
        return work && work->itemId == itemId ? work->secondsLeft : 0;
    };
    auto* onYes = Callback::create(this, [](Object*) { Forging::speedUp(); });
    askToFinishNow(secondsLeft, WorkPrice::Full, onYes, question);
}

void EquipmentCreateView::forge() {
    Waiting waiting;
    equipment().startCreateEquipment(std::to_string(m_equipmentId));
}

// Only a slot shown as missing leads on. Outside the view's own work the ingredients come from
// bestIngredients, with one entry for each family, so the slot also fits as an index into
// familiesOf.
void EquipmentCreateView::fetchMaterial(size_t slot) {
    bool isMissing = !m_showsOwnWork && slot < m_ingredients.materials.size() && m_ingredients.materials[slot] == 0;
    if (!isMissing) return;
    auto* need = Dictionary::create();
    need->set("itemId", Forging::familiesOf(recipe())[slot]);
    need->set("equipId", m_equipmentId);
    seekInWorkshop(News::materialSoughtForPiece, need);
}

void EquipmentCreateView::onHelpBtnClick() { CCCommonUtils::showHelpShiftFAQ(HelpTopic::Forge); }
