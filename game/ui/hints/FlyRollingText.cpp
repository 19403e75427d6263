/*
 * Sends a line of text through a clipped window on a strip, pass after pass. init builds the
 * strip, the window with the text and the optional icon, then starts the first pass. Each pass is
 * a move followed by a callback, which counts it and either starts the next or removes the node.
 */
#include "game/ui/hints/FlyRollingText.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/RichTexts.h"

using namespace engine;

FlyRollingText* FlyRollingText::create(std::string_view text, float clipWidth, float fontSize, Color3 color, float speed,
                                       int passCount, std::string_view icon) {
    return makeInitialised<FlyRollingText>(text, clipWidth, fontSize, color, speed, passCount, icon);
}

bool FlyRollingText::init(std::string_view text, float clipWidth, float fontSize, Color3 color, float speed, int passCount,
                          std::string_view icon) {
    constexpr float margin = 16, largestIcon = 50;
    m_clipWidth = clipWidth;
    m_speed = speed;
    m_passCount = passCount;

    std::string line(text);
    // Line breaks go without a space in their place, so the words on either side of one join up.
    std::erase(line, '\n');
    bool isColoured = line.find("<a color=\"") != line.npos;  // what then has no colour of its own is white
    m_text = CCCommonUtils::getRichText(line, 0, fontSize, isColoured ? white : color, {0, 0.5f});
    float height = m_text->getContentSize().height;

    auto* strip = CCLoadSprite::createScale9Sprite("dikuang_xingjun_heidi.png");
    strip->setContentSize({clipWidth + 2 * margin, height + margin});
    addChild(strip);

    auto* window = CCClipNode::create({clipWidth, height});
    window->setPosition(-clipWidth / 2, -height / 2);
    window->addChild(m_text);
    addChild(window);

    if (!icon.empty()) {
        auto* picture = CCLoadSprite::createSprite(icon);
        CCCommonUtils::setSpriteMaxSize(picture, largestIcon);
        // The icon's centre lies half its largest size beyond the strip: for a clip width of 400
        // the strip's edge is at -216 and the centre at -241.
        picture->setPosition(-clipWidth / 2 - margin - largestIcon / 2, 0);
        addChild(picture);
    }
    rollText();
    return true;
}

// The text covers the window's width and its own: 400 and 200 at speed 100 take 6 seconds. The
// speed must not be 0.
float FlyRollingText::passSeconds() const { return (m_clipWidth + m_text->getContentSize().width) / m_speed; }

void FlyRollingText::rollText() {
    float y = m_text->getParent()->getContentSize().height / 2;
    Vec2 right{m_clipWidth, y}, left{-m_text->getContentSize().width, y};
    // Arabic text enters at the left and leaves at the right.
    if (localization().getLanguageFileName() == "ar") std::swap(right, left);
    // A call in mid-pass drops the old move with its callback, so the broken pass isn't counted.
    m_text->stopAllActions();
    m_text->setPosition(right);
    m_text->runAction(actions::sequence({actions::moveTo(passSeconds(), left), actions::call([this] { stopAction(); })}));
}

void FlyRollingText::stopAction() {
    // Counting comes before comparing, so a pass count of 2 ends after the second pass, while 0 is
    // already behind at the first.
    if (++m_passesDone == m_passCount) removeFromParent();
    else rollText();
}
