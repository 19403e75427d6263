/*
 * Lists what affects the city, with a row for each entry of the table `kinds` that isListed lets
 * through. Rows work out their own state every second: defence, territory and occupation from the
 * city's state, the others from the status items. Entering the view sends for these and then
 * refreshes the rows. The list itself is rebuilt when goods change or when the number of things
 * under way does, since rows may then have to appear or go.
 */
#include "game/buildings/status/ItemStatusView.h"

#include "game/alliance/territory/TerritoryFunctionView.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/status/CityFall.h"
#include "game/buildings/status/CityFire.h"
#include "game/buildings/status/FallInfoView.h"
#include "game/buildings/status/NewCityDefense.h"
#include "game/buildings/status/SkillStatus.h"
#include "game/common/Items.h"
#include "game/items/bag/UseItemStatusView.h"
#include "game/items/News.h"
#include "game/items/StatusCommands.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/Hud.h"
#include "game/texts/items/Bag.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/SparkBar.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// A row of the list. Items and the server count the kinds from 1, as their "type2".
struct StatusRowKind {
    // These three have displays and screens of their own; the other numbers share showStatus and,
    // where they have a detail, the item view.
    enum Number : int { Defence = 17, Territory = 18, Occupation = 19 };

    // The row with number 0 thus stands for items of type2 1, and the city look with 99 for those
    // of 100.
    int type2() const { return number + 1; }

    int number;
    const char *name, *description, *detail;  // text keys; a row without a detail leads nowhere
    const char* picture = nullptr;            // null: that of the row's first item
    int status = 0;                           // no items give it: it is listed while this runs
};

// The order here is the order on the screen. Another kind given by items needs only an entry, but
// one with its own display also needs a case in onTapped and freshData. The last two have no
// detail, so they show no arrow and ignore taps.
constexpr StatusRowKind kinds[] = {
    {StatusRowKind::Defence, Text::cityDefenceTitle, Text::cityDefenceSummary, Text::putOutFireSoon, "item_town_fangyu.png"},
    {StatusRowKind::Territory, Text::bonusTerritory, Text::bonusTerritorySummary, Text::bonusTerritorySummary,
     "world_baolei.png"},
    {StatusRowKind::Occupation, Text::cityIsFree, Text::cityOccupationSummary, Text::fallenCityExplained,
     "item_town_lunxian.png"},
    {99, Text::cityLook, Text::cityLookSummary, Text::cityLookExplained, "cityskin_status.png"},
    {0, Text::bonusShield, Text::bonusShieldSummary, Text::bonusShieldExplained},
    {1, Text::bonusAttack, Text::bonusAttackSummary, Text::bonusAttackExplained},
    {2, Text::bonusDefence, Text::bonusDefenceSummary, Text::bonusDefenceExplained},
    {3, Text::bonusFog, Text::bonusFogSummary, Text::bonusFogExplained},
    {5, Text::bonusRations, Text::bonusRationsSummary, Text::bonusRationsExplained},
    {6, Text::bonusFalseArmy, Text::bonusFalseArmySummary, Text::bonusFalseArmyExplained},
    {7, Text::bonusGathering, Text::bonusGatheringSummary, Text::bonusGatheringExplained},
    {13, Text::bonusMarchSize, Text::bonusMarchSizeSummary, Text::bonusMarchSizeExplained},
    {16, Text::bonusRareItems, Text::bonusRareItemsSummary, Text::bonusRareItemsSummary},
    {14, Text::bonusProtection, Text::bonusProtectionSummary, nullptr, "501051_status.png", SkillStatus::Protection},
    {15, Text::bonusBlessing, Text::bonusBlessingSummary, nullptr, "501050_status.png", SkillStatus::Blessing},
};

bool isInEffect(int status) {
    // Looked up with find, so that asking for an unknown status adds no entry to the map.
    auto end = state().statusEndTime.find(status);
    return end != state().statusEndTime.end() && end->second > gameTime();
}

/// Whether something that no item gives is under way; false for all other kinds.
bool isUnderWay(const StatusRowKind& kind) {
    return kind.number == StatusRowKind::Occupation ? CityFall::secondsLeft() > 0 : isInEffect(kind.status);
}

// At most three entries can count: the occupation, the protection and the blessing.
int64_t countUnderWay() { return std::ranges::count_if(kinds, isUnderWay); }

/// Most cities are never occupied: their players read nothing of a conqueror.
bool isListed(const StatusRowKind& kind) {
    if (kind.number == StatusRowKind::Defence || kind.number == StatusRowKind::Territory) return true;
    // Here the row comes and goes with the thing itself, which is why followKinds watches the
    // count.
    if (kind.number == StatusRowKind::Occupation || kind.status != 0) return isUnderWay(kind);
    return ItemStatusView::getTypeArray(kind.type2())->size() > 0;
}

class ItemStatusTypeCell : public ListRow {
public:
    // The layout has to be set before the bar is created on its node. The timer and the observer
    // start here too, before the row has a kind.
    ItemStatusTypeCell() {
        setLayout("ItemStatusTypeCell02");
        m_bar = SparkBar::create(m_barNode);
        everySecond(&ItemStatusTypeCell::freshData);
        observe(News::effectTimeChanged, &ItemStatusTypeCell::freshData);
    }

    void setData(const StatusRowKind* kind) {
        m_kind = kind;
        m_nameTxt->setString(textFor(kind->name));
        m_descTxt->setString(textFor(kind->description));
        m_sprArrow->setVisible(kind->detail);
        // Sparks of a former kind have to go, because showInForce adds new ones only to an empty
        // node.
        m_aura->removeAllChildren();
        showPicture();
        // Comes after the name is set, since the territory and occupation rows replace it with one
        // that fits the present state.
        freshData();
    }

    void onTapped() override {
        if (!m_kind->detail) return;
        auto title = textFor(m_kind->name), detail = textFor(m_kind->detail);
        switch (m_kind->number) {
            case StatusRowKind::Defence: return openFullView(NewCityDefense::create(title));
            case StatusRowKind::Territory:
                return openFullView(TerritoryFunctionView::create(player().isInSelfAllianceAreaAndCreate()));
            case StatusRowKind::Occupation: return openFullView(FallInfoView::create(title));
            default: return openFullView(UseItemStatusView::create(m_kind->type2(), title, detail));
        }
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_receiveGlow, m_iconNode, m_nameTxt, m_descTxt, m_sprArrow, m_barNode));
        // Bound apart from the others, as the layout's name for this node differs from the
        // member's.
        layout.member("zhuangtai_texiao", m_aura);
    }

    void showPicture() {
        constexpr float size = 92;
        m_iconNode->removeAllChildren();
        // A fixed picture wins over that of the first item. The city look relies on this:
        // getTypeArray may give it an entry that carries no id.
        if (m_kind->picture) showIcon(m_iconNode, m_kind->picture, size);
        else if (auto* items = ItemStatusView::getTypeArray(m_kind->type2()); items->size() > 0)
            CCCommonUtils::createGoodsIcon(items->dictionary(0)->integer("id"), m_iconNode, {size, size});
    }

    void freshData() {
        // The timer or the news can call this before setData has given the row its kind.
        if (!m_kind) return;
        switch (m_kind->number) {
            case StatusRowKind::Defence: return showDefence();
            case StatusRowKind::Territory: return showTerritory();
            case StatusRowKind::Occupation: return showOccupation();
            default: return showStatus();
        }
    }

    void showDefence() {
        int64_t defence = CityFire::defence(), full = CityFire::fullDefence();
        m_barNode->setVisible(true);
        m_bar->show(textFor(Text::cityDefenceOfMaximum, CC_CMDITOA(defence), CC_CMDITOA(full)), double(defence), double(full));
        // The defence row has its bar at all times, but neither glow nor sparks.
        showInForce(false);
    }

    void showTerritory() {
        // An effect of 1 or more counts as standing on the alliance's territory. There is no
        // countdown, so the bar stays hidden.
        bool helps = state().territoryPositiveEffect >= 1;
        m_nameTxt->setString(textFor(helps ? Text::onAllianceTerritory : Text::outsideAllianceTerritory));
        m_barNode->setVisible(false);
        showInForce(helps);
    }

    void showOccupation() {
        int64_t left = CityFall::secondsLeft();
        m_nameTxt->setString(textFor(left > 0 ? Text::cityHasFallen : Text::cityIsFree));
        showCountdown(Text::cityFreeAgainIn, left, int64_t(player().fallInfo.getFallLastTime()));
    }

    void showStatus() {
        auto status = tools().m_statusItems.find(m_kind->type2());
        // Without a status item nothing runs, and a remainder of 0 hides the bar and the glow.
        if (status == tools().m_statusItems.end()) return showCountdown(Text::timeLeft, 0, 0);
        double end = status->second->number("endTime");
        // The times are in milliseconds: a start of 1,000,000 and an end of 4,600,000 make a
        // length of 3600 seconds. The rest is cut to whole seconds, so the bar goes as soon as
        // less than one is left.
        showCountdown(Text::timeLeft, int64_t(secondsUntil(end)), int64_t((end - status->second->number("startTime")) / 1000));
    }

    void showCountdown(const char* key, int64_t left, int64_t length) {
        // A remainder of 0 or below hides the bar, so a status whose end has passed needs no check
        // by the caller.
        m_barNode->setVisible(left > 0);
        m_bar->show(textFor(key, CC_SECTOA(left)), double(left), double(length));
        showInForce(left > 0);
    }

    void showInForce(bool isInForce) {
        // The territory row gets the sparks but not the glow.
        m_receiveGlow->setVisible(isInForce && m_kind->number != StatusRowKind::Territory);
        if (!isInForce) m_aura->removeAllChildren();
        else if (m_aura->getChildren().empty())
            showSparks(m_aura, {m_kind->number == StatusRowKind::Occupation ? "lingzhu_045" : "lingzhu_035"});
    }

    // Points into the constant table `kinds`, so it stays valid for as long as the row lives. Null
    // until setData.
    const StatusRowKind* m_kind = nullptr;
    CCSafeObject<Sprite> m_receiveGlow, m_sprArrow;
    CCSafeObject<Node> m_iconNode, m_aura, m_barNode;
    CCSafeObject<Label> m_nameTxt, m_descTxt;
    CCSafeObject<SparkBar> m_bar;
};

}  // namespace

bool ItemStatusView::init() {
    if (!setLayout("ItemStatusView02")) return false;
    setTitleName(textFor(Text::cityBonuses));
    // Created before showKinds is registered, which fills this list.
    m_list = ListView::create(m_infoList);
    fillBy(&ItemStatusView::showKinds);
    refillAfter(this, StateKind::Goods);
    everySecond(&ItemStatusView::followKinds);
    return true;
}

void ItemStatusView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList)); }

Array* ItemStatusView::getTypeArray(int type2) {
    auto* items = CCCommonUtils::getTypeArray(type2);
    // When getMaincitySkin() is not empty, one more entry is added at the end, known by its
    // "customskin" key instead of an item's id. It also counts for isListed, so the row appears
    // even if no items of this kind were found.
    if (type2 == StatusKind::CitySkin && !tools().getMaincitySkin().empty()) {
        auto* usualLook = Dictionary::create();
        usualLook->set("customskin", "customskin");
        items->add(usualLook);
    }
    return items;
}

void ItemStatusView::onEnter() {
    // The answer only refreshes the rows that are there; which rows are listed is left to
    // showKinds.
    sendAndThen(new ShowStatusItemCommand, this, [this](Object*) { m_list->refresh(); });
}

void ItemStatusView::showKinds() {
    // Noted along with the rows, so that followKinds compares the present count with the one this
    // list was built for.
    m_underWay = countUnderWay();
    ListRows rows;
    for (auto& kind : kinds)
        if (isListed(kind)) rows.add<ItemStatusTypeCell>(&kind);
    m_list->show(std::move(rows));
}

/// Shows the kinds anew when they have changed: the city may fall, and stands again after a while.
void ItemStatusView::followKinds() {
    // Rebuilding only on a change keeps the rows, with their sparks and timers, from being made
    // anew every second.
    if (m_underWay != countUnderWay()) showKinds();
}
