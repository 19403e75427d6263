/*
 * Draws the pieces a lord wears and answers taps on their places. One class serves two cases: with
 * `m_other` null it reads the player's own equipment and leads to changing it, otherwise it reads
 * the other lord's data and just names the pieces. Each refresh rebuilds the places from
 * `wornItems`, then moves the glow that points to a place worth attention. A change of equipment
 * or buildings in the state brings a refresh.
 */
#include "game/lord/profile/EquipmentSlots.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Switches.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipNewUseView.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr int crystalSite = EquipmentInfo::longSite;
constexpr int castleForCrystals = 15;
constexpr float pieceSize = 90;

bool hasCrystalSite() { return CCCommonUtils::isSwitchOn(state().generalConfigText); }
// Sites below the crystal's are open to anyone, the crystal's depends on a switch in the server's
// settings, and any beyond it stay closed.
bool isOpen(int site) { return site < crystalSite || (site == crystalSite && hasCrystalSite()); }

/// Whether the player has to enlarge his castle before he may wear anything there.
bool awaitsCastle(int site) { return site == crystalSite && city().getMainCityLv() < castleForCrystals; }

std::string emptyPicture(int site, bool isSecret) {
    // Has no name for a site beyond the crystal's. `showEmpty` is called for open sites alone,
    // which keeps the index within the list.
    constexpr const char* names[] = {"weapons", "peeping", "clothes", "trousers", "shoes", "ring", "long"};
    return fmt::format("icon_{}{}.png", names[site], isSecret || site == crystalSite ? "_close" : "");
}

}  // namespace

EquipmentSlots::EquipmentSlots(PlayerInfo* other) : m_other(other) {
    setLayout("GeneralEquipSlots");
    setAnchorPoint({});
    for (int site = 0; site < int(m_slots.size()); ++site) onTap(slotOf(site), [=, this] { onSlotTap(site); });
    fillBy(&EquipmentSlots::refresh);
    // Buildings count as well as equipment, since the castle's level decides on the lock and the
    // red dot of the crystal site.
    refillAfter(this, StateKind::Equipment | StateKind::Buildings);
}

void EquipmentSlots::bindLayout(LayoutBinder& layout) {
    // The layout numbers its places from 1 while sites count from 0, so site 0 is bound to
    // `m_eBgSpr1` and `m_equipNode1`.
    for (int number = 1; auto& slot : m_slots) {
        layout.member(fmt::format("m_eBgSpr{}", number), slot.ground);
        layout.member(fmt::format("m_equipNode{}", number), slot.holder);
        layout.member(fmt::format("m_red{}Pt", number), slot.redDot);
        layout.member(fmt::format("m_eLvBg{}", number), slot.levelGround);
        layout.member(fmt::format("m_equipLabel{}", number), slot.level);
        ++number;
    }
    layout.members(BY_NAME(m_particle7, m_lockL, m_receiveGlow, m_equipTipNode, m_equipTipLabel));
}

void EquipmentSlots::refresh() {
    onRefreshEquip();
    updateEquipTips();
}

std::map<int, int> EquipmentSlots::wornItems() const {
    std::map<int, int> worn;
    auto wear = [&](int itemId) {
        // An id whose kind is unknown comes back with id 0 and is left out. If two pieces share a
        // site, the later one replaces the earlier.
        if (auto& kind = equipment().getKind(itemId); kind.id != 0) worn[kind.site] = itemId;
    };
    if (!m_other) std::ranges::for_each(equipment().m_wornEquipMap, wear, &EquipmentController::Pieces::value_type::second);
    else if (m_other->showEquip) std::ranges::for_each(m_other->equip, wear);
    return worn;
}

void EquipmentSlots::onRefreshEquip() {
    // `showPiece` adds the glitter again on each refresh, so without this it would pile up.
    m_particle7->removeAllChildren();
    auto worn = wornItems();
    // The lock shows for anyone while the crystal site is switched off. If it is on, the lock
    // shows in the player's own profile while his castle is too low, unless he already wears a
    // piece there.
    m_lockL->setVisible(!hasCrystalSite() || (!m_other && awaitsCastle(crystalSite) && !worn.contains(crystalSite)));
    for (int site = 0; site < int(m_slots.size()); ++site) {
        auto& slot = m_slots[site];
        bool isWorn = worn.contains(site);
        slot.holder->removeAllChildren();
        slot.level->setVisible(isWorn);
        slot.levelGround->setVisible(isWorn);
        // The dot has two meanings: on a worn piece it asks about powering up, on an empty place
        // whether there is something to put on. Another lord's places have none.
        slot.redDot->setVisible(!m_other && isOpen(site) && !awaitsCastle(site) &&
                                (isWorn ? equipment().IsEquipBySiteAndPowerUp(site) : equipment().IsExsitRealEquipBySite(site)));
        // A piece that is worn is shown even on a closed site; a closed site without one keeps an
        // empty holder.
        if (isWorn) showPiece(site, worn[site]);
        else if (isOpen(site)) showEmpty(site);
    }
}

void EquipmentSlots::showPiece(int site, int itemId) {
    auto& kind = equipment().getKind(itemId);
    auto& slot = m_slots[site];
    equipment().addParticleByEqId(showInFrame(slot.holder, itemId, pieceSize), itemId);
    slot.level->setString(levelText(kind.level));
    if (site == crystalSite) showCrystalGlitter(m_particle7, kind.color);
}

void EquipmentSlots::showEmpty(int site) {
    m_slots[site].holder->addChild(CCLoadSprite::createSprite(emptyPicture(site, m_other && !m_other->showEquip)));
}

/// Lets the first place glow for which the player should forge something.
void EquipmentSlots::updateEquipTips() {
    m_receiveGlow->setVisible(false);
    // For another lord the loop doesn't run at all, so the glow stays hidden. The crystal site is
    // left out of the search.
    for (int site = 0; site < crystalSite && !m_other; ++site) {
        if (!equipment().isShowEquipTips(site)) continue;
        m_receiveGlow->setVisible(true);
        return m_receiveGlow->setPosition(slotOf(site)->getParent()->getPosition());
    }
}

void EquipmentSlots::onSlotTap(int site) {
    if (!m_other) playSoundEffect("currency");
    // Being closed is checked before the profile's kind, so both branches below can count on an
    // open site.
    if (!isOpen(site)) CCCommonUtils::flyWarning(textFor(Text::equipmentPlaceClosed));
    else if (m_other) onShowEquipTip(site);
    else onClickEquip(site);
}

void EquipmentSlots::onClickEquip(int site) {
    if (awaitsCastle(site)) return CCCommonUtils::flyWarning(textFor(Text::equipmentPlaceNeedsCastle));
    openFullView(EquipNewUseView::create(site));
    // The name matches the one for which `GeneralsPopupView::getGuideNode` returns the first
    // place.
    tellGuide("General_arm");
}

void EquipmentSlots::onShowEquipTip(int site) {
    // This must come before the look-up: `wornItems` is empty for a lord who hides his equipment,
    // and the tap would pass for one on an empty place.
    if (!m_other->showEquip) return CCCommonUtils::flyWarning(textFor(Text::equipmentIsHidden));
    auto worn = wornItems();
    // A tap on an empty place also hides the name left by an earlier tap.
    m_equipTipNode->setVisible(worn.contains(site));
    if (!worn.contains(site)) return;
    m_equipTipLabel->setString(CCCommonUtils::getNameById(CC_ITOA(worn[site])));
    // Even sites put the name at x -72 and odd ones at 72, so site 2 gives -72 and site 3 gives
    // 72. The height is that of the tapped place.
    m_equipTipNode->setPosition(site % 2 == 0 ? -72 : 72, slotOf(site)->getParent()->getPositionY());
}
