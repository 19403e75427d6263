/*
 * Combines several of one item into one of the next quality, whose id is one higher. Nearly
 * everything on the screen is worked out from `m_itemId`, the item that goes in, so a choice only
 * sets it and redraws. The button plays an animation and starts a timer; the timer hands the item
 * to the controller, and the news of success brings on the celebration, after which a second timer
 * restores the glow. A new choice stops the first timer, while a mere change of counts leaves both
 * running.
 */
#include "game/equipment/bag/MateCreateView.h"

#include "engine/draw/Particles.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/castle/CityFocus.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/equipment/EquipNewUseView.h"
#include "game/equipment/forge/ForgingOdds.h"
#include "game/equipment/News.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/animations/BatchedEffects.h"
#include "game/ui/hints/CCFloatingText.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using namespace actions;

namespace {

// The id must have a row, as the result of the lookup is used unchecked.
int colourOf(int itemId) { return rowFor(itemId)->integer("color"); }

void showName(Label* label, int itemId) {
    label->setString(CCCommonUtils::getNameById(std::to_string(itemId)));
    label->setColor(inkOfQuality(colourOf(itemId)));
}

/// Gives the eight effects of a synthesis, from 1, the hue of a quality: one is dark, two are dull, and one fades into light.
void tint(ParticleSettings& settings, int number, int colour) {
    constexpr Color3 hues[] = {{200, 200, 200}, {40, 255, 40}, {30, 120, 255}, {190, 40, 255}, {255, 90, 0}, {255, 200, 0}};
    // Colours outside the table take the nearest end of it, so the index is always in range.
    Color3 hue = hues[std::clamp(colour, 0, int(std::size(hues)) - 1)];
    // Moves each part of the hue from a grey by a percentage of the way. From 0 by 55 percent,
    // {40, 255, 40} becomes {22, 140, 22}; from 255 by 45 percent it becomes {159, 255, 159}. The
    // sum is done in int, so a step down from a light grey may be negative.
    auto blended = [hue](int grey, int percent, uint8_t alpha) {
        auto mix = [=](uint8_t part) { return uint8_t(grey + (part - grey) * percent / 100); };
        return Color4(mix(hue.r), mix(hue.g), mix(hue.b), alpha);
    };
    settings.startColor.middle = number == 4 ? blended(0, 20, 75) : blended(0, number == 5 || number == 6 ? 55 : 100, 100);
    settings.endColor.middle = number == 6 ? blended(255, 45, 100) : Color4(0, 0, 0, 0);
}

}  // namespace

bool MateCreateView::init(int itemId, MaterialCreateCommand::Mode mode) {
    if (!setLayout("MateCreateView")) return false;
    setTitleName(textFor(Text::combineItems));
    m_itemId = itemId;
    m_mode = mode;
    // Reads the item and the mode, so both are set before it; the drawing and the taps on members
    // then rely on the list.
    findFamily();
    // Each handler keeps its own copy of the index while the shared counter moves on: the first
    // gets 0, the second 1.
    for (size_t index = 0; auto& member : m_members) onTap(member, [this, index = index++] { onMemberTap(index); });
    for (int index = 0; auto& place : m_places) onTap(place, [this, index = index++] { onSlotTap(index); });
    fillBy(&MateCreateView::showState);
    // Changed goods don't go through `showState`, since `select` would call off a combining that
    // waits for its timer.
    refillAfter(this, StateKind::Goods, &MateCreateView::onGoodsChanged);
    observe(News::materialsCombined, &MateCreateView::celebrate);
    return true;
}

void MateCreateView::bindLayout(LayoutBinder& layout) {
    bindNumbered(layout, "m_mateListNode{}", m_members);
    bindNumbered(layout, "m_sprNode{}", m_memberIcons);
    bindNumbered(layout, "m_selectSpr{}", m_productMarks);
    bindNumbered(layout, "m_num{}", m_memberCounts);
    bindNumbered(layout, "m_mplace{}", m_places);
    bindNumbered(layout, "m_mateNode{}", m_inputs);
    bindNumbered(layout, "m_mateName{}", m_inputNames);
    layout.members(BY_NAME(m_mateNode5, m_mateName5, m_popNode, m_textFlyNode, m_bottomNode, m_iconNode1, m_num1Label,
                           m_iconNode2, m_num2Label, m_needLabel, m_crtBtn));
    layout.handler("onClickCrtBtn", this, &MateCreateView::onClickCrtBtn);
}

void MateCreateView::showState() { select(m_itemId); }

int MateCreateView::countOf(int itemId) const {
    bool isMaterial = m_mode == MaterialCreateCommand::Materials;
    // Pieces of equipment are single things with uuids, so their number is the length of a list; a
    // material carries its count itself.
    return isMaterial ? toolOf(itemId).getCNT() : int(equipment().sparePiecesOf(itemId).size());
}

// Colours count from 0, so the last is one less than their number and has nothing above it.
bool MateCreateView::hasNextColour() const { return colourOf(m_itemId) < ForgingOdds::colours - 1; }

/// Lists the items of the family, which share their description.
void MateCreateView::findFamily() {
    auto description = rowFor(m_itemId)->text("description");
    for (auto& [id, row] : *groupFor(m_mode == MaterialCreateCommand::Materials ? "goods" : "equipment"))
        if (CCCommonUtils::castDict(row)->text("description") == description) m_family.push_back(intOf(id));
    std::ranges::sort(m_family);
    // There are six places for members. With the list emptied, `showFamily` hides them all and
    // `gotoWorkShop` falls back on the item itself.
    if (m_family.size() > m_members.size()) m_family.clear();  // these are no family: a colour has one member
}

/// Chooses an item, and calls off what was about to be combined.
void MateCreateView::select(int itemId) {
    m_itemId = itemId;
    // The timer's handler reads `m_itemId` only when it fires, so left running it would combine
    // the newly chosen item.
    unschedule(&MateCreateView::startMateCrt);
    showCounts();
    playCanCrtParticle(0);
}

void MateCreateView::showCounts() {
    showFamily();
    showSlots();
    m_crtBtn->setEnabled(true);
    // Below the highest colour either the button or the hint shows, never both: with three of four
    // held the hint, with four the button. At the highest colour neither does.
    m_crtBtn->setVisible(canCombine());
    m_needLabel->setVisible(hasNextColour() && !canCombine());
    for (auto* part : std::initializer_list<Node*>{m_bottomNode, m_mateNode5, m_mateName5}) part->setVisible(hasNextColour());
    // The highest colour has no product, so nothing below may look one up.
    if (!hasNextColour()) return;

    showInFrame(m_mateNode5, product(), 130);
    showName(m_mateName5, product());
    showInFrame(m_iconNode1, m_itemId, 50);
    showInFrame(m_iconNode2, product(), 50);
    m_num1Label->setString(CC_CMDITOA(countOf(m_itemId)));
    m_num2Label->setString(CC_CMDITOA(countOf(product())));
}

/// Shows the new counts. They stop neither a combining under way nor the sparks around what has come of the last.
void MateCreateView::onGoodsChanged() {
    showCounts();
    auto& timers = Scheduler::shared();
    bool isCombining = timers.isScheduled(this, &MateCreateView::startMateCrt) ||
                       timers.isScheduled(this, &MateCreateView::playCanCrtParticle);
    bool isGlowing = !m_popNode->getChildren().empty();
    // Children of `m_popNode` are the sign of a glow. It is redrawn only when it disagrees with
    // the counts: going from 4 held to 3 removes it, while going from 4 to 9 leaves it playing
    // without a restart.
    if (!isCombining && isGlowing != canCombine()) playCanCrtParticle(0);
}

void MateCreateView::showFamily() {
    for (size_t i = 0; i < m_members.size(); ++i) {
        m_members[i]->setVisible(i < m_family.size());
        if (i >= m_family.size()) continue;
        showInFrame(m_memberIcons[i], m_family[i], 80);
        m_memberCounts[i]->setString(CC_CMDITOA(countOf(m_family[i])));
        // The mark stands on what will come out, not on what goes in. If the product is not in the
        // family, no member is marked.
        m_productMarks[i]->setVisible(m_family[i] == product());
    }
}

void MateCreateView::showSlots() {
    for (int i = 0; i < needed; ++i) {
        m_inputs[i]->removeAllChildren();
        m_inputNames[i]->setString("");
        if (!hasNextColour()) continue;
        // The first places fill up and the rest invite the player to get more: with 3 held, places
        // 0 to 2 show the item and place 3 the other icon.
        if (i < countOf(m_itemId)) {
            showInFrame(m_inputs[i], m_itemId, 100);
            showName(m_inputNames[i], m_itemId);
        } else {
            showIcon(m_inputs[i], "Forging_jiahao.png", 56);
        }
    }
}

// Clears the node first, so it also serves to take the glow away when there is too little to
// combine. The argument is there for the scheduler and is not used.
void MateCreateView::playCanCrtParticle(float) {
    m_popNode->removeAllChildren();
    if (!canCombine()) return;
    for (float y : {149.f, -144.f}) addBatchedEffects(m_popNode, "UIGlow_UD", 3, {0, y});
    for (float x : {146.f, -146.f}) addBatchedEffects(m_popNode, "UIGlow_LR", 3, {x, 5});
}

void MateCreateView::playEndCrtParticle() {
    constexpr int royal = 4, legendary = 5;
    // Colour 4 adds two effects to the eight of every synthesis, and colour 5 adds a third between
    // them.
    int colour = colourOf(product());
    Vec2 place = m_mateNode5->getPosition();
    m_popNode->removeAllChildren();
    if (colour >= royal) addBatchedEffect(m_popNode, "LevelUp_1", place);
    if (colour >= legendary) addBatchedEffect(m_popNode, "LevelUp_6", place);
    if (colour >= royal) addBatchedEffect(m_popNode, "LevelUp_7", place);
    for (int number = 1; number <= 8; ++number) {
        auto* effect = addBatchedEffect(m_popNode, fmt::format("Synthesis_{}", number), place);
        if (!effect) continue;
        effect->setScale(1.5f);
        tint(effect->settings, number, colour);
    }
    m_mateNode5->runAction(sequence({scaleTo(0.25f, 1.4f), delay(0.1f), scaleTo(0.25f, 1)}));
}

// Takes `product()` for what was made, so the selection must still be the item that was combined.
// The late glow wipes out the sparks and returns only if enough is left for another round.
void MateCreateView::celebrate() {
    constexpr int fontSize = 23;
    showCounts();
    playEndCrtParticle();
    scheduleOnce(&MateCreateView::playCanCrtParticle, 1.25f);
    CCCommonUtils::flyUiResText(textFor(Text::materialPlusOne, CCCommonUtils::getNameById(std::to_string(product()))),
                                m_textFlyNode, {}, inkOfQuality(colourOf(product())), FloatingTypeEnum::RiseNumber, fontSize);
    // Without a family, or with the product outside it, there is no member to fly the number from.
    if (auto member = std::ranges::find(m_family, product()); member != m_family.end())
        CCCommonUtils::flyUiResText("+1", m_members[member - m_family.begin()], {}, {0, 255, 0}, FloatingTypeEnum::RiseNumber,
                                    fontSize);
}

/// Makes the tapped item the product.
void MateCreateView::onMemberTap(size_t index) {
    if (index == 0) CCCommonUtils::flyWarning(textFor(Text::lowestQualityMaterial));
    // The product is one above the choice, so the member before the tapped one is chosen: a tap on
    // index 3 selects index 2. The lowest has none before it, so it is chosen itself after the
    // warning.
    select(m_family[index == 0 ? 0 : index - 1]);
}

/// Leads from an empty place to where the player gets more.
void MateCreateView::onSlotTap(int index) {
    // Filled places don't react: with 2 held, places 0 and 1 do nothing, while 2 and 3 lead on.
    if (!hasNextColour() || index < countOf(m_itemId)) return;
    if (m_mode == MaterialCreateCommand::Materials) gotoWorkShop();
    else openFullView(EquipNewUseView::create(equipment().getKind(m_itemId).site));
}

void MateCreateView::gotoWorkShop() {
    // Seeks the lowest quality of the family, from which the higher ones can be combined.
    seekInWorkshop(News::materialSought, boxed(m_family.empty() ? m_itemId : m_family.front()));
}

void MateCreateView::onClickCrtBtn() {
    playSoundEffect("currency");
    // Disabled until the timer fires, so that a second tap can't start the combining again within
    // the half second.
    m_crtBtn->setEnabled(false);
    getAnimationManager()->play("Create");
    m_popNode->removeAllChildren();
    for (auto& input : m_inputs) addBatchedEffectsAt(m_popNode, "Crown", 4, input);
    addBatchedEffectsAt(m_popNode, "CollectionIn", 8, m_mateNode5);
    scheduleOnce(&MateCreateView::startMateCrt, 0.5f);
}

void MateCreateView::startMateCrt(float) {
    m_crtBtn->setEnabled(true);  // the request blocks the screen
    m_popNode->removeAllChildren();
    // Nothing is shown as made yet; `celebrate` waits for the news.
    equipment().startMaterialCreate(m_itemId, m_mode);
}
