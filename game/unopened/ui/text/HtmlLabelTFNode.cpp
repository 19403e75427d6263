/*
 * Breaks a text with links into lines and builds them as nodes. setTextStr empties the container,
 * has breakLines split the text into pieces and showLine place each line; takeSpan separates links
 * from plain text on the way. A linked piece gets an underline and an unseen touch layer, which
 * opens its address when tapped.
 */
#include "game/unopened/ui/text/HtmlLabelTFNode.h"

#include "engine/widgets/Label.h"
#include "game/app/GameController.h"
#include "game/base/text/Utf8Utils.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextSize.h"

using namespace engine;

namespace {

constexpr Color3 ink{56, 8, 0};

constexpr std::string_view linkBegin = "<a href=\"", linkMiddle = "\">", linkEnd = "</a>";

struct TextSpan {
    std::string_view text, url;
};

/// Takes the next stretch off the front of a text: a link, or what stands before one. A broken link is plain text.
TextSpan takeSpan(std::string_view& rest) {
    for (size_t begin = rest.find(linkBegin); begin != rest.npos; begin = rest.find(linkBegin, begin + 1)) {
        size_t url = begin + linkBegin.size(), middle = rest.find(linkMiddle, url);
        size_t end = middle == rest.npos ? rest.npos : rest.find(linkEnd, middle);
        // A link that starts later would search less of the same text and find no end either, so
        // all the rest is plain.
        if (end == rest.npos) break;
        // What stands before the link goes first, and the link waits for the next call. Text,
        // link, text therefore takes three calls.
        if (begin > 0) {
            TextSpan before{rest.substr(0, begin), {}};
            rest.remove_prefix(begin);
            return before;
        }
        size_t text = middle + linkMiddle.size();
        TextSpan link{rest.substr(text, end - text), rest.substr(url, middle - url)};
        rest.remove_prefix(end + linkEnd.size());
        return link;
    }
    // Empties the rest, which ends the loop in breakLines.
    return {std::exchange(rest, {}), {}};
}

}  // namespace

HtmlBGTouchLayer* HtmlBGTouchLayer::create(Size size, std::string_view url) {
    auto* layer = make<HtmlBGTouchLayer>();
    layer->setAnchorPoint({});
    layer->setContentSize(size);
    layer->setTouchEnabled(true);
    layer->m_url = url;
    return layer;
}

void HtmlBGTouchLayer::onTouch(TouchEvent event, Touch* touch) {
    constexpr float longestTap = 10;
    // Acts at the end of a touch and only on a tap, so that dragging across a link doesn't open
    // it.
    if (event == TouchEvent::Ended && !m_url.empty() && touch->isTap(longestTap)) theGame().goTurntoUrl(m_url);
}

HtmlLabelTFNode* HtmlLabelTFNode::create(std::string_view text, int fontSize, float maxWidth) {
    auto* label = make<HtmlLabelTFNode>();
    label->m_text = text;
    label->m_fontSize = fontSize;
    label->m_maxWidth = maxWidth;
    label->m_container = Node::create();
    label->setAnchorPoint({});
    label->addChild(label->m_container);
    return label;
}

Size HtmlLabelTFNode::getTextDimension(std::string_view text) const { return textSize(text, float(m_fontSize)); }

void HtmlLabelTFNode::setTextStr(std::string_view text) {
    m_text = text;
    m_container->removeAllChildren();
    auto lines = breakLines();
    for (size_t i = 0; i < lines.size(); ++i) showLine(lines[i], int(i));
    float height = float(lines.size()) * getTextDimension({}).height;
    // Lines hang below the container's origin. With three lines of 20, the origin is at 60, the
    // first line's lower edge at 60 - 20 = 40 and the last one's at 0.
    m_container->setPositionY(height);
    setContentSize({m_maxWidth, height});
}

// Breaks between characters, not words, by measuring the line so far together with the next
// character.
std::vector<HtmlLabelTFNode::Line> HtmlLabelTFNode::breakLines() const {
    std::vector<Line> lines;
    Line line;
    std::string shown;  // of the line
    auto close = [&] {
        lines.push_back(std::exchange(line, {}));
        shown.clear();
    };
    for (std::string_view rest = m_text; !rest.empty();) {
        auto [text, url] = takeSpan(rest);
        line.push_back({{}, std::string(url)});
        while (!text.empty()) {
            auto character = Utf8Utils::takeCharacter(text);
            bool newline = character == "\n";
            // A character wider than the whole width still gets a line; without the test for an
            // empty line, a blank one would come before it.
            if (newline || (!shown.empty() && getTextDimension(shown + std::string(character)).width > m_maxWidth)) {
                line.back().goesOn = !url.empty();
                close();
                // The new line opens with the same address, so a link stays tappable across the
                // break.
                line.push_back({{}, std::string(url)});
            }
            if (!newline) {
                shown += character;
                line.back().text += character;
            }
        }
    }
    // A line break at the very end adds no blank line: "a\n" gives one line, but "a\n\nb" gives
    // three.
    if (!shown.empty()) close();
    return lines;
}

void HtmlLabelTFNode::showLine(const Line& line, int index) {
    float y = -float(index + 1) * getTextDimension({}).height;
    std::string shown;
    for (auto& piece : line) {
        // Measures the line up to the piece and then with it, so the underline fits the label that
        // shows the line as a whole. If these are 50 and 80, it starts at 50 and is 30 wide. A
        // link that goes on is underlined to the full width.
        float left = getTextDimension(shown).width;
        shown += piece.text;
        float right = piece.goesOn ? m_maxWidth : getTextDimension(shown).width;
        if (!piece.url.empty() && right > left) underline(piece, {left, y}, right - left);
    }
    auto* label = Label::create(shown, writtenFont, float(m_fontSize));
    label->setAnchorPoint({});
    label->setColor(ink);
    label->setPosition(0, y);
    m_container->addChild(label, 0, index);
}

void HtmlLabelTFNode::underline(const Piece& piece, Vec2 place, float width) {
    auto* line = CCLoadSprite::createScale9Sprite("Mail_line_text.png");
    line->setContentSize({width, line->getContentSize().height});
    // Centres the stroke on the line's lower edge, while the touch layer stands on that edge and
    // reaches one line up.
    line->setAnchorPoint({0, 0.5f});
    line->setPosition(place);
    m_container->addChild(line);
    auto* area = HtmlBGTouchLayer::create({width, getTextDimension({}).height}, piece.url);
    area->setPosition(place);
    m_container->addChild(area);
}
