/*
 * Shows progress either as five single stars or as one star with a number. Each of the two methods
 * hides the other's node, so they can be called in turn on the same object.
 */
#include "game/quests/honours/LevelStars.h"

#include "game/base/text/FigureTexts.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

LevelStars* LevelStars::create(Node* place) {
    auto* stars = make<LevelStars>();
    place->addChild(stars);
    return stars;
}

LevelStars::LevelStars() { setLayout("LevelStars"); }

void LevelStars::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_starNode, m_glowNode, m_speStarNode, m_speStarTTF));
}

void LevelStars::initNormalStarNode(int lit, bool lastBlinks) {
    m_starNode->setVisible(true);
    m_speStarNode->setVisible(false);
    m_glowNode->removeAllChildren();
    for (int index = 0; index < most; ++index) {
        // The layout must give the five stars the tags 0 to 4, and each must be a Sprite.
        auto* star = static_cast<Sprite*>(m_starNode->getChildByTag(index));
        // Ends an earlier blinking, which could have left the star half faded.
        star->stopAllActions();
        star->setOpacity(255);
        star->setFrame(CCLoadSprite::getSF(index < lit ? "icon_xingxing01.png" : "icon_xingxing02.png"));
        // With 3 lit, index 2 blinks; with none lit, no index matches.
        if (!lastBlinks || index != lit - 1) continue;
        star->runAction(actions::repeatForever(actions::sequence({actions::fadeOut(1), actions::fadeIn(1)})));
        m_glowNode->setPosition(star->getPosition());
        addParticles(m_glowNode, "UIGlowLoop", 2);
    }
}

void LevelStars::initSpeStarNode(int count) {
    m_starNode->setVisible(false);
    m_speStarNode->setVisible(true);
    m_speStarTTF->setString(amountText(count));
}
