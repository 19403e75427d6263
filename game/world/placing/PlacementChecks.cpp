/*
 * Two popups that show what a thing placed on a tile will cost and send the order for it. Each
 * init keeps the tile index, loads its layout so that bindLayout can bind labels and buttons, and
 * then fills them from the alliance's and the player's state. The buttons lead to an order method,
 * which sends a command with the tile index and, in its callback, leaves the open views together.
 */
#include "game/world/placing/PlacementChecks.h"

#include "game/alliance/AllianceRules.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"
#include "game/world/commands/PlacementCommands.h"

using namespace engine;

namespace {

// Marks a price that can't be paid by colour alone; no button is disabled here. Owning exactly the
// price is enough: 500 owned for 500 stays white, 499 does not.
void showPrice(Label& label, int64_t price, int64_t owned) {
    label.setString(CC_CMDITOA(price));
    label.setColor(owned < price ? missingInkColor : white);
}

}  // namespace

bool TerritoryCheckTile::init(int point, const std::string& flag) {
    m_point = point;
    m_flag = flag;
    if (!setLayout("alliance_smalltower.csb")) return false;
    fillBy(&TerritoryCheckTile::setBanner);
    // These are the kinds of state that setBanner reads: the player's gold, and the alliance's
    // points and banner counts.
    refillAfter(this, StateKind::Resources | StateKind::Alliance);
    return true;
}

void TerritoryCheckTile::bindLayout(LayoutBinder& layout) {
    layout.member("rongyao_dianshu", m_points);
    layout.member("zuanshi_shu", m_gold);
    layout.member("jianzao_qizi", m_number);
    layout.member("Text_shaota", m_count);
    layout.handler("onClose", this, &TerritoryCheckTile::closeSelf);
    layout.handler("onPayWithPoints", this, &TerritoryCheckTile::payWithPoints);
    layout.handler("onPayWithGold", this, &TerritoryCheckTile::payWithGold);
}

void TerritoryCheckTile::setBanner() {
    showPrice(*m_points, priceOfBanner(), ownAlliance().alliancepoint);
    showPrice(*m_gold, goldForBanner(), player().gold);
    // The title numbers the banner about to be built, the count below those that stand: with 3
    // standing they show 4 and 3.
    m_number->setString(textFor(Text::bannerNumber, std::to_string(ownAlliance().flagNum + 1)));
    m_count->setString(
        textFor(Text::bannersOfMaximum, std::to_string(ownAlliance().flagNum), std::to_string(ownAlliance().flagBuildAllMax)));
}

// Both pay buttons end here; the flag picks the sound and tells the server which purse to charge.
void TerritoryCheckTile::order(bool withGold) {
    playSoundEffect(withGold ? "diamonds" : "currency");
    sendAndWait(new WorldTerritoryBannerCreateCommand(m_point, m_flag, withGold), this, [this](Object*) { leaveAllViews(this); });
}

bool AllianceBossCheckTile::init(int point) {
    m_point = point;
    if (!setLayout("allance_BOSS.csb")) return false;
    // Must follow setLayout, since it writes to labels that bindLayout has bound.
    setBoss();
    closeOnTapOutside(m_panel);
    return true;
}

void AllianceBossCheckTile::bindLayout(LayoutBinder& layout) {
    layout.member("Image_1", m_panel);
    layout.member("Image_3", m_picture);
    layout.member("Text_2", m_name);
    layout.member("Text_4", m_price);
    layout.handler("onClose", this, &AllianceBossCheckTile::closeSelf);
    layout.handler("onCall", this, &AllianceBossCheckTile::order);
}

void AllianceBossCheckTile::setBoss() {
    auto& boss = *rowFor(ownAlliance().bossId);
    m_name->setString(textFor(boss.text("name")));
    m_price->setString(CC_CMDITOA(ownAlliance().bossPrice));
    showIcon(m_picture, "icon_" + boss.text("monster") + ".png", 130);
}

void AllianceBossCheckTile::order() {
    // The boss item's uuid is read at the tap, not when the popup opened, and travels as text.
    sendAndWait(new WorldAllianceBossCreateCommand(m_point, std::to_string(ownAlliance().bossItemUuid)), this,
                [this](Object*) { leaveAllViews(this); });
}
