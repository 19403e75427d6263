/*
 * Marks the tab before it calls the handler, so that the handler already finds the new number in
 * `selected`; each button's tap keeps its own index.
 */
#include "game/ui/controls/Tabs.h"

#include "game/ui/controls/Taps.h"

void Tabs::listen(engine::Object* owner) {
    for (int tab = 0; auto& button : m_buttons) setTapHandler(button, owner, [this, tab = tab++] { select(tab); });
}

void Tabs::select(int tab) {
    mark(tab);
    m_handler(tab);
}

void Tabs::mark(int tab) {
    m_selected = tab;
    for (int other = 0; auto& button : m_buttons) button->setEnabled(other++ != tab);
}
