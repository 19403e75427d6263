/*
 * Shows one speaker's bubble at a time, in answer to the requests that people in the street keep
 * posting. A request sets m_target, which blocks further requests until the bubble lets go of that
 * speaker. Gossip lets go after each line, so the next request brings the next one; the kingdom
 * fight keeps its speaker and blinks until he leaves.
 */
#include "game/legacy/streets/TalkNoticeCell.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityController.h"
#include "game/legacy/ImperialScene.h"
#include "game/legacy/News.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/legacy/OldStreets.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

namespace {

constexpr std::array gossip{Text::gossipNewsOfEvents, Text::gossipRichRewards, Text::gossipLordsTakePart,
                            Text::gossipOurLordShines, Text::gossipTooLateComers};
constexpr float lineSeconds = 5;

std::string newsOfKingdomFight() {
    int64_t now = gameTime();
    auto* next = events().findEvent(
        [=](auto& event) { return event.type == ActivityEventObj::CrossKingdomFight && event.startTime > now; });
    // Without an event still to come, which includes one that starts this very second, the line
    // has no countdown.
    return next ? textFor(Text::siegeBeginsIn, CC_SECTOA(next->startTime - now)) : textFor(Text::gossipKingdomsAtWar);
}

}  // namespace

bool TalkNoticeCell::init(int kind) {
    // Other kinds are refused before anything is observed, which makes create() return null.
    if ((kind != Gossip && kind != KingdomFight) || !setLayout("TalkNoticeCell")) return false;
    m_talkKind = kind;
    setVisible(false);
    observe(requestOf(kind), &TalkNoticeCell::onShow);
    observe(News::speakerGone, &TalkNoticeCell::onRemove);
    scheduleUpdate();
    return true;
}

bool TalkNoticeCell::onTouchBegan(const Touch* touch) const { return isTouchInside(m_touchNode, touch); }

void TalkNoticeCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_bg9Spr, m_touchNode, m_msgLabel)); }

void TalkNoticeCell::update(float) {
    if (isVisible() && m_target) setPosition(m_target->getPosition() + Vec2{40, 50});
}

void TalkNoticeCell::onShow(Node* speaker) {
    // A bubble that has a speaker is showing his line, or rests between two showings of it.
    if (m_target) return;
    // After the fifth line m_nextTalk is 5, and the next request is answered by telling the
    // speakers to stop. The kingdom fight never advances it.
    if (m_nextTalk == gossip.size()) return post(News::passersByMustRest);
    if (!speaker) return;
    m_target = speaker;
    setPosition(speaker->getPosition() + Vec2{0, 90});
    setVisible(true);
    showText(m_talkKind == Gossip ? textFor(gossip[m_nextTalk++]) : newsOfKingdomFight());
    schedule(&TalkNoticeCell::onHide, lineSeconds);
}

void TalkNoticeCell::onHide(float) {
    // The kingdom fight stays scheduled: 5 seconds shown, 5 hidden, with the countdown worked out
    // anew at each showing.
    if (m_talkKind == Gossip) return onRemove(*m_target);
    setVisible(!isVisible());
    if (isVisible()) showText(newsOfKingdomFight());
}

void TalkNoticeCell::onRemove(Node& speaker) {
    // Somebody else's departure must not close this bubble.
    if (&speaker != m_target.get()) return;
    unschedule(&TalkNoticeCell::onHide);
    setVisible(false);
    m_target = nullptr;
}

void TalkNoticeCell::onClickThis() {
    if (m_talkKind == KingdomFight) return events().openCrossServerActivity();
    if (auto* city = ImperialScene::current()) city->onMoveToPos({300, 1430}, MapCamera::CentreAtSameZoom, 0.3f, 1, true);
}

void TalkNoticeCell::showText(const std::string& text) {
    m_msgLabel->setString(text);
    // A text 30 high gives max(40, 60) + 20 = 80, one 70 high gives 100, so short lines share one
    // smallest size.
    Size size{320, std::max(m_msgLabel->getContentSize().height + 10, 60.f) + 20};
    m_bg9Spr->setContentSize(size);
    m_touchNode->setContentSize(size);
    m_msgLabel->setPositionY(m_bg9Spr->getPositionY() + size.height / 2);
}
