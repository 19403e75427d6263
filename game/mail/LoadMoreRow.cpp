/*
 * Switches the words of a list's last row between pulling and letting go, by how far the list is
 * dragged.
 */
#include "game/mail/LoadMoreRow.h"

#include "game/base/LocalController.h"
#include "game/texts/mail/Mailbox.h"

using namespace engine;

void LoadMoreRow::followPull(ListView& list) {
    constexpr float shortestPull = 30;
    // A negative minimum offset counts as 0: at -200 the pull must exceed 30, at 50 it must exceed
    // 80.
    if (auto* row = list.rowAt<LoadMoreRow>(list.count() - 1))
        row->setData(list.getContentOffset().y > std::max(list.minContainerOffset().y, 0.f) + shortestPull);
}

void LoadMoreRow::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_loadingLabel)); }

void LoadMoreRow::setData(bool isPulled) {
    m_loadingLabel->setString(textFor(isPulled ? Text::releaseForMore : Text::pullForMore));
}
