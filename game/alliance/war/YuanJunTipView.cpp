/*
 * Asks the server how many reinforcements a city holds and may hold, shows both, and opens the
 * choice of soldiers with the difference as its limit. The tile given to `init` serves both the
 * question and the march. The room is known only once `showRoom` has run.
 */
#include "game/alliance/war/YuanJunTipView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/WarCommands.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/ui/text/TextColors.h"
#include "game/world/WorldController.h"

using namespace engine;

bool YuanJunTipView::init(int tileIndex) {
    if (!setLayout("YuanJunTipView")) return false;
    m_host = tileIndex;
    closeOnTapOutside(m_bg);
    alliances().closeWithMembership(this);
    fillBy(&YuanJunTipView::askForRoom);
    return true;
}

void YuanJunTipView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_tipTxt1, m_numNode, m_numTxt, m_sendBtn));
    layout.handler("onSendClick", this, &YuanJunTipView::onSendClick);
    layout.handler("onCancelClick", this, &YuanJunTipView::onCancelClick);
}

void YuanJunTipView::askForRoom() {
    sendAndWait(new AllianceReinforceSoldier(m_host.index), this, this, &YuanJunTipView::showRoom);
}

void YuanJunTipView::showRoom(NetResult* result) {
    // Missing room and negative figures are treated alike, as 0.
    int forces = std::max(result->getParams()->integer("forces"), 0), most = std::max(result->getParams()->integer("max"), 0);
    // 300 of 1000 leaves room for 700. With 1200 of 1000 the room is -200, and the button stays
    // off just as at 0.
    m_room = most - forces;
    m_numTxt->setString(shareText(forces, most));
    m_numNode->setVisible(most > 0);
    m_sendBtn->setEnabled(m_room > 0);
    // A limit of 0 means that the city takes no help at all, which is told apart from a city that
    // is merely full.
    m_tipTxt1->setString(textFor(most > 0 ? Text::alliesSoldiersInCity : Text::cityTakesNoReinforcements));
    m_tipTxt1->setColor(most > 0 ? inkColor : missingInkColor);
}

void YuanJunTipView::onSendClick() {
    closeSelf();
    world().openMarchDeploy({.point = m_host, .type = MethodReinforce, .maxSoldiers = m_room});
}
