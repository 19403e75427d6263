/*
 * Builds banners, queues them and moves them over the screen. `create` passes a hint to the chat
 * while that is showing; otherwise `init` builds one row or a series and hands the hint to
 * `HintQueue`. `show` sends other hints away, puts this one on a layer and starts its course: a
 * single banner unfolds, stays, lingers and folds up, while rows slide in and stay for a set time.
 * Both courses end in `removeSelf`, and `onExit` then asks the queue for the next hint.
 */
#include "game/ui/hints/FlyHint.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/text/Strings.h"
#include "game/base/WindowSize.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/events/LotteryController.h"
#include "game/login/DynamicResourceController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/hints/HintQueue.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/News.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

/// Hints stay below the HUD's upper bars: what would stand higher goes below the player's finger.
float withinWindow(float y) {
    constexpr float roomAbove = 230, wayDown = 280;
    // In a window 1000 high the limit is 770: a hint at 800 goes down to 520, one at 770 stays.
    return y > windowSize().height - roomAbove ? y - wayDown : y;
}

/// How the rows of a hint come and go.
Dictionary* rowSettings() { return rowFor("flyHint_set"); }

/// Dialogs stand in the middle of the window, where hints would.
bool isDialogOpen() { return !scenes().getCurrentLayerByLevel(SceneController::PopupLevel)->getChildren().empty(); }

/// The tutorial's cover would lie over a hint.
SceneController::Level levelForHints() {
    return GuideController::share()->isInTutorial() ? SceneController::TutorialLevel : SceneController::HintLevel;
}

bool hasParts(std::string_view text) { return text.find(';') != text.npos; }

}  // namespace

// One row

FlyHintCell* FlyHintCell::create(std::string_view icon, std::string_view title, std::string_view text, bool placeholder) {
    return makeInitialised<FlyHintCell>(icon, title, text, placeholder);
}

bool FlyHintCell::init(std::string_view icon, std::string_view title, std::string_view text, bool placeholder) {
    constexpr float belowTitle = -14;
    if (!CCBLoadFile("FlyHintCCB", this, this)) return false;
    m_titleText->setString(title);
    m_contentText->setString(text);
    m_contentText->setPositionY(title.empty() ? 0 : belowTitle);
    resourcePacks().loadNameTypeResource("goods", false);
    m_flyHeadSpr->setVisible(!icon.empty());
    if (icon.empty()) m_textNode->setPositionX(0);
    else showIcon(icon, placeholder);
    return true;
}

void FlyHintCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_titleText, m_contentText, m_textNode, m_picContainer, m_flyHeadSpr));
}

void FlyHintCell::showIcon(std::string_view icon, bool placeholder) {
    constexpr float room = 136.4f;
    int prize = intOf(icon);
    // Only a number that `factorOf` knows as a prize gets a label. Everything else, and a prize
    // without a label, is loaded as a picture.
    Node* picture = LotteryPrize::factorOf(prize) ? LotteryPrizes::getLabelBMfont(prize) : nullptr;
    if (!picture) picture = CCLoadSprite::createSprite(icon, placeholder);
    CCCommonUtils::setSpriteMaxSize(picture, room, true);
    m_picContainer->addChild(picture);
}

// The banner

FlyHint* FlyHint::create(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset,
                         bool placeholder) {
    CCLoadSprite::doResourceByNewUIIndex(8, true);
    if (ChatServiceVantor::isChatShowing) {
        // `seconds` only counts here: a banner made below gets its time from its line count or
        // from the row settings.
        ChatServiceVantor::flyHint(icon, title, text, seconds, offset, placeholder);
        return nullptr;
    }
    return makeInitialised<FlyHint>(icon, title, text, offset, placeholder);
}

bool FlyHint::init(std::string_view icon, std::string_view title, std::string_view content, float offset, bool placeholder) {
    constexpr float aboveFinger = 140;
    text = content;
    observe(this, News::hintsMustGo, &FlyHint::removeAllSelf);
    // One text without a semicolon is enough to make it a single banner, which then shows the
    // semicolons of the others as they are.
    m_isSeries = hasParts(icon) && hasParts(title) && hasParts(content);
    auto [width, height] = windowSize();
    if (m_isSeries) {
        if (!addRows(icon, title, content)) return false;
        setPosition(width / 2, height);
    } else {
        if (!addRow(FlyHintCell::create(icon, title, content, placeholder), {})) return false;
        setPosition(width / 2, withinWindow(popups().getTouchPoint().y + offset + aboveFinger));
    }
    // Comes last, so that the queue only gets hints whose rows are complete.
    return HintQueue::shared().add(this);
}

bool FlyHint::addRows(std::string_view icons, std::string_view titles, std::string_view texts) {
    using CCCommonUtils::splitString;
    constexpr float scale = 0.8f;  // four rows have to fit
    auto icon = splitString(icons, ";"), title = splitString(titles, ";"), part = splitString(texts, ";");
    // Rows are put together by index, so "a;b" with "x;y;z" gives no hint at all.
    if (icon.empty() || icon.size() != title.size() || icon.size() != part.size()) return false;
    auto* settings = rowSettings();
    // Places count from the middle of the window's upper edge, where `init` puts a series. In a
    // window 640 wide the hint is at 320 and its rows wait at 960, well beyond the right edge.
    Vec2 place{windowSize().width, float(settings->integer("startHeight"))};
    for (size_t i = 0; i < icon.size(); ++i) {
        if (!addRow(FlyHintCell::create(icon[i], title[i], part[i], false), place)) return false;
        m_rows.back()->setScale(scale);
        place.y -= float(settings->integer("height"));
    }
    return true;
}

bool FlyHint::addRow(FlyHintCell* row, Vec2 place) {
    if (!row) return false;
    row->setPosition(place);
    addChild(row);
    m_rows.emplace_back(row);
    return true;
}

void FlyHint::setMailId(std::string_view id) {
    m_mailId = id;
    setNews();
}

void FlyHint::setNews(std::string_view subject) {
    m_isNews = true;
    m_subject = subject;
    // `init` has already queued the hint as an ordinary one, so the queue has to learn of the
    // change. Flag and subject are set before, as it can ask for both.
    HintQueue::shared().letWait(this);
}

void FlyHint::setFontSize(int size) {
    for (auto& row : m_rows) row->setFontSize(size);
}

void FlyHint::standAt(float height) {
    if (isDialogOpen()) standOnTop();
    else setPositionY(windowSize().height * height);
}

void FlyHint::standOnTop() {
    constexpr float belowEdge = 150;
    setPositionY(windowSize().height - belowEdge);
}

void FlyHint::uncoverDialog() {
    if (isDialogOpen()) standOnTop();
}

void FlyHint::show() {
    // This hint listens to the same news since `init`, so they go out before it has a parent;
    // afterwards it would clear itself away too.
    post(News::hintsMustGo);
    constexpr int inFront = 1000, hintTag = 19999;
    scenes().getCurrentLayerByLevel(levelForHints())->addChild(this, inFront, hintTag);
    if (m_isSeries) return slideRowsIn();
    uncoverDialog();
    // A dialog may also open while the banner is up, so the check above is repeated then.
    observe(this, News::viewOpened, &FlyHint::uncoverDialog);
    setScaleY(0);
    constexpr float secondsPerLine = 1.5f;
    // One line stays for 1 second, three lines for 1 + 1.5 * 2 = 4. The lower limit of 1 keeps a
    // count of 0 from giving a negative time.
    float stay = 1 + secondsPerLine * float(std::max(m_rows.front()->getLineCount(), 1) - 1);
    runAction(actions::sequence(
        {actions::exponentialIn(actions::scaleTo(0.2f, 1)), actions::delay(stay), actions::call(this, &FlyHint::linger)}));
}

void FlyHint::linger() {
    // Until this is set, `makeWay` does nothing, so the time for reading is kept even if another
    // hint comes.
    m_lingers = true;
    float longer = HintQueue::shared().isAnyWaiting() ? 0 : 1;
    runAction(actions::sequence({actions::delay(longer), actions::call(this, &FlyHint::makeWay)}));
}

void FlyHint::makeWay() {
    // The delay in `linger` and an earlier call can both arrive here. The first takes the flag, so
    // the banner folds up only once.
    if (!std::exchange(m_lingers, false)) return;
    runAction(
        actions::sequence({actions::exponentialIn(actions::scaleTo(0.4f, 1, 0.1f)), actions::call(this, &FlyHint::removeSelf)}));
}

void FlyHint::slideRowsIn() {
    auto* settings = rowSettings();
    float delay = float(settings->number("delayTime")), slide = float(settings->number("moveTime"));
    float start = 0;
    for (auto& row : m_rows) {
        row->runAction(actions::sequence({actions::delay(start), actions::moveTo(slide, {0, row->getPositionY()})}));
        start += delay;
    }
    // The loop has added one delay too many, hence the subtraction. Three rows with a delay of
    // 0.2, a slide of 0.3 and a stay of 2 seconds: the last starts at 0.4, arrives at 0.7, and all
    // leave at 2.7.
    float stay = start - delay + slide + float(settings->number("stayTime"));
    runAction(actions::sequence({actions::delay(stay), actions::call(this, &FlyHint::removeSelf)}));
}

void FlyHint::onEnter() { playSoundEffect("promptbox"); }

void FlyHint::onExit() {
    // Set before the queue is called, so that it finds this hint gone.
    m_hasLeft = true;
    HintQueue::shared().showNextSoon();
}

void FlyHint::removeSelf() { removeFromParent(); }

void FlyHint::removeAllSelf() {
    constexpr float wayUp = 120;
    // News of a mail move up by 120 instead of leaving. In a window 1000 high, 500 becomes 620,
    // but 700 would become 820, over the limit of 770, and ends at 540.
    if (m_mailId.empty()) removeSelf();
    else setPositionY(withinWindow(std::floor(getPositionY() + wayUp)));
}
