/*
 * Holds the ids of marches in doubt, apart from the marches themselves, which stay in the world's
 * store until `takeOffMap` removes them.
 */
#include "game/world/marches/DoubtedMarches.h"

#include "game/base/Lists.h"
#include "game/base/PlayerObjects.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

DoubtedMarches* DoubtedMarches::getInstance() { return PlayerObjects::get<DoubtedMarches>(); }

void DoubtedMarches::addAll() {
    std::set<std::string> certain;
    for (auto& [uuid, march] : world().marches)
        if (march.isOwn()) certain.insert({uuid, march.team});
    certain.erase("");  // the team of those in no rally
    for (auto& [uuid, march] : world().marches)
        if (!certain.contains(uuid)) m_uuids.insert(uuid);
}

void DoubtedMarches::settle(const Array* told, int kingdom) {
    for (auto* march : recordsOf(told)) m_uuids.erase(march->text("uuid"));
    std::erase_if(m_uuids, [kingdom](auto& uuid) {
        auto* march = world().findMarch(uuid);
        // A march of another kingdom stays in doubt. An id whose march has left the store already
        // is dropped, too.
        if (march && march->serverId != kingdom) return false;
        takeOffMap(uuid);
        return true;
    });
}

void DoubtedMarches::forgetAll() {
    for (auto& uuid : std::exchange(m_uuids, {})) takeOffMap(uuid);
}

void DoubtedMarches::takeOffMap(const std::string& uuid) {
    auto* march = world().findMarch(uuid);
    if (!march) return;
    // The node goes first, as its tag is read from the record that the next line erases.
    if (auto* view = WorldMapView::instance()) view->removeMarchNode(march->marchTag);
    world().marches.erase(uuid);
}
