#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

#include <string_view>

/// Explains something. A tap beside it closes it. It is as high as its text, which scrolls when it is long.
class TipsView : public PopupBaseView {
public:
    struct Content {
        std::string_view title, text;
        engine::HorizontalAlignment alignment = engine::HorizontalAlignment::Center;
        int titleSize = 0, textSize = 0;  // of the letters; 0 for the usual ones
        bool hasButton = false;
    };

    static TipsView* create(std::string_view text, engine::HorizontalAlignment alignment = engine::HorizontalAlignment::Center);
    bool init(const Content& content);

protected:
    virtual void onClickCloseBtn() { closeSelf(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showText(const Content& content);
    void arrange(const Content& content);

    CCSafeObject<engine::Node> m_buildBG, m_titleNode, m_textNode, m_btnOk, m_closeNode;
    CCSafeObject<engine::Label> m_titleLabel, m_msgLabel;
};

/// Explains something below a title.
class TipsNewView : public TipsView {
public:
    static TipsNewView* create(std::string_view title, std::string_view text, engine::HorizontalAlignment alignment,
                               int titleSize = 0, int textSize = 0);
};

/// Explains something below a title, with a button to close it.
class TipsVipView : public TipsView {
public:
    static TipsVipView* create(std::string_view title, std::string_view text);
};

/// Explains something below a title, with a button to close it, in letters that may have another size.
class TipsTextView : public TipsView {
public:
    static TipsTextView* create(std::string_view title, std::string_view text, int titleSize = 0, int textSize = 0);

private:
    void onClickCloseBtn() override;
};

/// Advice in a bubble: the screen stays bright, and any tap closes it.
class TipsGuideView : public PopupBaseView {
public:
    /// The bubble stands at a height, or in the middle for 0.
    static TipsGuideView* create(std::string_view text, float y,
                                 engine::HorizontalAlignment alignment = engine::HorizontalAlignment::Center);
    bool init(std::string_view text, float y, engine::HorizontalAlignment alignment);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_totalNode, m_buildBG;
    CCSafeObject<engine::Label> m_msgLabel;
};
