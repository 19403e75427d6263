/*
 * Celebrates a new level, adding up the power, skill points and gifts of the levels since the last
 * one told. The sums wait for onEnter(), which calls tellOfLevels() on the first entry; that fixes
 * m_lastTold and m_level, from which showGains() and showGifts() fill the panel. Timers started in
 * init() play the particles, and the embers of a firework set m_hasCelebrated, without which
 * neither a tap nor the gift button closes the view. Sharing shows a wheel until the news of the
 * post or a time limit ends it.
 */
#include "game/lord/UserUpgradeView.h"

#include "game/base/CCMathUtils.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "game/common/texts/Names.h"
#include "game/items/rewards/RewardController.h"
#include "game/lord/LevelNews.h"
#include "game/lord/LordLevels.h"
#include "game/lord/News.h"
#include "game/lord/skills/LevelupGift.h"
#include "game/lord/TalentController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/lord/Community.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The columns hold running totals, so one subtraction covers a rise of several levels: 500 at the
// former level and 800 at the new one give a gain of 300, whatever lies between.
std::string gainBetween(int former, int level, std::string_view column) {
    return changeText(LordLevels::rowOf(level).integer64(column) - LordLevels::rowOf(former).integer64(column));
}

struct Gift {
    int itemId;
    int64_t count;
};

/// One gift for each item, however many levels bring it.
std::vector<Gift> giftsBetween(int former, int level) {
    std::vector<Gift> gifts;
    // The former level's gifts were told before, so the count starts one above it: a rise from 4
    // to 6 reads rows 5 and 6. Equal levels give an empty list.
    for (int reached = former + 1; reached <= level; ++reached) {
        auto& row = LordLevels::rowOf(reached);
        auto ids = numbersIn<int>(row.text("level_item"), "|");
        auto counts = numbersIn<int64_t>(row.text("level_num"), "|");
        // Items without a count of their own count once, and surplus counts are cut off, so that
        // both lists can be read by the same index: items "7|8" with counts "2" give two of 7 and
        // one of 8.
        counts.resize(ids.size(), 1);
        for (size_t i = 0; i < ids.size(); ++i) {
            auto known = std::ranges::find(gifts, ids[i], &Gift::itemId);
            if (known == gifts.end()) gifts.push_back({ids[i], counts[i]});
            else known->count += counts[i];
        }
    }
    return gifts;
}

/// How the server wants a new level shared; null when it does not say.
const Dictionary* shareSettings() { return findObjectIn(state().shareConfig, "level_up"); }

// Sharing starts at level 4, and needs the server's settings with "ON" at 1. The channel "cn1" and
// those with "cn_" anywhere in their name do without it.
bool canShare(int level) {
    constexpr int lastLevelUnshared = 3;
    auto& channel = state().analyticID;
    return level > lastLevelUnshared && shareSettings() && shareSettings()->integer("ON") == 1 && channel != "cn1" &&
           channel.find("cn_") == std::string::npos;
}

// Posts the new level with the server's words where it has sent some, else with the game's own,
// and then logs both the share and the level.
void publish(int level) {
    std::string name = textFor(Text::gameName), caption = textFor(Text::inviteToBuildNearby), key = Text::myLordReachedLevel;
    auto* settings = shareSettings();
    if (settings) {
        name = textFor(settings->text("name"));
        caption = textFor(settings->text("caption"));
        key = settings->text("linkDescription");
    } else {
        // An empty dictionary stands in for the missing settings, so that the reads of link,
        // picture and ref below need no check for null.
        settings = Dictionary::create();
    }
    FBUtilies::fbPublishFeedDialog(name, caption, textFor(key, "", CC_ITOA(level)), settings->text("link"),
                                   settings->text("pictureUrl"), 1, settings->text("ref"));
    FBUtilies::appEventShareLog(CC_ITOA(player().selfServerId), level, city().getMainCityLv(), settings->text("linkDescription"));
    FBUtilies::appEventLevelUp(level);
}

class GiftCell : public ListRow {
public:
    // fitPanel() grows the panel by this much for each row after the first, so it has to agree
    // with the height of the cell's layout.
    static constexpr float height = 150;

    GiftCell() { setLayout("UserUpgradeCell"); }
    void setData(const Gift& gift) {
        showIcon(m_picNode, rewardKeeper().getPicByType(Resource::Item, gift.itemId), 96);
        m_name->setString(CCCommonUtils::getNameById(std::to_string(gift.itemId)));
        m_count->setString(amountText(gift.count));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_count, m_name)); }

    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_count, m_name;
};

}  // namespace

bool UserUpgradeView::init() {
    if (!setLayout("UserUpgradeView")) return false;
    talents().makeEndowment();
    setModelLayerTouchCallback([this](Touch*) { onRewardBtnClick(); });
    observe(News::postShared, &UserUpgradeView::shareSuccess);
    // The short delay lets the panel appear before the particles start.
    scheduleOnce(&UserUpgradeView::playLvParticle, 0.15f);
    return true;
}

void UserUpgradeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_panel, m_buildBG, m_hatAnimNode, m_LvAnimNode, m_lvLabel, m_powNumLabel, m_skillNumLabel, m_kuangBG,
                           m_rewardlist, m_footNode, m_giftBtn, m_likeNode, m_fbShareBtn));
    layout.handler("Btnupqw", this, &UserUpgradeView::onGoLevelGift);
    layout.handler("onShareBtnClick", this, &UserUpgradeView::onShareBtnClick);
}

void UserUpgradeView::onEnter() {
    constexpr int levelOfRating = 6;
    // A level of 0 means that nothing was told yet. Telling twice would find no new levels, and
    // fitPanel() would add its growth to sizes that have already grown.
    if (m_level == 0) tellOfLevels();  // else another view has covered it
    if (m_level == levelOfRating) state().isLeavingForExternal = true;
    playSoundEffect("upgrade");
    GuideController::share()->removeLevelUpPop();
}

void UserUpgradeView::onExit() { state().isLeavingForExternal = false; }

void UserUpgradeView::postpone() {
    closeSelf();
    // Sets the mark back to where it stood before this view, so that the next one adds up the same
    // levels again. This comes before the news, so that whoever hears it finds them untold.
    LevelNews::countFrom(m_lastTold);
    post(News::levelRose);
}

void UserUpgradeView::tellOfLevels() {
    // The old mark has to be read before markTold() moves it; otherwise the gains and gifts would
    // be counted from the new level to itself.
    m_lastTold = LevelNews::lastTold();
    m_level = player().level;
    LevelNews::markTold();
    showGains();
    showGifts();
}

void UserUpgradeView::showGains() {
    m_lvLabel->setString(CC_ITOA(m_level));
    m_powNumLabel->setString(gainBetween(m_lastTold, m_level, "power"));
    m_skillNumLabel->setString(gainBetween(m_lastTold, m_level, "endowment"));
}

void UserUpgradeView::showGifts() {
    constexpr int mostRows = 3;  // more are scrolled
    auto gifts = giftsBetween(m_lastTold, m_level);
    // Two gifts share a row, rounded up: 1 or 2 gifts need one row, 5 need three, and 7 would need
    // four but are held to three. No gifts give 0 rows, which fitPanel() also has to hear of.
    fitPanel(std::min(int(gifts.size() + 1) / 2, mostRows));
    if (gifts.empty()) return;

    ListRows cells;
    for (auto& gift : gifts) cells.add<GiftCell>(gift);
    auto* list = ListView::create(m_rewardlist);
    // Three rows of two show 6 gifts at once, so the list can be moved from the seventh on.
    list->setTouchEnabled(gifts.size() > 2 * mostRows);
    list->show(std::move(cells));

    if (!canShare(m_level)) return;
    m_likeNode->setVisible(true);
    // The gift button goes to the mirrored place of the share node, so that the two stand evenly
    // around the middle: with the node at 120, the button goes to -120.
    m_giftBtn->setPositionX(-m_likeNode->getPositionX());
}

void UserUpgradeView::fitPanel(int rows) {
    // The layout is drawn for one row, so that 3 rows add 300, 1 adds nothing, and 0 take 150
    // away.
    float growth = float(rows - 1) * GiftCell::height;
    for (auto* part : std::initializer_list<Node*>{m_buildBG, m_kuangBG, m_rewardlist})
        part->setContentSize({part->getContentSize().width, part->getContentSize().height + growth});
    m_kuangBG->setVisible(rows > 0);
    // The foot goes down by the whole growth, and the panel up by half of it, which keeps the
    // whole in the middle of the screen.
    m_footNode->setPositionY(m_footNode->getPositionY() - growth);
    m_panel->setPositionY(m_panel->getPositionY() + growth / 2);
}

void UserUpgradeView::playLvParticle(float) {
    ParticleController::initParticle();
    addParticles(m_LvAnimNode, "Capacity", 6);
    addParticles(m_hatAnimNode, "LevelUp", 7);
    schedule(&UserUpgradeView::playGiftAnim, 0.2f, 5);
}

void UserUpgradeView::playGiftAnim(float) {
    using namespace actions;
    // Each firework gets a random place within the view; 1 is taken from the upper bounds because
    // the numbers start at 0.
    auto [width, height] = getContentSize();
    auto* firework = Node::create();
    firework->setPosition(float(CCMathUtils::getRandomInt(0, int(width) - 1)),
                          float(CCMathUtils::getRandomInt(0, int(height) - 1)));
    addParticles(firework, "Fireworks", 4);
    addChild(firework, 1000);
    firework->runAction(sequence({delay(0.35f), call([=, this] {
                                      if (auto* embers = ParticleController::createParticle("Fireworks_5"))
                                          firework->addChild(embers);
                                      // Set with the embers, 0.35 seconds after the firework
                                      // starts, and also if no embers could be made, since the
                                      // view could not be tapped away otherwise.
                                      m_hasCelebrated = true;
                                  })}));
}

void UserUpgradeView::onRewardBtnClick() {
    if (m_hasCelebrated) closeSelf();
}

void UserUpgradeView::onGoLevelGift() {
    if (!m_hasCelebrated) return;
    playSoundEffect("currency");
    openFullView(LevelupGift::create());
    closeSelf();
}

void UserUpgradeView::onShareBtnClick() {
    constexpr float longestWait = 5;  // the network need not answer
    // One view shares once: the button stays disabled after the wheel has gone.
    m_fbShareBtn->setEnabled(false);
    state().isLeavingForExternal = true;
    publish(m_level);
    m_shareWheel = Waiting::showWheel(m_fbShareBtn);
    // Only the wheel goes when the wait is over; the view stays open. News of the post closes it
    // through delayClose(), if a firework has been seen by then.
    scheduleOnce(&UserUpgradeView::endSharing, longestWait);
}

void UserUpgradeView::delayClose(float) {
    endSharing();
    onRewardBtnClick();
}
