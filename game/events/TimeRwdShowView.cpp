/*
 * Shows the item waiting as cargo and lets the player collect it. The view opens only when the
 * cargo's first entry is an item, and `showCargo` checks this again whenever it fills the view.
 * The button only sends the request; the view closes on `cargoClaimed`, which the port posts after
 * a refusal too.
 */
#include "game/events/TimeRwdShowView.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Rows.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

struct Cargo {
    int itemId = 0;  // 0 for anything but an item
    int64_t count = 0;
};

/// The first of "goods,200201,3|…".
Cargo cargoInPort() {
    // Cuts at the first "|", so "goods,200201,3|goods,200202,1" gives item 200201 with a count of
    // 3. Text that doesn't parse, or another kind, gives item 0, which callers read as no cargo.
    auto& cargo = port().cargoRewardInfo;
    auto first = fieldsIn<std::string, int, int64_t>(cargo.substr(0, cargo.find('|')), ",", rows::OrMore);
    auto [kind, itemId, count] = first.value_or(std::tuple("", 0, 0));
    return kind == "goods" ? Cargo{itemId, count} : Cargo{};
}

}  // namespace

bool TimeRwdShowView::init() {
    if (cargoInPort().itemId == 0 || !setLayout("TimeRwdShowView")) return false;
    fillBy(&TimeRwdShowView::showCargo);
    closeOnTapOutside(m_touchNode);
    observe(News::cargoClaimed, &TimeRwdShowView::closeSelf);
    return true;
}

void TimeRwdShowView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_picNode, m_nameLabel, m_desLabel));
    layout.handler("onClickOkBtn", this, &TimeRwdShowView::onClickOkBtn);
}

/// Closes when there is no cargo any more: it may have been granted though the answer was lost.
void TimeRwdShowView::showCargo() {
    auto [itemId, count] = cargoInPort();
    // A time still ahead means that the port already knows of the next cargo, so this one is gone.
    if (itemId == 0 || port().cargoTime > unixTime()) return closeSelf();
    auto& item = toolOf(itemId);
    // The amount follows the name only when it is above 1.
    m_nameLabel->setString(item.getName() + (count > 1 ? " " + amountText(count) : ""));
    m_desLabel->setString(item.getDescription());
    m_picNode->removeAllChildren();
    CCCommonUtils::createGoodsIcon(itemId, m_picNode, {100, 100});
}

void TimeRwdShowView::onClickOkBtn() {
    playSoundEffect("thechest");
    alliances().showRecAlliance();
    Waiting waiting;
    port().startTimeRwd();
}
