#include "game/events/TimeRwdShowView.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/events/PortActController.h"
#include "game/items/ToolController.h"
#include "game/net/Waiting.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/sound/SoundController.h"

using namespace engine;

bool TimeRwdShowView::init() {
    auto& cargo = PortActController::getInstance()->cargoRewardInfo;
    auto fields = CCCommonUtils::splitString(cargo.substr(0, cargo.find('|')), ",");
    if (fields.size() < 3 || fields[0] != "goods" || !setLayout("TimeRwdShowView")) return false;

    int itemId = int(integerOf(fields[1]));
    m_nameLabel->setString(CCCommonUtils::getNameById(fields[1]) +
                           (integerOf(fields[2]) > 1 ? " " + amountText(integerOf(fields[2])) : ""));
    m_desLabel->setString(ToolController::getInstance()->getToolInfoById(itemId).getDescription());
    CCCommonUtils::createGoodsIcon(itemId, m_picNode, {100, 100});
    closeOnTapOutside(m_touchNode);
    observe("msg.new.time.rwd.end", &TimeRwdShowView::closeSelf);
    return true;
}

void TimeRwdShowView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_picNode, m_nameLabel, m_desLabel, m_btnOk));
    layout.handler("onClickOkBtn", this, &TimeRwdShowView::onClickOkBtn);
}

void TimeRwdShowView::onClickOkBtn() {
    SoundController::sharedSound()->playEffects("thechest");
    AllianceManager::getInstance()->showRecAlliance();
    Waiting waiting(m_btnOk);
    PortActController::getInstance()->startTimeRwd();
}
