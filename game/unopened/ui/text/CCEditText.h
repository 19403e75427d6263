#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/NineSlice.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/unopened/ui/text/WrittenText.h"

#include <string>
#include <string_view>

/// A framed box for longer texts. A tap opens the keyboard, the next tap closes it; the input bar repeats the text above the
/// keyboard.
class CCEditText : public engine::Widget,
                   public engine::TextInputTarget,
                   public engine::EditBoxDelegate,
                   public engine::LayoutOwner {
public:
    static CCEditText* create(engine::Size size, std::string_view frameName, bool multiLine = false, bool inputBar = false);
    CCEditText(bool multiLine, bool inputBar);

    void setString(std::string_view text);
    void setSystemFontSize(float size);
    void setInputMode(engine::InputMode mode) { m_keyboard.mode = mode; }
    void setEnabled(bool enabled) override;
    void setContentSize(engine::Size size) override;

    /// Opens a bar of its own over the whole screen to write in.
    void showEditView();
    /// Ends the writing: the text is final, and whatever was open to write it closes.
    void keypressedBtnOK();
    /// Closes the keyboard and whatever else is open.
    void destory();

    // What the keyboard does
    void insertText(std::string_view text) override;
    void deleteBackward() override;
    void onKeyboardAttached() override;
    void onKeyboardDetached() override { keypressedBtnOK(); }
    engine::KeyboardStyle getKeyboardStyle() const override { return m_keyboard; }
    engine::Rect getInputRect() const override;

    bool hitTest(engine::Vec2 world) const override;

    // Nothing in the game calls these.
    const std::string& getString() const { return m_text; }
    void setText(std::string_view text) { setString(text); }
    const std::string& getText() const { return m_text; }
    void setFontName(std::string_view name);
    void setFontColor(engine::Color3 color);
    void setInputFlag(engine::Capitals capitals) { m_keyboard.capitals = capitals; }
    void setReturnType(engine::ReturnKey key) { m_keyboard.returnKey = key; }
    void enablePasswordMode(bool password);
    /// Sets how many characters the box takes; -1 for any number.
    void setMaxLength(int characters) { m_maxLength = characters; }
    /// Sets what is called, with the box, when the text is final. Both callbacks are forgotten when the box leaves the scene.
    void setFinishCallBack(engine::Callback* callback) { m_onFinish = callback; }
    /// Sets what is called, with the box, before the keyboard opens.
    void setBeforeInputCallBack(engine::Callback* callback) { m_beforeInput = callback; }

protected:
    void onExit() override;
    void onTouch(engine::TouchEvent event, engine::Touch* touch) override;
    /// The layout of the bar that `showEditView` opens.
    virtual std::string_view editViewName() const { return "EditTextView"; }
    bool isEditViewOpen() const { return m_editView != nullptr; }
    void setEditedText(std::string_view text) { m_editBox->setText(text); }
    void setBackground(std::string_view frameName);
    WrittenText* getShown() const { return m_shown; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxReturned(engine::EditBox* box) override { keypressedBtnOK(); }
    bool isFull() const;
    void showText();
    void showInputBar();
    void standOnKeyboard();

    std::string m_text;
    engine::KeyboardStyle m_keyboard;
    int m_maxLength = -1;
    bool m_isActive = false;
    bool m_hasInputBar;

    CCSafeObject<engine::NineSlice> m_background;
    CCSafeObject<WrittenText> m_shown;
    CCSafeObject<engine::Node> m_inputBar;
    CCSafeObject<WrittenText> m_barText;
    CCSafeObject<engine::Node> m_editView;
    CCSafeObject<engine::ControlButton> m_OKBtn;
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::EditBox> m_editBox;
    CCSafeObject<engine::Callback> m_onFinish, m_beforeInput;
};

/// A small box that is written in a bar of its own.
class CCEditLabel : public CCEditText {
public:
    static CCEditLabel* create(engine::Size size, engine::InputMode mode, bool multiLine = false);
    explicit CCEditLabel(bool multiLine) : CCEditText(multiLine, false) {}

    // Nothing in the game calls these.
    void setHorizontalAlignment(engine::HorizontalAlignment alignment);

protected:
    void onTouch(engine::TouchEvent event, engine::Touch* touch) override;
    std::string_view editViewName() const override { return "QEVEditView"; }

private:
    void handleNativeSetString(const std::string& text);
};
