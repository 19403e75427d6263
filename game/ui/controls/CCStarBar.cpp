/*
 * Draws a row of stars, each a dim picture with a hidden holder over it for the bright picture and
 * its effects. `setProgress` decides whether anything has changed enough to redraw: the first time
 * the row just appears, later the star that was filled is celebrated first. Both ways end in
 * `showStars`, which sets every star anew from `m_lit` and `m_full`.
 */
#include "game/ui/controls/CCStarBar.h"

#include "engine/scene/Actions.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr float distance = 65;

}  // namespace

CCStarBar* CCStarBar::createStarBar(int count) {
    auto* bar = make<CCStarBar>();
    for (int i = 0; i < count; ++i) bar->addStar();
    return bar;
}

void CCStarBar::addStar() {
    auto* dim = CCLoadSprite::createSprite("icon_xingxing02.png");
    Vec2 middle{dim->getContentSize().width / 2, dim->getContentSize().height / 2};
    // The stars stand 65 apart: the third begins at 130.
    Vec2 place{distance * float(m_stars.size()), 0};
    dim->setPosition(place + middle);
    addChild(dim);

    Star star{Node::create(), CCLoadSprite::createSprite("icon_xingxing01.png"), Node::create()};
    star.holder->setPosition(place);
    star.holder->setVisible(false);
    star.bright->setPosition(middle);
    star.effects->setPosition(middle);
    star.holder->addChild(star.bright);
    star.holder->addChild(star.effects, 3);
    addChild(star.holder);
    setContentSize({place.x + 2 * middle.x, 2 * middle.y});
    m_stars.push_back(star);
}

void CCStarBar::setProgress(int stars, float value, bool full) {
    m_full = full;
    // A first star without any progress doesn't count as lit, so the row stays dim.
    if (stars <= 0 || (stars == 1 && value == 0)) return;
    // Filling the last star doesn't raise the count. With five stars, going from (5, 0.8, false)
    // to (5, 1, true) is noticed by the changed value; other changes of the value alone draw
    // nothing.
    bool isFirstTime = m_lit == 0, fillsLast = full && stars == int(m_stars.size()) && value != m_value;
    if (m_lit == stars && !fillsLast) return;
    m_lit = stars;
    m_value = value;
    if (isFirstTime) showStars();
    else celebrate();
}

void CCStarBar::glow(const Star& star, std::initializer_list<const char*> effects) { addEffects(star.effects, effects); }

void CCStarBar::showStars() {
    for (int i = 0; i < int(m_stars.size()); ++i) {
        auto& star = m_stars[size_t(i)];
        // The star may be in the middle of blinking or swelling, so its effects, actions, opacity
        // and scale are reset before the new state is shown.
        star.effects->removeAllChildren();
        star.bright->stopAllActions();
        star.bright->setOpacity(255);
        star.bright->setScale(1);
        star.holder->setVisible(m_full || i < m_lit);
        // Unless all is full, the last lit star is the one being filled, and it alone glows and
        // blinks.
        bool growing = !m_full && i == m_lit - 1;
        if (m_full || growing) glow(star, {"UIGlowLoop_1", "UIGlowLoop_2"});
        if (growing) star.bright->runAction(actions::repeatForever(actions::sequence({actions::fadeOut(1), actions::fadeIn(1)})));
    }
}

void CCStarBar::celebrate() {
    // When the count rises to 3, the second star has just been filled: index 3 - 2 = 1. When all
    // five are full it is the last: 5 - 1 = 4.
    int index = m_lit - (m_full ? 1 : 2);
    if (index < 0 || index >= int(m_stars.size())) return showStars();
    auto& star = m_stars[size_t(index)];
    star.holder->setVisible(true);
    star.bright->stopAllActions();
    star.bright->setOpacity(255);
    glow(star, {"UIGlow_1", "UIGlow_2"});
    // The closing `showStars` clears the burst and only then reveals the next star.
    star.bright->runAction(
        actions::sequence({actions::scaleTo(0.2f, 1.2f), actions::scaleTo(0.2f, 1), actions::call([this] { showStars(); })}));
}
