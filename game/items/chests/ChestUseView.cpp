/*
 * Shows rewards as a list in a popup, either what an opened chest gave or what belongs to a day.
 * Both views make their rows first and hand them, with the height they need, to `initChest`, which
 * fits the panel around them. `ChestUseView` also applies the server's reply to what the player
 * has, after reading the finds, and spreads the news of the use when it closes. `ChestRDView` only
 * shows its rewards.
 */
#include "game/items/chests/ChestUseView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/items/ItemNews.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/quests/Quests.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

// Keeps the name beside the reward, since for some items it is completed from the server's reply
// and not from the reward alone.
struct Find {
    Reward reward;
    std::string name;
};

class ChestUseViewCell : public ListRow {
public:
    static constexpr size_t perLine = 3, height = 180;

    explicit ChestUseViewCell(std::string_view layout = "ChestUseViewCell") { setLayout(layout); }

    void setData(const Find& find) {
        showIcon(m_nodeChest, find.reward.picture(), 84);
        if (find.reward.type == RewardType::Equipment) {
            auto* frame = CCCommonUtils::getItemBGByColor(rowFor(find.reward.id)->integer("color"));
            CCCommonUtils::setSpriteMaxSize(frame, 92, true);
            // The frame lies behind the icon, at -1.
            m_nodeChest->addChild(frame, -1);
        }
        m_labDes->setString(find.name);
        m_labCount->setString(changeText(find.reward.amount));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_nodeChest, m_labDes, m_labCount)); }

    CCSafeObject<Node> m_nodeChest;
    CCSafeObject<Label> m_labDes, m_labCount;
};

/// The names of two items have a gap for what the server says of them.
std::string nameOf(const Reward& reward, const Array* entries) {
    // The first entry with the same id supplies the text for the gap; if there is none, the plain
    // name remains.
    if (!isAmong(reward.id, {200705, 200719})) return reward.name();
    for (auto* entry : recordsOf(entries))
        if (auto* item = entry->dictionary("value"); item->integer("itemId") == reward.id)
            return textFor(rowFor(reward.id)->text("name"), item->text("para2"));
    return reward.name();
}

/// Experience comes first.
std::vector<Find> findsIn(const Array* entries) {
    std::vector<Find> finds;
    for (auto& reward : Reward::allGranted(entries)) finds.push_back({reward, nameOf(reward, entries)});
    // The partition is stable, so all else keeps the server's order: wood, experience, food
    // becomes experience, wood, food.
    std::ranges::stable_partition(finds, [](auto& find) { return find.reward.type == Resource::Experience; });
    return finds;
}

}  // namespace

bool ChestView::initChest(std::string_view titleKey, ListRows rows, float listHeight) {
    constexpr float longestList = 560, aroundList = 90;
    if (!setLayout("ChestUseView")) return false;
    // A list of 360 gets a panel of 450, with the title at 225, half the panel's height. One of
    // 900 is cut to 560, which makes 650 and 325.
    float height = std::min(listHeight, longestList);
    m_tableNode->setContentSize({m_tableNode->getContentSize().width, height});
    m_sprBG->setContentSize({m_sprBG->getContentSize().width, height + aroundList});
    m_titleNode->setPositionY((height + aroundList) / 2);
    m_titleLabel->setString(textFor(titleKey));
    ListView::create(m_tableNode)->show(std::move(rows));
    closeOnTapOutside(m_sprBG);
    return true;
}

void ChestView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_sprBG, m_titleNode, m_titleLabel, m_tableNode)); }

// Both kinds of chest view drop the goods pictures here, so an override has to call this one as
// well.
void ChestView::onExit() { CCLoadSprite::releaseDynamicResourceByType(CCLoadSpriteType::Goods); }

/// The rewards name what the player has afterwards. They are applied at once, for by the time that he closes the popup they
/// could take the place of newer numbers.
bool ChestUseView::init(const Dictionary* reply) {
    using Cell = ChestUseViewCell;
    auto* entries = reply->dictionary("itemEffectObj")->array("reward");
    auto finds = findsIn(entries);  // first: once the bag holds them, it can't tell how many are new
    // The keeper gets a copy, and the reply itself stays unchanged.
    rewardKeeper().retReward(static_cast<Array*>(entries->clone()));

    ListRows rows;
    rows.addAll<Cell>(finds);
    // Rounds up to whole lines before it multiplies: 7 finds give (7 + 2) / 3 = 3 lines, or 540.
    // The order of the operations matters, since the division drops the remainder.
    return initChest(Text::congratulationsTitle, std::move(rows),
                     float((finds.size() + Cell::perLine - 1) / Cell::perLine * Cell::height));
}

void ChestUseView::onExit() {
    postItemUse();
    post(News::trialChanged);  // the chest may be a trial's
    ChestView::onExit();
}

// Nothing in the game calls these: the chest of a day.

namespace {

class ChestRDViewCell : public ChestUseViewCell {
public:
    // Hides the 180 of the base class; `ChestRDView` counts this height once for each reward, so 5
    // rewards need 300.
    static constexpr size_t height = 60;
    ChestRDViewCell() : ChestUseViewCell("ChestRDViewCell") {}
};

const char* titleOfDay(int day) {
    // The calendar's value is checked first because it is a marker and must not be compared with
    // the player's day.
    if (day == ChestRDView::calendarDay) return Text::rewardsOfDay;
    // The day itself already counts as received: on day 3, days 1 to 3 do, and day 4 is still to
    // come.
    return port().newPlayerDay >= day ? Text::rewardsReceived : Text::rewardsToCome;
}

}  // namespace

bool ChestRDView::init(const Array* rewards, int day) {
    ListRows rows;
    for (auto& reward : Reward::allPromised(rewards)) rows.add<ChestRDViewCell>(Find{reward, reward.name()});
    auto height = float(rows.size() * ChestRDViewCell::height);
    return initChest(titleOfDay(day), std::move(rows), height);
}
