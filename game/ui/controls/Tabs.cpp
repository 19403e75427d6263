#include "game/ui/controls/Tabs.h"

#include "engine/input/EventDispatcher.h"
#include "game/base/Questions.h"
#include "game/ui/controls/Taps.h"

using namespace engine;

void Tabs::listen() {
    for (int tab = 0; auto& button : m_buttons) {
        setTapHandler(button, m_screen, [this, tab] { select(tab); });
        listenWhileChosen(button, tab++);
    }
}

/// A disabled button takes no taps, but whoever misses the tab's list taps it again. What lies behind hears of that, too.
void Tabs::listenWhileChosen(Node* button, int tab) {
    auto isOnChosen = [=, this](Touch* touch) { return tab == m_selected && isSeenAt(button, touch->getLocation()); };
    auto* listener = TouchListener::create();
    listener->onBegan = isOnChosen;
    listener->onEnded = [=, this](Touch* touch) {
        if (isOnChosen(touch)) Questions::getInstance()->askAgain(m_screen);
    };
    EventDispatcher::shared().addListener(listener, button);
}

void Tabs::select(int tab) {
    mark(tab);
    Questions::getInstance()->ask(m_screen, MethodId(&Tabs::select), [this, tab] { m_handler(tab); });
}

void Tabs::mark(int tab) {
    m_selected = tab;
    for (int other = 0; auto& button : m_buttons) button->setEnabled(other++ != tab);
}
