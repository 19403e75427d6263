/*
 * Keeps track of the question being asked and of those that failed. A question is current only
 * while its method runs, so a command has to take it up during that call. fail() lists it, and
 * askAgain() or a new ask() takes it off the list.
 */
#include "game/base/Questions.h"

#include "game/base/PlayerObjects.h"

#include <algorithm>

using namespace engine;

void Question::ask() {
    auto kept = m_screen.keep();
    if (!kept) return;
    // A question asked within another one gives the outer one its place back.
    auto* outer = std::exchange(s_current, this);
    m_method();
    s_current = outer;
}

void Question::fail() {
    auto& failed = Questions::getInstance()->m_failed;
    // Several commands of one question may fail, yet it is listed once.
    std::erase_if(failed, [this](auto& other) { return other->isOver() || other->isSameAs(*this); });
    if (!isOver()) failed.emplace_back(this);
}

bool Question::isAskedIn(const Node* screen) const {
    const Node* node = m_screen;
    if (!node || !node->isRunning()) return false;
    while (node && node != screen) node = node->getParent();
    return node != nullptr;
}

Questions* Questions::getInstance() { return PlayerObjects::get<Questions>(); }

void Questions::ask(Node* screen, MethodId id, std::function<void()> method) {
    auto* question = make<Question>(screen, id, std::move(method));
    std::erase_if(m_failed, [=](auto& other) { return other->isSameAs(*question); });
    question->ask();
}

void Questions::askAgain(const Node* screen) {
    // Moved to a list of their own first: asking may change m_failed, which must not happen while
    // it is walked.
    std::vector<Ref<Question>> again;
    std::ranges::copy_if(m_failed, std::back_inserter(again), [=](auto& question) { return question->isAskedIn(screen); });
    std::erase_if(m_failed, [=](auto& question) { return question->isAskedIn(screen); });
    for (auto& question : again) question->ask();
}
