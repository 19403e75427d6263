#include "game/world/marches/TroopInformationView.h"

#include "game/base/Lists.h"
#include "game/net/SendAndThen.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/marches/TroopInformation.h"
#include "game/world/WorldController.h"

using namespace engine;

bool TroopInformationView::init(const std::vector<std::string>& marches) {
    if (!BaseTileInfo::init(false) || !setLayout("TroopInformationView")) return false;
    m_marches = marches;
    if (!marches.empty()) fillBy(&TroopInformationView::askForDetails);
    everySecond(&TroopInformationView::forgetThoseAtHome);
    return true;
}

void TroopInformationView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_tileBg, m_subNode));
    layout.handler("closeThis", this, &TroopInformationView::closeThis);
}

void TroopInformationView::forgetThoseAtHome() {
    std::erase_if(m_marches, [](auto& uuid) { return !world().findMarch(uuid); });
    if (m_marches.empty()) return closeThis();
    auto isAtHome = [this](auto& known) { return std::ranges::count(m_marches, known.first) == 0; };
    if (std::erase_if(m_details, isAtHome) > 0) showTroops();
}

void TroopInformationView::askForDetails() {
    for (auto& uuid : m_marches) {
        auto* command = new WorldMarchDetailUpdateCommand(uuid);
        auto* march = world().findMarch(uuid);
        if (march && march->marchType == MethodType8) command->putParam("msFlag", 1);
        sendAndThen(command, this, [this, uuid](NetResult* result) {
            if (result->getParams()->text("uuid").empty()) return;
            m_details[uuid] = result->getParams();
            showTroops();
        });
    }
}

/// Several armies are shown as the members of a rally are: each below its lord's name.
void TroopInformationView::showTroops() {
    m_subNode->removeAllChildren();
    if (m_details.empty()) return;
    Dictionary* shown = m_details.begin()->second;
    if (m_details.size() > 1) {
        auto* armies = Array::create();
        for (auto& [uuid, detail] : m_details) {
            if (!detail->has("members")) armies->add(detail.get());
            for (auto& member : *detail->array("members")) armies->add(member.get());
        }
        shown = Dictionary::create();
        shown->set("members", armies);
    }
    m_subNode->addChild(TroopInformation::create(shown, {.background = true}));
}
