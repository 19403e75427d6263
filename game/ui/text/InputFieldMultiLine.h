#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/input/EditedText.h"
#include "engine/input/TextInput.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"

#include <climits>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// The box for messages. It grows line by line up to a limit, then scrolls with the cursor, under a finger or by the wheel, and
/// keeps itself above the keyboard.
///
/// `News::textTyped` is posted with the text's length when the player writes, `News::textBoxGrew` with the change of height
/// when the box grows or shrinks, `News::textBoxLifted` and `News::textBoxLowered` when it moves a popup.
class InputFieldMultiLine : public engine::Widget, public engine::TextInputTarget {
public:
    static InputFieldMultiLine* create(engine::Size size, std::string_view backgroundFrame, int fontSize);
    InputFieldMultiLine();
    ~InputFieldMultiLine() override;

    /// Takes what the limits allow, as if it were typed.
    void setText(std::string_view text);
    std::string getText() const { return m_text.text(); }
    /// Whether the text is empty or consists of blanks only.
    bool isBlank() const;
    /// Sets who hears whenever the text has changed, by the player or by `setText`.
    void onWritten(std::function<void()> hear) { m_hear = std::move(hear); }
    /// Sets what is shown while nothing is written.
    void setPlaceHolder(std::string_view text);

    // Limits
    void setMaxChars(int count) { m_maxChars = count; }
    /// Sets what the return key presses, where the player breaks a line with Shift and Return.
    void setReturnButton(engine::Control* button) { m_returnButton = button; }
    void setOnlySingleLine(bool single) { m_singleLine = single; }
    /// Sets how many lines the box has at first.
    void setLineNumber(int lines);
    int getLineNumber() const { return int(m_labels.size()); }
    /// Sets how many lines the box has at most.
    void setShowLineNum(int lines) { m_maxLines = lines; }

    // Looks
    void resize(engine::Size size) { setContentSize(size); }
    void setContentSize(engine::Size size) override;
    void changeBG(std::string_view frameName);
    void setFontColor(engine::Color3 color);
    void setEnabled(bool enabled) override;

    // The keyboard
    void openIME() { engine::TextInput::shared().attach(this); }
    void closeIME() { engine::TextInput::shared().detach(this); }
    bool getIsEditing() const { return m_isEditing; }
    /// Sets whether the screen moves up while the player writes, by `setAddH` or else by nearly half the window.
    void setMoveFlag(bool moves) { m_moves = moves; }

    // What the keyboard does
    void insertText(std::string_view text) override;
    void composeText(std::string_view text) override { write(text, true); }
    void pressReturn() override;
    void deleteBackward() override;
    bool handleKey(engine::Key key) override;
    std::string selectedText() const override { return m_text.selectedText(); }
    void onKeyboardAttached() override;
    void onKeyboardDetached() override;
    engine::Rect getInputRect() const override;

    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onTouchCancelled(engine::Touch*) override {}

    // Nothing in the game calls these.
    /// Becomes the text when the player taps the untouched box.
    void setDefaultText(std::string_view text) { m_defaultText = text; }
    const std::string& getDefaultText() const { return m_defaultText; }
    /// Sets whether `setMaxChars` also limits the bytes, and these are told instead of characters.
    void setcalCharLen(bool bytes) { m_countsBytes = bytes; }
    bool getcalCharLen() const { return m_countsBytes; }
    bool getOnlySingleLine() const { return m_singleLine; }
    void setBgVisible(bool visible) { m_background->setVisible(visible); }
    bool getMoveFlag() const { return m_moves; }
    void setAddH(int height) { m_lift = height; }
    void addTargetedDelegate() { setTouchEnabled(true); }

protected:
    void onExit() override { closeIME(); }
    bool onWheel(float notches) override;

private:
    static constexpr float margin = 14;  // between the border and the text, on both sides

    void addCursor();
    void listenElsewhere();
    void write(std::string_view text, bool isComposed);
    bool hasRoomFor(std::u32string_view sign) const;
    void edit(const std::function<void(engine::EditedText&)>& change);

    // How the text is broken into lines (InputFieldMultiLineLines.cpp)
    void breakLines();
    float room() const;
    size_t endOf(size_t line) const;
    size_t lineOf(size_t place) const;
    std::string textOf(size_t line) const;
    engine::Direction directionOf(size_t line) const;
    engine::TextBlock setLine(size_t line) const;
    size_t placeAt(size_t line, float x) const;
    size_t placeAt(engine::Vec2 world) const;
    size_t placeBeside(size_t place, int lines) const;

    size_t linesHidden() const;
    void scrollTo(int firstLine);

    void showText();
    void showCursor();
    void showLines();
    void placeCursor(const engine::Label* current);
    void showLine(size_t line, engine::Label* label);
    void grow();
    void setLineCount(int lines);
    void placeLines();
    void postLength();
    void callHearer();

    void endWriting(float) { closeIME(); }
    void lift(float height);
    void lower();
    void avoidKeyboard();

    engine::EditedText m_text;
    std::vector<size_t> m_lineStarts{0};  // the first character of each line
    size_t m_firstShown = 0;              // the uppermost line in sight
    struct {
        size_t place, firstShown;
    } m_landing{};               // of the finger in the text
    bool m_hasScrolled = false;  // what that finger did
    float m_turned = 0;          // by the wheel, in lines, beyond the last whole one
    std::string m_placeHolder, m_defaultText;
    std::function<void()> m_hear;
    engine::Weak<engine::Control> m_returnButton;
    int m_fontSize = 24;
    engine::Color3 m_fontColor = engine::black;
    int m_maxChars = INT_MAX;
    int m_firstLines = 1, m_maxLines = 0;
    bool m_countsBytes = false, m_singleLine = false;

    CCSafeObject<engine::NineSlice> m_background;
    std::vector<CCSafeObject<engine::Label>> m_labels;  // from the lowest to the uppermost
    CCSafeObject<engine::Node> m_cursor, m_selection;
    CCSafeObject<engine::TouchListener> m_elsewhere;  // hears of taps outside while the keyboard is open

    bool m_isEditing = false, m_wasTapped = false, m_moves = false;
    int m_lift = -1;
    engine::Weak<engine::Node> m_lifted;  // what stands higher because of the keyboard
};
