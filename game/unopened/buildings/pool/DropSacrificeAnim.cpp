/*
 * Drops pieces of one resource out of the fountain and sends them to the matching icon in the HUD.
 * init stores type and multiplier before setLayout, because bindLayout reads both to choose the
 * praise to show and the places to fill. onEnter then plays the sequence for the multiplier, its
 * completion calls onDropEnd, and the pieces fly off or fade before leave removes the node.
 */
#include "game/unopened/buildings/pool/DropSacrificeAnim.h"

#include "engine/scene/Actions.h"
#include "game/hud/UIComponent.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr int multipliers[] = {1, 2, 5, 10};

}  // namespace

bool DropSacrificeAnim::init(int type, int multiplier) {
    m_type = type;
    m_multiplier = multiplier;
    return setLayout("Sacrifice") != nullptr;
}

void DropSacrificeAnim::bindLayout(LayoutBinder& layout) {
    bool isKnown = std::ranges::count(multipliers, m_multiplier) > 0;
    for (int multiplier : multipliers) {
        Node* praise = nullptr;
        layout.member(fmt::format("m_show_{}_Node", multiplier), praise);
        if (praise) praise->setVisible(multiplier == m_multiplier);
        // Smaller groups are filled as well: a multiplier of 5 puts pieces on the places of 1, 2
        // and 5. One that is not in the list, such as 3, gets none.
        if (isKnown && multiplier <= m_multiplier)
            layout.membersWithPrefix(fmt::format("m_dropNode10_{}_", multiplier),
                                     [this](std::string_view, Node* place) { addItem(place); });
    }
}

void DropSacrificeAnim::addItem(Node* place) {
    static constexpr const char* pictures[] = {"The-fountain_icon1.png", "The-fountain_icon4.png", "The-fountain_icon3.png",
                                               "The-fountain_icon2.png", "The-fountain_icon5.png"};
    if (m_type < 0 || size_t(m_type) >= std::size(pictures)) return;
    auto* item = CCLoadSprite::createSprite(pictures[m_type]);
    item->setScale(0.5f);
    place->removeAllChildren();
    place->addChild(item);
    m_items.emplace_back(item);
}

void DropSacrificeAnim::onEnter() {
    auto* animation = getAnimationManager();
    if (!animation) return;
    animation->setCompletion(this, &DropSacrificeAnim::onDropEnd);
    auto sequence = fmt::format("x{}", m_multiplier);
    if (animation->has(sequence)) animation->play(sequence);
}

void DropSacrificeAnim::onDropEnd() {
    Node* const stores[] = {hud().m_woodIcon, hud().m_stoneIcon, hud().m_ironIcon, hud().m_foodIcon, hud().m_silverIcon};
    if (m_type >= Wood && m_type <= Silver && stores[m_type]) return flyToStore(stores[m_type]);
    for (auto& item : m_items) item->runAction(actions::sequence({actions::delay(0.25f), actions::fadeOut(0.25f)}));
    scheduleOnce(&DropSacrificeAnim::leave, 0.5f);
}

void DropSacrificeAnim::flyToStore(Node* store) {
    using namespace actions;
    Vec2 target = store->getParent() ? store->getParent()->toWorld(store->getPosition()) : store->getPosition();
    float place = 0;
    for (auto& item : m_items) {
        // Flights grow evenly, so the pieces arrive one after another: four of them take 0.125,
        // 0.25, 0.375 and 0.5 seconds. The longest needs 0.25 + 0.5 + 0.2 = 0.95 seconds in all,
        // which ends before leave runs at 1.
        float flight = 0.5f * ++place / float(m_items.size());
        item->runAction(sequence({delay(0.25f), moveTo(flight, item->getParent()->toNode(target)), fadeOut(0.2f),
                                  call([type = m_type] { hud().playIconByType(type); })}));
    }
    scheduleOnce(&DropSacrificeAnim::leave, 1);
}
