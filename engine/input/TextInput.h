#pragma once

#include "engine/base/Geometry.h"
#include "engine/input/EventDispatcher.h"

#include <string>
#include <string_view>

namespace engine {

enum class InputMode : uint8_t { Any, Number, Decimal, Phone, Email, Url };
enum class ReturnKey : uint8_t { Default, Done, Send, Search, Go };
enum class Capitals : uint8_t { None, Words, Sentences, All };

/// What a keyboard on the screen should offer. One on a desk takes no notice.
struct KeyboardStyle {
    InputMode mode = InputMode::Any;
    ReturnKey returnKey = ReturnKey::Default;
    Capitals capitals = Capitals::None;
    bool secret = false;  // no suggestions, nothing remembered
};

/// Who can have the keyboard: an object that text can be typed into.
class TextInputTarget {
public:
    virtual ~TextInputTarget();

    /// Inserts what was typed or pasted, in UTF-8.
    virtual void insertText(std::string_view text) = 0;
    /// Shows a word that the keyboard is still putting together. It stands there like any text, but the next one, typed or
    /// composed, takes its place; an empty text that is typed lets it stand. Targets without this get the word when it is done.
    virtual void composeText(std::string_view text) {}
    /// Handles the return key, which breaks the line unless it means more to the target.
    virtual void pressReturn() { insertText("\n"); }
    /// Takes back the character before the cursor.
    virtual void deleteBackward() = 0;
    /// Handles any other key, such as the arrows. Where this returns false, the key goes on to the scene.
    virtual bool handleKey(Key key) { return false; }
    /// What may be copied.
    virtual std::string selectedText() const { return {}; }

    virtual void onKeyboardAttached() {}
    /// Hears that the target has lost the keyboard, whoever took it.
    virtual void onKeyboardDetached() {}

    virtual KeyboardStyle getKeyboardStyle() const { return {}; }
    /// Where the text stands on the screen: the system shows its suggestions there.
    virtual Rect getInputRect() const { return {}; }
};

/// Knows who has the keyboard, and how much of the screen the keyboard covers.
///
/// The window asks each frame whether anybody wants text, and hands typed text to `EventDispatcher::textTyped`, so that it keeps
/// its order among the keys. Where a keyboard appears on the screen, the window reports its rectangle here.
class TextInput {
public:
    /// Events by name, for those who lift the scene. They read the rectangle here.
    static constexpr std::string_view keyboardWillShow = "keyboard_will_show";
    static constexpr std::string_view keyboardWillHide = "keyboard_will_hide";

    static TextInput& shared();

    /// Gives the keyboard to a target, which is not kept alive. Who had it loses it.
    void attach(TextInputTarget* target);
    /// Closes the keyboard if the target has it.
    void detach(TextInputTarget* target);
    TextInputTarget* getTarget() const { return m_target; }

    /// What the keyboard covers, in the design's units; empty while there is none on the screen.
    const Rect& getKeyboardRect() const { return m_rect; }

    // What the window reports.
    void keyboardShown(const Rect& rect);
    /// Takes the keyboard from the target: it has left the screen, perhaps because the player has put it away.
    void keyboardHidden();

private:
    friend class EventDispatcher;
    friend class TextInputTarget;

    // Called in the order in which the player typed. True when a target took it.
    bool type(std::string_view text);
    void compose(std::string_view text);
    bool press(Key key);

    TextInputTarget* m_target = nullptr;
    Rect m_rect;
};

}  // namespace engine
