/*
 * Shows the soldiers of several marches, asking the server for each march separately. The map of
 * details ties it together: init() enters the uuids without details, answers fill them in, and a
 * check every second removes marches that the world no longer knows. Each change rebuilds the
 * list, and the view closes when the map is empty.
 */
#include "game/world/marches/TroopInformationView.h"

#include "game/base/Lists.h"
#include "game/net/SendAndThen.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/marches/TroopInformation.h"
#include "game/world/WorldController.h"

using namespace engine;

bool TroopInformationView::init(const std::vector<std::string>& marches) {
    if (!BaseTileInfo::init(false) || !setLayout("TroopInformationView")) return false;
    // A uuid that is passed twice gets one entry, and so one request.
    for (auto& uuid : marches) m_details.try_emplace(uuid);
    fillBy(&TroopInformationView::askForDetails);
    everySecond(&TroopInformationView::forgetThoseAtHome);
    return true;
}

void TroopInformationView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_tileBg, m_subNode));
    layout.handler("closeThis", this, &TroopInformationView::closeThis);
}

void TroopInformationView::forgetThoseAtHome() {
    auto isAtHome = [](auto& known) { return !world().findMarch(known.first); };
    // Without a removal the list stays as it is, which spares a rebuild every second.
    if (std::erase_if(m_details, isAtHome) == 0) return;
    if (m_details.empty()) closeThis();
    else showTroops();
}

void TroopInformationView::askForDetails() {
    for (auto& uuid : m_details | std::views::keys) {
        auto* command = new WorldMarchDetailUpdateCommand(uuid);
        auto* march = world().findMarch(uuid);
        if (march && march->marchType == MethodType8) command->putParam("msFlag", 1);
        sendAndThen(command, this, [this, uuid](NetResult* result) {
            // Searched anew, since the march may have been forgotten while the request was under
            // way. An answer without a uuid is dropped too.
            auto* known = findIn(m_details, uuid);
            if (!known || result->getParams()->text("uuid").empty()) return;
            *known = result->getParams();
            showTroops();
        });
    }
}

void TroopInformationView::showTroops() {
    TroopInformation::Details known;
    for (auto& detail : m_details | std::views::values)
        if (detail) known.push_back(detail);
    m_subNode->removeAllChildren();
    m_subNode->addChild(TroopInformation::create(known, {.background = true}));
}
