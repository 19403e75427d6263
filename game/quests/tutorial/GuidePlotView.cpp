/*
 * Shows one caption of the tutorial, either as a plain text box or as the timed interlude that
 * covers the screen. `init` loads the layout, fills in the text from the key and then either
 * places the box or starts the interlude. A plain caption stays where `keepClearOf` puts it, while
 * the interlude runs by itself, posts the end of the story and reports its own key to the guide.
 */
#include "game/quests/tutorial/GuidePlotView.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"

using namespace engine;
using namespace engine::actions;

bool GuidePlotView::init(const std::string& key) {
    constexpr float usualHeight = 320;
    m_key = key;
    if (!setLayout("GuidePlotViewCCB")) return false;
    setAnchorPoint({0, 0});
    refreshView();
    if (key == interlude) playInterlude();
    else setPositionY(usualHeight - m_bg->getPositionY());
    return true;
}

void GuidePlotView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_colorLayer, m_bg, m_contentText, m_tapNote)); }

void GuidePlotView::keepClearOf(Rect place) {
    // With a box 200 high, the distance is 150 + 100 = 250. A place from 600 to 700 then forbids
    // heights between 350 and 950.
    constexpr float arrowRoom = 150;
    float distance = arrowRoom + m_bg->getContentSize().height / 2;
    float above = place.maxY() + distance, below = place.minY() - distance;
    float height = getPositionY() + m_bg->getPositionY();
    if (height <= below || height >= above) return;
    // The box goes above a place that lies lower than its layout position, else below it, but not
    // under 75. The layout offset is subtracted because the view is moved, not the box.
    setPositionY((place.midY() < m_bg->getPositionY() ? above : std::max(below, arrowRoom / 2)) - m_bg->getPositionY());
}

void GuidePlotView::refreshView() { m_contentText->setString(textFor(m_key)); }

void GuidePlotView::playInterlude() {
    auto *endStory = call(this, &GuidePlotView::guideBattleEnd), *endStep = call(this, &GuidePlotView::guideToNext);
    m_bg->setVisible(false);
    m_contentText->setOpacity(0);
    if (GuideController::share()->skipToEnd) {
        // The text stays transparent here. The story ends after 1 second, behind the full cover,
        // and the step after 2.
        m_colorLayer->runAction(sequence({fadeIn(1), endStory, delay(0.5f), fadeOut(0.5f), endStep}));
        return;
    }
    m_contentText->setColor(white);
    m_contentText->setDimensions({290, 200});
    m_contentText->setScale(2);
    m_contentText->runAction(sequence({delay(1), fadeIn(0.5f), delay(2), endStory, fadeOut(0.5f), endStep}));
    // Runs beside the text: the cover is complete from 1 to 3.75 seconds, so the story's end at
    // 3.5 happens out of sight. The step ends at 4, while the cover still fades.
    m_colorLayer->runAction(sequence({fadeIn(1), delay(2.75f), fadeOut(1)}));
}

void GuidePlotView::guideToNext() { tellGuide(m_key); }
void GuidePlotView::guideBattleEnd() { post(News::guideBattleEnded); }
