/*
 * Fills a row with an ally's portrait, name and power, and binds its help button. `setData` writes
 * straight into the bound nodes, so the layout must be set before it is called.
 */
#include "game/unopened/alliance/members/AllyRow.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

void AllyRow::setData(PlayerInfo* ally) {
    m_ally = ally;
    showPortrait(m_head, ally->uid, ally->pic, ally->picVer, 85);
    showFitted(m_nameTxt, ally->name);
    m_powerTxt->setString(textFor(Text::memberPower, CC_CMDITOA(int64_t(ally->power))));
}

void AllyRow::bindLayout(engine::LayoutBinder& layout) {
    layout.members(BY_NAME(m_head, m_nameTxt, m_powerTxt));
    layout.handler("onBtnHelpClick", this, &AllyRow::onBtnHelpClick);
}
