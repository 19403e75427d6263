/*
 * Shows a spoken line over the whole window. `init` loads the layout and sets the words, `onEnter`
 * slides both parts in, and the end of a touch leads to `onClose`.
 */
#include "game/unopened/quests/tutorial/NpcTalkView.h"

#include "engine/scene/Actions.h"
#include "game/base/WindowSize.h"
#include "game/legacy/ImperialScene.h"
#include "game/ui/layout/CCBLoadFile.h"

using namespace engine;

NpcTalkView* NpcTalkView::create(std::string_view text) { return makeInitialised<NpcTalkView>(text); }

bool NpcTalkView::init(std::string_view text) {
    if (!CCBLoadFile("NpcTalkView", this, this)) return false;
    setContentSize(windowSize());
    m_contentText->setString(text);
    return true;
}

void NpcTalkView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_contentText, m_iconNode, m_txtNode)); }

/// Lets portrait and words come from both sides.
void NpcTalkView::onEnter() {
    for (auto [node, way] : {std::pair(m_iconNode.get(), Vec2{300, 0}), {m_txtNode.get(), Vec2{-300, 0}}}) {
        Vec2 place = node->getPosition();
        // The layout's own place is the goal. With both at x = 400, the portrait starts at 100 and
        // the words at 700.
        node->setPosition(place - way);
        node->runAction(actions::moveTo(0.2f, place));
    }
}

void NpcTalkView::onClose() {
    if (auto* city = ImperialScene::current()) city->reSetTalkTime();
    closeSelf();
}
