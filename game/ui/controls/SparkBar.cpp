/*
 * Shows progress as a filled bar with a text and sparks that travel along at the end of the
 * filling.
 */
#include "game/ui/controls/SparkBar.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

SparkBar* SparkBar::create(Node* place) {
    auto* bar = make<SparkBar>();
    bar->setLayout("SparkBar", place->getContentSize());
    bar->setAnchorPoint({});
    // The spark node comes from the layout, so the effects can only be added after it is set.
    addParticles(bar->m_sparkNode, "Loading", 3);
    place->addChild(bar);
    return bar;
}

void SparkBar::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_bar, m_barRight, m_sparkNode, m_timeLabel)); }

void SparkBar::setPicture(std::string_view name) { m_bar->setFrame(CCLoadSprite::getSF(name)); }

void SparkBar::show(std::string_view text, double part, double whole) {
    // A whole below 1 counts as 1, which avoids dividing by zero. With 30 of 120 the share is
    // 0.25: the bar stands at 25 percent, and the sparks at 100 if it is 400 wide.
    auto share = float(std::clamp(part / std::max(whole, 1.0), 0.0, 1.0));
    m_timeLabel->setString(text);
    m_bar->setPercent(100 * share);
    m_barRight->setVisible(share > 0.99f);
    m_sparkNode->setPositionX(share * m_bar->getContentSize().width);
}
