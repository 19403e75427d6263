#pragma once

#include "game/chat/WebTranslation.h"

#include <deque>
#include <memory>

/// Has the web service translate lines of chat or mail, one after the other, however each one ends. Meanwhile their lists change:
/// a `Line` is what finds one again there.
template <class Line>
class TranslationQueue {
public:
    using WordsOf = const std::string* (*)(const Line& line);  // null when the line is gone
    using Take = void (*)(const Line& line, const Translation& translation);

    TranslationQueue(WordsOf wordsOf, Take take) : m_wordsOf(wordsOf), m_take(take) {}

    /// Begins with the first, unless one is under way.
    void translate() {
        if (!m_translating) translateNext();
    }
    /// Forgets the line that is under way. Those behind it go on waiting.
    void drop() { m_translating.reset(); }

    // Nothing in the game calls these.
    void add(const Line& line) { m_waiting.push_back(line); }

private:
    void translateNext() {
        m_translating.reset();
        if (m_waiting.empty()) return;
        auto line = std::make_shared<const Line>(m_waiting.front());
        m_waiting.pop_front();
        auto* words = m_wordsOf(*line);
        if (!words) return translateNext();
        m_translating = line;
        WebTranslation::request(*words, [this, asked = std::weak_ptr(line)](const Translation* translation) {
            auto line = asked.lock();
            if (!line) return;  // it was dropped, or the queue has ended with the player's log-out
            if (translation) m_take(*line, *translation);
            translateNext();
        });
    }

    WordsOf m_wordsOf;
    Take m_take;
    std::shared_ptr<const Line> m_translating;
    std::deque<Line> m_waiting;
};
