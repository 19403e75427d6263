/*
 * Lays out the rows of a battle list and the board that carries such a list. `FightInfoCell` sizes
 * itself to its text, and `WarBoard` binds the shared controls, fits the list to the room there is
 * and shows a countdown, leaving the reactions to the two buttons to its subclasses.
 */
#include "game/world/throne/WarBoard.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/AgeText.h"
#include "game/models/State.h"
#include "game/world/throne/WarNoticeInfoView.h"

using namespace engine;

FightInfoCell::FightInfoCell() { setLayout("FightInfoCellCCB"); }

void FightInfoCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_cellBg, m_timeTxt, m_contentTxt)); }

void FightInfoCell::setData(const FightInfo& line) {
    constexpr Color3 colours[] = {{40, 110, 40}, {170, 40, 30}, {40, 80, 150}};  // by `FightInfo::Colour`
    constexpr float margins = 32, gap = 6, timeHeight = 22;
    bool hasTime = line.time != 0;
    float above = hasTime ? timeHeight : 0;
    m_timeTxt->setString(hasTime ? momentText(line.time, int64_t(mapTime() / 1000)) : "");
    m_contentTxt->setString(line.text);
    m_contentTxt->setColor(colours[line.colour]);
    // Measured after the text is set, because the height depends on how the text wraps.
    float textHeight = m_contentTxt->getContentSize().height;
    // With a time and a text 50 high this gives max(50 + 22, 44) + 32 = 104, and the background
    // takes 98 of it. Short texts get at least two rows' height.
    float height = std::max(textHeight + above, 2 * timeHeight) + margins;
    m_cellBg->setContentSize({m_cellBg->getContentSize().width, height - gap});
    // Below the time if there is one; otherwise the room left over in the background is split
    // evenly above and below the text.
    m_contentTxt->setPositionY(hasTime ? m_timeTxt->getPositionY() - above
                                       : m_cellBg->getPositionY() - (height - gap - textHeight) / 2);
    setHeight(height);
}

bool WarBoard::init(bool hasButtons) {
    constexpr float buttonsHeight = 80;
    if (!setLayout("WarBuildInfo")) return false;
    if (!hasButtons) {  // the list takes their room
        auto [width, height] = m_listNode->getContentSize();
        m_listNode->setContentSize({width, height + buttonsHeight});
        m_listNode->setPositionY(m_listNode->getPositionY() - buttonsHeight);
    }
    // Made after the node has its final size and place.
    m_list = ListView::create(m_listNode);
    closeOnTapOutside(m_touchNode);
    return true;
}

void WarBoard::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_titleText, m_timeTitle, m_timeText, m_occupyTitle, m_infoNode, m_historyNode,
                           m_listNode, m_noRecordText, m_historyBtn, m_kingRecordBtn));
    layout.handler("closeSelf", this, &WarBoard::closeSelf);
    layout.handler("onInfoClick", this, &WarBoard::onInfoClick);
    layout.handler("onHistoryClick", this, &WarBoard::onHistoryClick);
    layout.handler("onKingRecordClick", this, &WarBoard::onKingRecordClick);
}

void WarBoard::showCountdown(std::string_view titleKey, double target) {
    // Rounded up, so 0.2 seconds left still show as 1. Zero is shown too; both labels are emptied
    // from one full second past the target.
    auto seconds = int64_t(std::ceil(secondsUntil(target)));
    m_timeTitle->setString(seconds < 0 ? "" : textFor(titleKey));
    m_timeText->setString(seconds < 0 ? "" : CC_SECTOA(seconds));
}

void WarBoard::onInfoClick() { showWarHelp(); }
