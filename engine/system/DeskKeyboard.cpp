#include "engine/system/DeskKeyboard.h"

#include "engine/input/TextInput.h"
#include "engine/scene/Director.h"
#include "engine/widgets/Widget.h"

#include <SDL_clipboard.h>

namespace engine {

namespace {

Key keyOf(SDL_Keysym key) {
    bool withShift = key.mod & KMOD_SHIFT;
    switch (key.sym) {
        case SDLK_AC_BACK:
        case SDLK_ESCAPE: return Key::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_LEFT: return withShift ? Key::SelectLeft : Key::Left;
        case SDLK_RIGHT: return withShift ? Key::SelectRight : Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return withShift ? Key::SelectToStart : Key::Home;
        case SDLK_END: return withShift ? Key::SelectToEnd : Key::End;
        default: return Key::Other;
    }
}

void copySelection() {
    auto* target = TextInput::shared().getTarget();
    if (auto selected = target ? target->selectedText() : ""; !selected.empty()) SDL_SetClipboardText(selected.c_str());
}

void paste() {
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    if (text && *text) EventDispatcher::shared().textTyped(text.get());
}

/// Collects the boxes on a node that can be written in, in drawing order.
void collectBoxes(Node* node, std::vector<Node*>& boxes) {
    auto* widget = dynamic_cast<Widget*>(node);
    if (!node->isVisible() || (widget && !widget->isEnabled())) return;
    if (dynamic_cast<TextInputTarget*>(node)) boxes.push_back(node);
    for (auto& child : node->getChildren()) collectBoxes(child, boxes);
}

/// Goes on to the next box, or from the last to the first. Those beyond what fills the window are another view's.
void goToNextBox() {
    auto* written = dynamic_cast<Node*>(TextInput::shared().getTarget());
    auto fillsWindow = [window = Director::shared().getWinSize()](const Node* node) {
        return node->getContentSize().width >= window.width && node->getContentSize().height >= window.height;
    };
    for (auto* part = written; part; part = fillsWindow(part) ? nullptr : part->getParent()) {
        std::vector<Node*> boxes;
        collectBoxes(part, boxes);
        if (boxes.size() < 2) continue;
        auto next = std::ranges::find(boxes, written);
        if (next == boxes.end() || ++next == boxes.end()) next = boxes.begin();
        return TextInput::shared().attach(dynamic_cast<TextInputTarget*>(*next));
    }
}

/// Whether these keys make a shortcut. With Alt beside it, Control types further letters on some keyboards.
bool makesShortcut(Uint16 modifiers) { return (modifiers & KMOD_CTRL) && !(modifiers & KMOD_ALT); }

/// The Latin letter of a key. A keyboard of another alphabet has it where an English one does.
SDL_Keycode latinLetterOf(SDL_Keysym key) {
    constexpr SDL_Keycode firstBeyondLatin = 0x370;  // the Greek alphabet, with which Unicode leaves the Latin ones
    return key.sym < firstBeyondLatin ? key.sym : SDLK_a + (key.scancode - SDL_SCANCODE_A);
}

/// Does what a desk's keyboard does with Control. False for a letter that means nothing with it.
bool handleShortcut(SDL_Keycode letter) {
    switch (letter) {
        case SDLK_a: EventDispatcher::shared().keyPressed(Key::SelectAll); return true;
        case SDLK_c: copySelection(); return true;
        case SDLK_x:
            copySelection();
            EventDispatcher::shared().keyPressed(Key::Cut);
            return true;
        case SDLK_v: paste(); return true;
        default: return false;
    }
}

}  // namespace

void DeskKeyboard::press(SDL_Keysym key) {
    m_modifiers = key.mod;
    if (makesShortcut(key.mod) && handleShortcut(latinLetterOf(key))) return;
    if (key.sym == SDLK_TAB && TextInput::shared().getTarget()) return goToNextBox();
    bool breaksLine = (key.mod & KMOD_SHIFT) && keyOf(key) == Key::Enter;
    if (breaksLine) EventDispatcher::shared().textTyped("\n");
    else EventDispatcher::shared().keyPressed(keyOf(key));
}

void DeskKeyboard::type(const char* text) {
    // The system tells the letter of a shortcut, too, when it is no Latin one.
    if (!makesShortcut(m_modifiers)) EventDispatcher::shared().textTyped(text);
}

}  // namespace engine
