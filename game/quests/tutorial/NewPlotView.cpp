/*
 * Plays a tutorial dialogue line by line and posts `News::plotEnded` after the last. `init` splits
 * the ids and shows the first line, and `onEnter` slides it in and starts the timer for
 * `canClick`. From then on a tap, or `canClick` itself in a step that plays by itself, leads
 * through `onCloseClick` to `refreshWord`, which shows the next line and sets the timer again.
 * `m_clickable` is false between a line's appearance and that timer, so one tap can't skip several
 * lines.
 */
#include "game/quests/tutorial/NewPlotView.h"

#include "engine/scene/Actions.h"
#include "engine/widgets/Widget.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/texts/quests/Tutorial.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/RichTexts.h"

using namespace engine;

namespace {

constexpr float moveSeconds = 0.3f, portraitWay = 600, wordsWay = 700;
constexpr float seatHeight = 100, roomForSecond = 170;
constexpr auto callToArms = "3080110", lineWithoutSign = "3070510";  // the sign that asks for a tap

void showFigure(Node* holder, std::string figure) {
    constexpr float tallest = 220;
    if (figure == "guide_woman" && state().analyticID == "cafebazaar") figure = "guide_archer";
    // The figure "1" stands for the player's own portrait; others name a picture file.
    auto* portrait = CCLoadSprite::createSprite(figure == "1" ? player().getBodyPic() : figure + ".png");
    // Only shrinks: a picture 440 high is halved to 220, one of 200 keeps its size. The inner
    // `max` avoids dividing by a height of 0.
    portrait->setScale(std::min(1.f, tallest / std::max(portrait->getContentSize().height, 1.f)));
    portrait->setAnchorPoint({0.5f, 0});
    holder->addChild(portrait);
}

void slideIn(Node* node, float way, float delay) {
    // The node jumps back by `way` and then moves the same distance forward, so it ends where it
    // stood: from x 100 with a way of 600 it starts at -500. A negative way brings it in from the
    // right. Its final position must therefore be set before the call.
    node->setPositionX(node->getPositionX() - way);
    node->runAction(actions::sequence({actions::delay(delay), actions::moveBy(moveSeconds, {way, 0})}));
}

std::vector<std::string> pairOf(const Dictionary& line, const char* name) {
    auto parts = CCCommonUtils::splitString(line.text(name), "|");
    // There are always two parts: "a" gives "a" and an empty string, so callers may read the
    // second unchecked. Further parts are dropped.
    parts.resize(2);
    return parts;
}

}  // namespace

bool NewPlotView::init(const std::string& lines) {
    m_lines = CCCommonUtils::splitString(lines, ";");
    if (m_lines.empty() || !setLayout("PlotViewCCB")) return false;
    setAnchorPoint({0, 0});
    // Must be kept before `refreshWord` moves the node, since each line's place is reckoned from
    // it.
    m_mainPlace = m_mainNode->getPosition();
    refreshWord();

    auto* touches = TouchListener::create();
    touches->takesQuickTaps = true;
    // Touches are refused while the first portrait is still sliding in or something else lies over
    // the dialogue.
    touches->onBegan = [this](Touch*) { return isReachable(this, {}) && !m_iconNode->hasRunningActions(); };
    touches->onEnded = [this](Touch*) { onTapAnywhere(); };
    EventDispatcher::shared().addListener(touches, this);
    return true;
}

void NewPlotView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_mainNode, m_iconNode, m_txtNode, m_leftArr, m_rightArr, m_contentText, m_nextNode, m_atkBtn,
                           m_main2Node, m_icon2Node, m_txt2Node, m_content2Text));
    layout.handler("onAtkClick", this, &NewPlotView::onAtkClick);
}

Node* NewPlotView::getGuideNode() const {
    if (m_atkBtn->isVisible()) return m_atkBtn;
    // A step that plays by itself has nothing to tap, hence null.
    return m_step.plays > 0 ? nullptr : m_mainNode.get();
}

void NewPlotView::onEnter() {
    getAnimationManager()->play("Loop");
    playMove();
    scheduleOnce(&NewPlotView::canClick, m_step.plays > 0 ? float(m_step.plays) : 1);
}

void NewPlotView::refreshWord() {
    m_clickable = false;
    // The last line stays on screen, and no new timer is set.
    if (m_lineIndex >= m_lines.size()) return post(News::plotEnded);
    auto& line = *rowFor(m_lines[m_lineIndex]);
    // `showFigure` only adds, so the last line's portraits have to go first.
    for (auto& holder : {m_iconNode, m_icon2Node}) holder->removeAllChildren();
    // A second name makes it a line for two, whatever "at" says. For one speaker "2" means right,
    // and anything else left.
    m_mode = !pairOf(line, "name")[1].empty() ? Both : line.text("at") == "2" ? Right : Left;

    m_main2Node->setVisible(m_mode == Both);
    m_leftArr->setVisible(m_mode != Right);
    m_rightArr->setVisible(m_mode == Right);
    // Taking the absolute value first makes the side independent of the line before: from 250 or
    // -250 alike, right gives 250 and left -250.
    m_iconNode->setPositionX(std::abs(m_iconNode->getPositionX()) * (m_mode == Right ? 1 : -1));
    if (m_mode == Both) showSpeakers(line);
    else showSpeaker(line);
    showAttackButton(m_lines[m_lineIndex]);
    if (m_lineIndex > 0) scheduleOnce(&NewPlotView::canClick, 1);  // `onEnter` does so for the first, which has yet to slide in
}

void NewPlotView::showSpeaker(const Dictionary& line) {
    int seat = line.integer("seat");
    // Seat 1 stands 100 higher and seat 3 100 lower than in the layout. Starting from
    // `m_mainPlace` keeps the shifts of several lines from adding up.
    m_mainNode->setPosition(m_mainPlace + Vec2{0, seat == 1 ? seatHeight : seat == 3 ? -seatHeight : 0});
    showRichText(line.text("content"));
    showFigure(m_iconNode, line.text("figure"));
}

void NewPlotView::showSpeakers(const Dictionary& line) {
    auto contents = pairOf(line, "content"), figures = pairOf(line, "figure");
    // Raises the first speaker by 170 + 50 = 220 to make room for the second below.
    m_mainNode->setPosition(m_mainPlace + Vec2{0, roomForSecond + seatHeight / 2});
    showRichText(contents[0]);
    m_content2Text->setString(textFor(contents[1]));
    showFigure(m_iconNode, figures[0]);
    showFigure(m_icon2Node, figures[1]);
}

/// Shows the words. The label only tells where and how.
void NewPlotView::showRichText(const std::string& key) {
    // Each line gets a new text node, so the old one must go or both would overlap.
    if (m_richText) m_richText->removeFromParent();
    float size = m_contentText->getLineHeight();
    m_richText = CCCommonUtils::getRichText(textFor(key), m_contentText->getContentSize().width, size,
                                            Color4(m_contentText->getColor()), {0.5f, 0.5f});
    m_richText->setLineHeight(1.2f * size);
    m_richText->setPosition(m_contentText->getPosition());
    m_contentText->getParent()->addChild(m_richText);
}

void NewPlotView::showAttackButton(const std::string& lineId) {
    bool isCall = lineId == callToArms;
    CCCommonUtils::setButtonTitle(m_atkBtn, textFor(isCall ? Text::tutorialToArms : Text::tutorialAttack));
    // While this button shows, `onTapAnywhere` does nothing and the sign is hidden, so the player
    // has to press the button itself.
    m_atkBtn->setVisible(isCall);
    bool waitsForTap = m_step.plays == 0;  // other lines go by themselves
    m_nextNode->setVisible(waitsForTap && !isCall && lineId != lineWithoutSign);
}

/// Speakers and their words come from opposite sides.
void NewPlotView::playMove() {
    // A speaker on the left comes from the left and his words from the right; for one on the right
    // it is mirrored. The words wait for the portrait's 0.3 seconds and stand at 0.6, before the
    // first tap counts at 1.
    float side = m_mode == Right ? -1 : 1;
    slideIn(m_iconNode, side * portraitWay, 0);
    slideIn(m_txtNode, -side * wordsWay, moveSeconds);
    if (m_mode != Both) return;
    // The second speaker mirrors the first and follows him: the portrait moves from 0.5 to 0.8
    // seconds, the words from 0.8 to 1.1.
    slideIn(m_icon2Node, -portraitWay, 0.5f);
    slideIn(m_txt2Node, wordsWay, 0.8f);
}

void NewPlotView::canClick(float) {
    m_clickable = true;
    if (m_step.plays == 0) return;
    // Moves on only when the dialogue can be seen, and otherwise asks again each second, so no
    // line passes unread under another view.
    if (isReachable(this, {})) onCloseClick();
    else scheduleOnce(&NewPlotView::canClick, 1);  // he has a notice to read first
}

void NewPlotView::onTapAnywhere() {
    if (m_clickable && !m_step.ignoresTaps && !m_atkBtn->isVisible()) onCloseClick();
}

void NewPlotView::onCloseClick() {
    ++m_lineIndex;
    refreshWord();
}

// Ends the whole dialogue at once, even if more lines would follow.
void NewPlotView::onAtkClick() { post(News::plotEnded); }
