/*
 * Lists the allied troops that the server reports and lets the player unfold them or send them
 * home. The rows don't change the list themselves: they post news with the troops' id, and the
 * view looks that id up in `m_troops`, changes it and redraws. Each reply replaces both the troops
 * and the total, and only the unfolded state is carried over. Sending home changes the list before
 * the server has answered, and a failure is mended by asking for everything again.
 */
#include "game/alliance/war/YuanJunDetailView.h"

#include "game/alliance/commands/WarCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/war/WarRules.h"
#include "game/alliance/YuanJunSoldierCell.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/EmbassyRoom.h"
#include "game/buildings/News.h"
#include "game/models/city/BuildingInfo.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/texts/castle/City.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

// One ally's troops: a header line and, when unfolded, the grid of soldiers with the button to
// send them home. It copies the id and name, which its later taps need.
class YuanJunDetailCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    YuanJunDetailCell() { setLayout("YuanJunDetailCell"); }

    void setData(const YuanJunInfo* troops) {
        constexpr float closedHeight = 140, buttonLine = 104, gap = 6;
        m_uuid = troops->uuid;
        m_name = troops->name;
        showFitted(m_playerName, troops->name);
        m_powerTxt->setString(textFor(Text::memberPower, CC_CMDITOA(troops->power)));
        m_numTxt->setString(textFor(Text::reinforcementTroops, CC_CMDITOA(troops->num)));
        m_arrow->setRotation(troops->open ? 90 : 0);
        showTroopsPicture(m_icon, *troops, 104);

        float grid = YuanJunSoldierCell::showGrid(m_soldierNode, *troops);
        // Folded, the row is 140 high. A grid of 200 makes it 140 + 200 + 104 = 444, and the
        // background 438, which leaves the gap to the next row.
        setHeight(closedHeight + (grid > 0 ? grid + buttonLine : 0));
        m_bg->setContentSize({getContentSize().width, getContentSize().height - gap});
        m_sendHomeBtn->setVisible(grid > 0);
        // Hangs below the grid, in the middle of its line: a grid of 200 puts it at 4 - 200 - 52 =
        // -248.
        m_sendHomeBtn->setPositionY(4 - grid - buttonLine / 2);
    }

    void onTapped() override { post(News::alliesTroopsTapped, boxed(m_uuid)); }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_bg, m_icon, m_playerName, m_powerTxt, m_numTxt, m_arrow, m_soldierNode, m_sendHomeBtn));
        layout.handler("onSendHomeClick", this, &YuanJunDetailCell::onSendHomeClick);
    }

    void onSendHomeClick() {
        // The dialog's answer comes later, so the closure takes its own copy of the id and doesn't
        // touch the row, which may have been replaced by then.
        YesNoDialog::show(textFor(Text::askToSendTroopsHome, m_name),
                          [uuid = m_uuid] { post(News::alliesTroopsDismissed, boxed(uuid)); });
    }

    SoldierSheets m_soldierSheets;
    Sheets m_sheets{Sheet::common(7)};
    std::string m_uuid, m_name;
    CCSafeObject<NineSlice> m_bg;
    CCSafeObject<Node> m_icon, m_soldierNode;
    CCSafeObject<Label> m_playerName, m_powerTxt, m_numTxt;
    CCSafeObject<Sprite> m_arrow;
    CCSafeObject<ControlButton> m_sendHomeBtn;
};

}  // namespace

bool YuanJunDetailView::init() {
    if (!setLayout("YuanJunDetailView")) return false;
    setTitleName(textFor(Text::roomAlliedTroops));
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_tip);
    // Shows a total of 0 until the first reply brings the real one.
    showTotal();
    askForTroops();
    follow(News::freshState, &YuanJunDetailView::askForTroops);
    follow(News::sightingsChanged, &YuanJunDetailView::askForTroops);  // the watchtower sees help come, too
    observe(News::alliesTroopsTapped, &YuanJunDetailView::cellClick);
    observe(News::alliesTroopsDismissed, &YuanJunDetailView::removeOneCell);
    return true;
}

void YuanJunDetailView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_numTxt, m_infoList, m_tip)); }

void YuanJunDetailView::askForTroops() { sendAndThen(new AllianceRallyListCommand, this, &YuanJunDetailView::getServerData); }

void YuanJunDetailView::getServerData(NetResult* result) {
    m_total = result->getParams()->integer64("forces");
    // The old troops are kept just long enough to read which were unfolded; the new objects know
    // nothing of it.
    auto known = std::exchange(m_troops, AllianceTeamInfo::troopsIn(result->getParams()->array("list")));
    War::keepUnfolded(known, m_troops);
    showTotal();
    m_list->show<YuanJunDetailCell>(m_troops);
}

void YuanJunDetailView::showTotal() { m_numTxt->setString(shareText(m_total, embassyRoom())); }

void YuanJunDetailView::cellClick(const std::string& uuid) {
    // The rows point at the same troops, so changing `open` and refreshing is enough; no new rows
    // are needed.
    War::toggle(m_troops, uuid);
    m_list->refresh();
}

/// Orders an ally's troops home. They leave the list at once, and are back in it when the order fails.
void YuanJunDetailView::removeOneCell(const std::string& uuid) {
    auto leaving = std::ranges::find(m_troops, uuid, &YuanJunInfo::uuid);
    // Troops that have already left the list, as after a second confirmation, cause no second
    // order.
    if (leaving == m_troops.end()) return;
    // The total is the server's own figure, not a sum over the list, so it is kept from falling
    // below zero: 500 less 700 gives 0. This must come before the erase, which makes `leaving`
    // invalid.
    m_total = std::max<int64_t>(m_total - (*leaving)->num, 0);
    m_troops.erase(leaving);
    showTotal();
    m_list->show<YuanJunDetailCell>(m_troops);

    // `uuid` is still read here, so it must not refer to a string inside the troops just erased.
    auto* command = new YuanYunReturnCommand(uuid);
    // A failed order reloads the list, which brings back the troops and the total together.
    command->setFailCallback(Callback::create(this, &YuanJunDetailView::askForTroops));
    command->waitOver();
    command->sendAndRelease();
}
