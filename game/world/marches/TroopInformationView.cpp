#include "game/world/marches/TroopInformationView.h"

#include "game/net/SendAndThen.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/marches/TroopInformation.h"
#include "game/world/WorldController.h"

using namespace engine;

bool TroopInformationView::init(const std::string& marchUuid) {
    if (!BaseTileInfo::init(false) || !setLayout("TroopInformationView")) return false;
    m_marchUuid = marchUuid;
    if (!marchUuid.empty()) fillBy(&TroopInformationView::sendRequest);
    everySecond(&TroopInformationView::closeWhenGone);
    return true;
}

void TroopInformationView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_tileBg, m_subNode));
    layout.handler("closeThis", this, &TroopInformationView::closeThis);
}

void TroopInformationView::closeWhenGone() {
    if (!world().findMarch(m_marchUuid)) closeThis();
}

void TroopInformationView::sendRequest() {
    auto* command = new WorldMarchDetailUpdateCommand(m_marchUuid);
    auto* march = world().findMarch(m_marchUuid);
    if (march && march->marchType == MethodType8) command->putParam("msFlag", 1);
    sendAndThen(command, this, &TroopInformationView::onRequestCallback);
}

void TroopInformationView::onRequestCallback(NetResult* result) {
    auto* detail = result->getParams();
    if (detail->text("uuid").empty()) return;
    m_subNode->removeAllChildren();
    m_subNode->addChild(TroopInformation::create(detail, {.background = true}));
}
