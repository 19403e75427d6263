/*
 * Shows what may be done with one member, as buttons around his portrait. The portrait flies in
 * from the point where the view was called up; only then are the buttons filled in and faded in. A
 * tap passes through choose() to run(), unless the view is closing. News of the state or of the
 * members rebuilds the buttons, and a change of rank also plays an animation with badges, lights
 * and crowns. Closing sends the portrait back to where it came from.
 */
#include "game/alliance/members/AllianceManagerFunView.h"

#include "engine/scene/Actions.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "game/base/News.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"

using namespace engine;
using namespace engine::actions;

namespace {

class MemberButton : public CCAniNode {
public:
    MemberButton(const MemberAction& action, bool isGrey) {
        setLayout("AllianceMemberButton");
        setAnchorPoint({0.5f, 0.5f});
        CCCommonUtils::setSpriteGray(showIcon(m_btnNode, action.picture, 72), isGrey);
        m_nameText->setString(action.label);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_btnNode, m_nameText)); }

    CCSafeObject<Node> m_btnNode;
    CCSafeObject<Label> m_nameText;
};

// Rank 4 gives "icon_Alliance_04.png". The zero is fixed, so this suits ranks of one digit.
SpriteFrame* badgeOf(int rank) { return CCLoadSprite::getSF(fmt::format("icon_Alliance_0{}.png", rank)); }

}  // namespace

bool AllianceManagerFunView::init(AllianceInfoMember* member, Vec2 startPoint, int palace, bool inviteMode) {
    if (!member || !setLayout("AllianceManagerFunView")) return false;
    m_member = member;
    m_startPoint = startPoint;
    m_inviteMode = inviteMode;
    m_palace = palace;
    setModelLayerOpacity(220);
    // The same node serves twice: a tap on it asks for the member's information, a tap beside it
    // closes the view.
    onTap(m_clickNode, [this] { choose(AllianceButtonState::ButtonInfo); });
    closeOnTapOutside(m_clickNode, &AllianceManagerFunView::playFadeOut);
    alliances().closeWithMembership(this);
    showPortrait(m_head, member->uid, member->pic, member->picVer, 110);
    m_icon->addChild(m_head);
    // The view is not running yet, so this sets the badges only; the buttons wait for
    // playFadeIn().
    showPresentRank();
    follow(News::freshState, &AllianceManagerFunView::refresh);
    follow(News::membersCame, &AllianceManagerFunView::showPresentRank);
    observe(News::warehouseChecked, &AllianceManagerFunView::checkIfStorage);
    return true;
}

void AllianceManagerFunView::bindLayout(LayoutBinder& layout) {
    static constexpr std::string_view slot = "m_node";
    layout.membersWithPrefix(slot,
                             [this](std::string_view name, Node* node) { m_slots[intOf(name.substr(slot.size()))] = node; });
    layout.members(BY_NAME(m_icon, m_clickNode, m_badges, m_parNode, m_parNode2, m_rankUp, m_rankDown, m_nameTxt));
}

void AllianceManagerFunView::onEnter() {
    // The portrait is a child of m_icon, so the point is converted to that node's space, where {}
    // is the place to arrive at.
    m_head->setPosition(m_icon->toNode(m_startPoint));
    m_head->runAction(sequence({delay(0.1f), moveTo(0.35f, {}), call([this] { playFadeIn(); })}));
    // Runs beside the flight and ends with it: 0.05 + 0.4 and 0.1 + 0.35 both make 0.45 seconds.
    m_head->runAction(sequence({delay(0.05f), scaleTo(0.4f, 1.3f)}));
}

void AllianceManagerFunView::onExit() { post(News::allianceDialogClosed); }

void AllianceManagerFunView::playFadeIn() {
    refresh();
    getAnimationManager()->play("FadeIn");
}

void AllianceManagerFunView::playFadeOut() {
    // The first call sets the flag and goes on; further taps outside find it set and do nothing.
    if (std::exchange(m_isClosing, true)) return;
    playSoundEffect("currency");
    getAnimationManager()->play("FadeOut");
    // Also cancels a flight still under way, whose last step would otherwise fade the buttons in
    // during the closing.
    m_head->stopAllActions();
    auto* goHome = parallel({moveTo(0.4f, m_icon->toNode(m_startPoint)), scaleTo(0.4f, 0.4f)});
    // The view closes itself after 0.17 + 0.4 + 0.05 = 0.62 seconds.
    m_head->runAction(sequence({delay(0.17f), goHome, delay(0.05f), call([this] { closeSelf(); })}));
}

void AllianceManagerFunView::refresh() {
    showFitted(m_nameTxt, m_member->name);
    for (auto& [number, slot] : m_slots) slot->removeAllChildren();
    // Once a guardian can no longer be chosen for the palace, it is forgotten for good, and later
    // refreshes do not offer it either.
    if (!mayChooseGuardianOf(m_palace)) m_palace = 0;
    for (auto& action : actionsOn(*m_member, m_inviteMode, m_palace)) {
        // Grey only changes the look, for an applicant who wrote no message; the button still
        // answers to taps.
        bool isGrey = action.state == AllianceButtonState::ButtonApplyMessage && m_member->applyMessage.empty();
        auto* button = make<MemberButton>(action, isGrey);
        m_slots[action.slot]->addChild(button);
        // The state is copied, since the action is gone when the loop ends.
        onTap(button, [this, state = action.state] { choose(state); });
    }
}

void AllianceManagerFunView::choose(AllianceButtonState action) {
    playSoundEffect("currency");
    if (!m_isClosing) run(action);
}

void AllianceManagerFunView::showPresentRank() {
    m_badges->setVisible(m_member->rank > 0);
    if (m_member->rank > 0) showBadges(m_member->rank, m_member->rank);
    // Before the view runs there is nothing to rebuild, as playFadeIn() will do it.
    if (isRunning()) refresh();
}

void AllianceManagerFunView::showBadges(int higher, int lower) {
    m_rankUp->setFrame(badgeOf(higher));
    m_rankDown->setFrame(badgeOf(lower));
}

void AllianceManagerFunView::showRankChange(int from, int to) {
    // Stored even if the view is closing, and before refresh(), which picks the buttons by the
    // member's rank.
    m_member->rank = to;
    if (m_isClosing || !isRunning()) return;
    refresh();
    // A rise from 2 to 4 and a fall from 4 to 2 show the same two badges; only the animation tells
    // them apart.
    showBadges(std::max(from, to), std::min(from, to));
    bool rises = to > from;
    getAnimationManager()->play(rises ? "Up" : "Down");
    if (rises) addParticle();
    auto crown = [this, rises] { rises ? addCrown("CrownUp", 8, {20, 0}) : addCrown("Crown", 4, {0, -35}); };
    m_parNode2->runAction(sequence({delay(0.5f), call(crown)}));
}

/// Adds spotlights, which go out by themselves.
void AllianceManagerFunView::addParticle() {
    constexpr std::pair<const char*, Vec2> lights[] = {{"Spotlight_2", {0, 200}},        {"Spotlight_Glow_2", {0, -15}},
                                                       {"Spotlight_L_1_2", {-320, 200}}, {"Spotlight_L_2_2", {-160, 200}},
                                                       {"Spotlight_R_1_2", {320, 200}},  {"Spotlight_R_2_2", {160, 200}}};
    // Clears the lights of an earlier rise, so that they do not pile up.
    m_parNode->removeAllChildren();
    for (auto [name, place] : lights)
        if (auto* light = ParticleController::createParticle(name, place)) m_parNode->addChild(light);
}

void AllianceManagerFunView::addCrown(std::string_view effect, int count, Vec2 place) {
    m_parNode2->setPosition(place);
    addParticles(m_parNode2, effect, count);
}
