/*
 * Moves the keyboard between targets and passes what is typed to the current one. Taking it away
 * and hiding it lead to each other: attach(nullptr) goes on to keyboardHidden, which calls
 * attach(nullptr) again, and that stops because the target is already null. Without a target, type
 * and press return false.
 */
#include "engine/input/TextInput.h"

#include "engine/base/Events.h"

#include <utility>

namespace engine {

// The target is cleared first, so that keyboardHidden does not call onKeyboardDetached on an
// object that is being destroyed.
TextInputTarget::~TextInputTarget() {
    auto& input = TextInput::shared();
    if (input.m_target != this) return;
    input.m_target = nullptr;
    input.keyboardHidden();
}

TextInput& TextInput::shared() {
    static TextInput input;
    return input;
}

void TextInput::attach(TextInputTarget* target) {
    if (target == m_target) return;
    // The callbacks below may drop the last reference to either target, so both are held until the
    // end.
    Ref<Object> previousKept = dynamic_cast<Object*>(m_target), kept = dynamic_cast<Object*>(target);
    auto* previous = std::exchange(m_target, target);
    if (previous) previous->onKeyboardDetached();
    if (!target) return keyboardHidden();
    if (m_target != target) return;  // the previous one has given it to somebody else
    target->onKeyboardAttached();
    // A keyboard that stays on the screen may now cover another place that matters.
    if (m_target == target && m_rect != Rect()) Events::shared().dispatch(keyboardWillShow);
}

void TextInput::detach(TextInputTarget* target) {
    if (target && target == m_target) attach(nullptr);
}

void TextInput::keyboardShown(const Rect& rect) {
    if (rect == m_rect) return;
    m_rect = rect;
    Events::shared().dispatch(keyboardWillShow);
}

void TextInput::keyboardHidden() {
    // The rectangle is emptied before the event, so listeners read the new state and a repeated
    // call sends nothing.
    if (std::exchange(m_rect, {}) != Rect()) Events::shared().dispatch(keyboardWillHide);
    attach(nullptr);
}

bool TextInput::type(std::string_view text) {
    if (!m_target) return false;
    Ref<Object> kept = dynamic_cast<Object*>(m_target);
    m_target->insertText(text);
    return true;
}

void TextInput::compose(std::string_view text) {
    if (!m_target) return;
    Ref<Object> kept = dynamic_cast<Object*>(m_target);
    m_target->composeText(text);
}

bool TextInput::press(Key key) {
    if (!m_target) return false;
    Ref<Object> kept = dynamic_cast<Object*>(m_target);
    switch (key) {
        case Key::Back: attach(nullptr); return true;
        case Key::Enter: m_target->pressReturn(); return true;
        case Key::Backspace: m_target->deleteBackward(); return true;
        default: return m_target->handleKey(key);
    }
}

}  // namespace engine
