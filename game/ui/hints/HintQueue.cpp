/*
 * Keeps banners in one line whose front is on the screen, with answers to the player next and news
 * last. A new banner shows at once if the line is empty; otherwise the front one is asked to make
 * way, and showNext drops it and shows its successor.
 */
#include "game/ui/hints/HintQueue.h"

#include "engine/scene/Scheduler.h"
#include "game/ui/hints/FlyHint.h"

using namespace engine;

HintQueue& HintQueue::shared() {
    static auto* queue = new HintQueue;
    return *queue;
}

bool HintQueue::add(FlyHint* hint) {
    if (std::ranges::any_of(m_hints, [&](auto& waiting) { return !waiting->hasLeft() && waiting->text == hint->text; }))
        return false;
    // The search starts behind the front, so the banner on the screen keeps its place even when it
    // is news.
    m_hints.emplace(std::find_if(firstWaiting(), m_hints.end(), [](auto& waiting) { return waiting->isNews(); }), hint);
    if (m_hints.size() == 1) hint->show();
    else m_hints.front()->makeWay();
    return true;
}

void HintQueue::letWait(FlyHint* news) {
    // Erasing may drop the queue's last reference, so this one holds the banner until it is back
    // in line.
    CCSafeObject<FlyHint> kept = news;
    auto place = std::find(firstWaiting(), m_hints.end(), kept);
    if (place == m_hints.end()) return;  // it is on the screen
    m_hints.erase(place);
    auto older = std::find_if(firstWaiting(), m_hints.end(), [&](auto& waiting) {
        return !waiting->getSubject().empty() && waiting->getSubject() == news->getSubject();
    });
    if (older == m_hints.end()) m_hints.push_back(kept);
    else *older = kept;
}

HintQueue::Hints::iterator HintQueue::firstWaiting() { return m_hints.begin() + (m_hints.empty() ? 0 : 1); }

void HintQueue::showNext(float) {
    if (m_hints.empty()) return;
    m_hints.pop_front();
    // The temporary holds the banner while show() runs, even if the queue changes meanwhile.
    if (!m_hints.empty()) CCSafeObject<FlyHint>(m_hints.front())->show();
}

void HintQueue::showNextSoon() { Scheduler::shared().scheduleOnce(this, &HintQueue::showNext, 0); }

void HintQueue::clear() {
    // The queue is emptied first, so whatever removeSelf sets off finds no banners in it.
    for (auto& hint : std::exchange(m_hints, {})) hint->removeSelf();
    Scheduler::shared().unschedule(this, &HintQueue::showNext);
}
