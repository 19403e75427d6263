#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Weak.h"
#include "engine/scene/Node.h"
#include "game/base/Observing.h"

#include <functional>
#include <vector>

/// A method with which a screen asks the server for what it shows. The commands that it sends keep the question, and tell it when
/// they fail.
class Question : public engine::Object {
public:
    Question(engine::Node* screen, engine::MethodId id, std::function<void()> method)
        : m_screen(screen), m_id(id), m_method(std::move(method)) {}

    /// The one that is being asked, or null.
    static Question* current() { return s_current; }

    void ask();
    void fail();

    bool isOver() const { return !m_screen; }
    bool isSameAs(const Question& other) const { return m_screen.get() == other.m_screen.get() && m_id == other.m_id; }
    /// Whether a screen that is shown asks it, or a page of that screen.
    bool isAskedIn(const engine::Node* screen) const;

private:
    static inline Question* s_current = nullptr;

    engine::Weak<engine::Node> m_screen;
    engine::MethodId m_id;
    std::function<void()> m_method;
};

/// What screens have asked in vain, until they ask again. `fillBy` and `Tabs` ask their questions here.
class Questions : public engine::Object {
public:
    static Questions* getInstance();

    /// Calls a method of the screen, which may send commands.
    void ask(engine::Node* screen, engine::MethodId id, std::function<void()> method);
    template <class Screen, class Class>
    void ask(Screen* screen, void (Class::*method)()) {
        ask(screen, engine::MethodId(method), functionOf(screen, method));
    }
    /// Repeats what the screen and its pages have asked in vain.
    void askAgain(const engine::Node* screen);

private:
    friend Question;

    std::vector<engine::Ref<Question>> m_failed;
};
