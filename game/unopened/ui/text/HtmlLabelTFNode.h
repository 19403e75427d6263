#pragma once

#include "engine/widgets/Widget.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <string_view>
#include <vector>

/// An unseen place to tap that opens an address in the device's web view.
class HtmlBGTouchLayer : public engine::Widget {
public:
    static HtmlBGTouchLayer* create(engine::Size size, std::string_view url);

protected:
    void onTouch(engine::TouchEvent event, engine::Touch* touch) override;

private:
    std::string m_url;
};

/// A text that breaks at a width, with links: `see <a href="https://example.org">the rules</a>`.
class HtmlLabelTFNode : public engine::Node {
public:
    /// The text shows with `setTextStr`.
    static HtmlLabelTFNode* create(std::string_view text, int fontSize, float maxWidth);

    void setTextStr(std::string_view text);
    const std::string& getTextStr() const { return m_text; }
    engine::Size getTextDimension(std::string_view text) const;

private:
    /// A piece of a line. One that is linked has an address.
    struct Piece {
        std::string text, url;
        bool goesOn = false;  // its link continues on the next line
    };
    using Line = std::vector<Piece>;

    std::vector<Line> breakLines() const;
    void showLine(const Line& line, int index);
    void underline(const Piece& piece, engine::Vec2 place, float width);

    std::string m_text;
    int m_fontSize = 0;
    float m_maxWidth = 0;
    CCSafeObject<engine::Node> m_container;
};
