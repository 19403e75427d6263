/*
 * Fills the two views that a search result opens. For a player it offers his profile or a mail,
 * and either choice closes the popup. For an alliance it dresses up an AllianceCardView: setUp
 * loads the layout and takes the alliance, and then flames and torches are added to the buttons
 * and nodes that the layout has bound.
 */
#include "game/unopened/alliance/search/SearchResultViews.h"

#include "game/alliance/AllianceManager.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/mail/MailOpening.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

/// Flames along one edge, which reaches from its middle by `spread` to either side.
void addFlames(Node* button, std::string_view name, Vec2 middle, Vec2 spread) {
    constexpr int layers = 5;
    // The factor 2 below turns the spread back into the whole edge. A button 200 wide has a spread
    // of 100, so each layer gets 0.3 × 2 × 100 = 60 particles along such an edge.
    constexpr float flamesPerUnit = 0.3f;
    for (int layer = 1; layer <= layers; ++layer) {
        auto* flames = ParticleController::createParticle(fmt::format("{}{}", name, layer), middle,
                                                          int(flamesPerUnit * 2 * (spread.x + spread.y)));
        // A layer whose effect cannot be made is left out, and the others still burn.
        if (!flames) continue;
        flames->settings.positionSpread = spread;
        button->addChild(flames);
    }
}

void addFireBorder(Node* button) {
    auto [width, height] = button->getContentSize();
    auto* glow = CCLoadSprite::createScale9Sprite("sel_general.png");
    glow->setContentSize({width + 30, height + 30});
    glow->setPosition(width / 2, height / 2);
    button->addChild(glow);
    // On a button of 200 by 80 the lower and upper edges burn at y = -3 and y = 77, and the sides
    // at x = 0 and x = 200 around y = 40.
    for (float y : {-3.f, height - 3}) addFlames(button, "ShowFire_", {width / 2, y}, {width / 2, 0});
    for (float x : {0.f, width}) addFlames(button, "ShowFireUp_", {x, height / 2}, {0, height / 2});
}

}  // namespace

bool SearchPlayerInfoBtnView::init(PlayerSearchInfo* player) {
    if (!setLayout("SearchPlayerInfoBtnView")) return false;
    m_player = player;
    showFitted(m_nameLabel, player->name);
    // The obstacle is worked out once, when the popup is set up.
    offer(m_mailBtn, MailOpening::obstacleToWriteTo(player->uid));
    closeOnTapOutside(m_bg);
    return true;
}

void SearchPlayerInfoBtnView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_nameLabel, m_mailBtn));
    layout.handler("onClickViewBtn", this, &SearchPlayerInfoBtnView::onClickViewBtn);
    layout.handler("onClickMailBtn", this, &SearchPlayerInfoBtnView::onClickMailBtn);
}

void SearchPlayerInfoBtnView::onClickViewBtn() {
    closeSelf();
    RoleInfoView::createInfoByUid(m_player->uid);
}

void SearchPlayerInfoBtnView::onClickMailBtn() {
    closeSelf();
    MailOpening::openMailDialogViewFirst(m_player->name, m_player->uid);
}

bool SearchAllianceInfoView::init(AllianceInfo* alliance) {
    if (!setUp("SearchAllianceInfoView", alliance)) return false;
    for (auto& button : {m_joinAlliance, m_applyBtn}) addFireBorder(button);
    lightLivelyTorches({m_fireNode1, m_fireNode2});
    return true;
}

void SearchAllianceInfoView::bindLayout(LayoutBinder& layout) {
    // The base binds the card's own parts, among them the two buttons that init sets on fire, so
    // this call must stay.
    AllianceCardView::bindLayout(layout);
    layout.members(BY_NAME(m_fireNode1, m_fireNode2));
}

// Nothing is fetched here; the flag only marks the manager's list as out of date.
void SearchAllianceInfoView::onApplicationChanged() { alliances().allianceListStale = true; }
