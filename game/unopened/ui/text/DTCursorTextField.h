#pragma once

#include "engine/draw/ColorLayer.h"
#include "engine/input/TextInput.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <string_view>

/// One line to write, with a blinking cursor behind it.
class DTCursorTextField : public engine::Label, public engine::TextInputTarget {
public:
    static DTCursorTextField* textFieldWithPlaceHolder(std::string_view placeHolder, std::string_view fontName, float fontSize);
    DTCursorTextField();

    void setString(std::string_view shownText, std::string_view wholeText);
    /// What was written, whatever is shown.
    const std::string& getText() const { return m_text; }

    void initCursorSprite(float height);
    void setCursorColor(engine::Color3 color);
    /// Shows stars instead of the text.
    void setIsPsw(bool isPassword);
    bool getIsPsw() const { return m_isPassword; }
    /// Limits the text to so many bytes.
    void setLimitNum(int bytes) { m_limit = bytes; }
    int getLimitNum() const { return m_limit; }
    void setDesignedSize(engine::Size size) { m_designedSize = size; }
    engine::Size getDesignedSize() const { return m_designedSize; }

    void openIME() { engine::TextInput::shared().attach(this); }
    void closeIME() { engine::TextInput::shared().detach(this); }

    /// The field's place around its anchor.
    engine::Rect getRect() const;
    bool isInTextField(const engine::Touch* touch) const;

    // What the keyboard does
    void insertText(std::string_view text) override;
    void deleteBackward() override;
    void onKeyboardAttached() override { m_cursor->setVisible(true); }
    void onKeyboardDetached() override { m_cursor->setVisible(false); }
    engine::KeyboardStyle getKeyboardStyle() const override { return {.secret = m_isPassword}; }

    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

protected:
    void onExit() override { closeIME(); }

private:
    void showText();

    std::string m_text, m_placeHolder;
    CCSafeObject<engine::ColorLayer> m_cursor;
    engine::Size m_designedSize;
    bool m_isPassword = false;
    int m_limit = 1024;
};
