/*
 * Shows the anniversary page, a scrolling timeline that mixes fixed milestones of the game with
 * the player's own. Entering plays a fade-in, and its end sends the request for the player's first
 * times. The reply is kept and turned into rows: a greeting, the milestones by time, thanks and,
 * where sharing is offered, a last row for it. Fresh state makes the page ask again. Closing hides
 * the list, plays the fade-out and removes the page when that ends.
 */
#include "game/legacy/AnniversaryInfoView.h"

#include "engine/system/Json.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/channel/FBUtilies.h"
#include "game/events/ActivityCommands.h"
#include "game/legacy/city/StartRequests.h"
#include "game/models/State.h"
#include "game/net/Gateway.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/events/Anniversary.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

// Times are in seconds and must stay in rising order, because `timelineOf` searches this sequence
// by halves when it inserts the player's milestones.
constexpr struct {
    int64_t time;
    const char *text, *picture;
} gameMilestones[] = {{1404144000, Text::anniversaryFirstSoldiers, "ico107000.png"},
                      {1409760000, Text::anniversaryFirstEvent, "ann_pic_xianshihuodong.PNG"},
                      {1413993600, Text::anniversaryWorldOpened, "ann_pic_shijie.PNG"},
                      {1425916800, Text::anniversaryLuckyWheel, "ann_pic_zhuanpan.PNG"},
                      {1433952000, Text::anniversaryMonstersCame, "ann_pic_boss.png"}};

// `key` names the entry of the server's reply, whose times are in milliseconds, unlike those
// above.
constexpr struct FirstTime {
    const char *key, *text, *picture;
} playerMilestones[] = {{"regTime", Text::anniversaryCityFounded, "ann_pic_xincheng.PNG"},
                        {"atkTime", Text::anniversaryFirstAttack, "ann_pic_gongji.PNG"},
                        {"defTime", Text::anniversaryFirstDefence, "ann_pic_beigongji.PNG"},
                        {"teamAtkTime", Text::anniversaryFirstRally, "ann_pic_jijie.PNG"}};

const std::string& playerName() { return player().name; }

/// Empty for what the player has never done.
std::string storyOf(const FirstTime& first, const Dictionary& firstTimes) {
    // A time of 0 gives an empty story. `timelineOf` leaves such a milestone out, while `fbShare`
    // still adds it as an empty entry, so the four texts keep their positions.
    auto time = firstTimes.integer64(first.key);
    return time == 0 ? ""
                     : textFor(first.text, CCCommonUtils::timeStampToYMD(time / 1000), playerName(), firstTimes.text("atkName"));
}

// The flag alone is enough. Otherwise the stored value must be from 0 up to just below the app's
// version code: with version 7, a value of 5 offers sharing, while 7 and -1 do not.
bool offersSharing() {
    if (!GlobalData::isGoogle()) return false;
    if (state().anniversaryFlag) return true;
    auto version = integerOf(CCDevice::getVersionCode());
    logDebug("k_vers:{},versionStr:{}", state().anniversaryValue, version);
    return state().anniversaryValue >= 0 && state().anniversaryValue < version;
}

void addParagraph(ListRows& rows, std::string_view text) {
    auto* label = Label::create(text, "Arial", 20);
    // The width is fixed and the height of 0 lets the text wrap as far as it needs. This must come
    // before the height is read below.
    label->setDimensions({450, 0});
    label->setColor({81, 48, 13});
    label->setAnchorPoint({});
    label->setPosition(20, 10);
    // With the label 10 above the bottom of the row, the extra 20 leaves 10 free on either side: a
    // text 60 high makes a row of 80.
    rows.addNode(label, label->getContentSize().height + 20);
}

// Takes the picture's address from the gateway's answer and passes it on for sharing. It uses
// nothing of the page, so the page may be gone by then. A failed request or an empty address
// shares nothing.
void onHttpRequestCompleted(const HttpAnswer& answer) {
    if (!answer.succeeded()) return;
    logDebug("m_sResponseData:{}", answer.body);
    if (answer.body.empty()) logInfo("通信成功，但未返回任何数据。");
    auto address = parseJsonDictionary(answer.body)->dictionary("response")->text("img_url");
    logDebug("imgUrl:{}", address);
    if (!address.empty()) FBUtilies::fbSharePhotosByUrl(address, textFor(Text::anniversaryMyFirstYear));
}

class MilestoneRow : public ListRow {
public:
    MilestoneRow() { setLayout("AnniversaryCell"); }
    void setData(const AnniversaryInfoView::Milestone& milestone) {
        m_text->setString(milestone.text);
        showIcon(m_picNode, milestone.picture, 128);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_text, m_picNode)); }

    CCSafeObject<Label> m_text;
    CCSafeObject<Node> m_picNode;
};

// The layout holds all there is to show, so the row takes no data.
class ShareRow : public ListRow {
public:
    ShareRow() { setLayout("AnniversaryShareCell"); }
    void setData() {}
};

}  // namespace

bool AnniversaryInfoView::init() {
    if (!setLayout("AnniversaryInfoView")) return false;
    setAnchorPoint({});
    m_list = ListView::create(m_scrollNode);
    // The list is made before this, since each reply is shown in it.
    follow(News::freshState, &AnniversaryInfoView::askForMilestones);
    return true;
}

void AnniversaryInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_nodeBG, m_sprSubBg, m_scrollNode));
    layout.handler("fadeOut", this, &AnniversaryInfoView::fadeOut);
}

std::vector<AnniversaryInfoView::Milestone> AnniversaryInfoView::timelineOf(const Dictionary& firstTimes) {
    std::vector<Milestone> timeline;
    // Starts with the game's milestones, already in order, so each later insertion only has to
    // keep that order.
    for (auto [time, text, picture] : gameMilestones)
        timeline.push_back({time, textFor(text, CCCommonUtils::timeStampToYMD(time)), picture});
    for (auto& first : playerMilestones) {
        Milestone milestone{firstTimes.integer64(first.key) / 1000, storyOf(first, firstTimes), first.picture};
        // Inserts before the first entry that is not earlier, so at equal times the player's
        // milestone comes first. A `regTime` of 1410000000000 becomes 1410000000 seconds and lands
        // between the second and third of the game's milestones.
        if (!milestone.text.empty())
            timeline.insert(std::ranges::lower_bound(timeline, milestone.time, {}, &Milestone::time), milestone);
    }
    return timeline;
}

// Before any reply has come, `m_firstTimes` is an empty dictionary rather than null, so it can be
// read here at any time.
void AnniversaryInfoView::fbShare() {
    if (Settings::shared().gatewayAddress.empty()) return;
    std::vector<std::string> shareTexts;
    for (auto& first : playerMilestones)
        shareTexts.push_back(CCCommonUtils::replaceString(storyOf(first, *m_firstTimes), "\n", ""));
    auto* params = Dictionary::create();
    params->set("lang", localization().getLanguageFileName());
    params->set("text", StartRequests::UrlEncode(joined(shareTexts, "|")));
    // The wheel turns for as long as the request holds it.
    HttpClient::shared().send(gatewayRequest("user/CreateShareImage", params), Waiting::showWheel(nullptr),
                              onHttpRequestCompleted);
}

void AnniversaryInfoView::onEnter() {
    getAnimationManager()->setCompletion(this, &AnniversaryInfoView::onFadedIn);
    getAnimationManager()->play("FadeIn");
}

void AnniversaryInfoView::onTouchEnded(Touch* touch) {
    // Only a touch that ends outside the page's background closes it.
    if (!isTouchInside(m_nodeBG, touch)) fadeOut();
}

void AnniversaryInfoView::fadeOut() {
    // The list's visibility doubles as the mark that closing has begun, so a second tap does not
    // start the fade-out again.
    if (!m_list->isVisible()) return;
    m_list->setVisible(false);
    getAnimationManager()->setCompletion(this, &AnniversaryInfoView::onFadedOut);
    getAnimationManager()->play("FadeOut");
}

void AnniversaryInfoView::onFadedIn() {
    m_sprSubBg->setOpacity(150);
    // Asking waits for the end of the fade-in, so the rows are not built while it plays.
    askForMilestones();
}

void AnniversaryInfoView::askForMilestones() {
    // The callback holds a reference to the page, which may be closed before the reply comes.
    sendAndThen(new AnniversaryGetCommand, [self = Ref(this)](Dictionary* firstTimes) { self->setScrollData(firstTimes); });
}

void AnniversaryInfoView::onFadedOut() { removeFromParent(); }

void AnniversaryInfoView::setScrollData(Dictionary* firstTimes) {
    // Kept for `fbShare`, which tells the same stories again.
    m_firstTimes = firstTimes;
    ListRows rows;
    addParagraph(rows, textFor(Text::anniversaryGreeting, playerName(), playerName(), playerName()) + "\n" +
                           textFor(Text::anniversaryLookBack));
    rows.addAll<MilestoneRow>(timelineOf(*firstTimes));
    addParagraph(rows, textFor(Text::anniversaryThanks, playerName()));
    if (offersSharing()) rows.add<ShareRow>();
    m_list->show(std::move(rows));
}
