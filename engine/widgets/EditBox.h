#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/input/EditedText.h"
#include "engine/input/TextInput.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/Label.h"

#include <string>
#include <string_view>

namespace engine {

class ClippingNode;
class EditBox;

/// Behind what the player has selected.
inline const Color4 selectionColor{70, 130, 220, 110};
/// Fills a holder with stripes of that colour behind a part of a line, which begins at the holder's origin.
void showSelection(Node* holder, const TextBlock& line, size_t from, size_t to, float height);

class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxBegan(EditBox* box) {}
    /// Hears that the player has changed the text.
    virtual void editBoxChanged(EditBox* box, const std::string& text) {}
    virtual void editBoxEnded(EditBox* box) {}
    /// Hears that the text is final, whether the return key, a tap elsewhere or the back key closed the keyboard. Follows
    /// `editBoxEnded`.
    virtual void editBoxReturned(EditBox* box) {}
};

/// A line of text that the player can write. A tap opens the keyboard; the return key, the back key or a tap elsewhere closes
/// it. Text too long for the box moves along with the cursor.
class EditBox : public Widget, public TextInputTarget {
public:
    /// The background stretches to the size; null for none.
    static EditBox* create(Size size, NineSlice* background = nullptr);
    EditBox();
    ~EditBox() override;

    void setDelegate(EditBoxDelegate* delegate) { m_delegate = delegate; }  // not kept alive

    /// Takes what fits the greatest length, whatever the mode, and tells nobody.
    void setText(std::string_view text);
    /// The text without blanks at its ends, unless it is secret.
    std::string getText() const;
    /// Limits what can be written, in characters, not bytes; 0 for any length.
    void setMaxLength(int characters);
    /// Sets which characters can be typed.
    void setInputMode(InputMode mode) { m_keyboard.mode = mode; }
    /// Parts thousands by commas while nobody types. The text itself stays as it is.
    void setShowsThousands(bool shows);
    void setReturnKey(ReturnKey key) { m_keyboard.returnKey = key; }
    void setCapitals(Capitals capitals) { m_keyboard.capitals = capitals; }
    /// Sets whether a tap empties the box for a new text. Until one is typed, the old one counts, and it comes back if none is.
    void setStartsAnew(bool startsAnew) { m_startsAnew = startsAnew; }
    /// Sets what the return key presses when it has closed the keyboard.
    void setReturnButton(Control* button) { m_returnButton = button; }
    /// Shows a star for each character.
    void setPasswordMode(bool password);

    void setFont(std::string_view name, float size);
    void setTextColor(Color3 color) { m_label->setColor(color); }
    /// Sets what is shown while there is no text.
    void setPlaceholder(std::string_view text);
    void setPlaceholderColor(Color3 color) { m_placeholder->setColor(color); }

    void openKeyboard() { TextInput::shared().attach(this); }
    void closeKeyboard() { TextInput::shared().detach(this); }
    bool isEditing() const { return m_editing; }

    void setEnabled(bool enabled) override;
    void setContentSize(Size size) override;

    // What the keyboard does.
    void insertText(std::string_view text) override;
    void composeText(std::string_view text) override { write(text, true); }
    void pressReturn() override;
    void deleteBackward() override;
    bool handleKey(Key key) override;
    std::string selectedText() const override;
    void onKeyboardAttached() override;
    void onKeyboardDetached() override;
    KeyboardStyle getKeyboardStyle() const override { return m_keyboard; }
    Rect getInputRect() const override;

protected:
    void onExit() override { closeKeyboard(); }
    void onTouch(TouchEvent event, Touch* touch) override;

private:
    void write(std::string_view text, bool isComposed);
    /// The characters as the box would keep them.
    std::u32string typable(std::string_view text) const;
    bool accepts(char32_t character) const;
    bool fitsNumber(char32_t character) const;
    bool isBeforeMinus() const;
    void edit(const std::function<void(EditedText&)>& change);
    std::u32string shownText() const;
    void showText();
    void showCursor();
    void blink(float seconds);
    void tellChanged();

    Weak<EditBoxDelegate> m_delegate;
    Ref<NineSlice> m_background;
    Ref<ClippingNode> m_window;  // what of the text can be seen
    Ref<Label> m_label, m_placeholder;
    Ref<Node> m_cursor, m_selection;
    Ref<TouchListener> m_elsewhere;  // hears of taps outside while the keyboard is open

    EditedText m_text;
    std::u32string m_former;  // while a new text is awaited
    std::string m_hint;       // the placeholder's own text
    Weak<Control> m_returnButton;
    int m_maxLength = 0;
    bool m_startsAnew = false, m_showsThousands = false;
    KeyboardStyle m_keyboard;
    bool m_editing = false;
};

}  // namespace engine
