/*
 * Keeps a count-down marker on the map for each running work, artifact and exploration of the
 * player. Each update collects afresh what is due into a map from marker to seconds left, and
 * `show` then matches the nodes on the layer to it. A marker's subject, tile and icon are its
 * identity, so a changed icon leads to a new node, while passing time only changes the text. On
 * the way the update also copies march times into the villages.
 */
#include "game/world/drawing/OwnVillages.h"

#include "game/base/Lists.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/texts/Names.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/State.h"
#include "game/ui/pictures/Sprites.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/Teleports.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace MapPieces;

namespace {

// `show` finds the time label among a marker's children by this tag.
constexpr int timeTag = 100;

/// The position of a building inside a village is that of the village, with one digit more.
int tileOf(const FunBuildInfo& building) {
    // Dropping the last digit leads from the building to its village: position 12345 lies in the
    // village at 1234. If that village is not found, the tile is 0.
    if (building.pos < FunBuildInfo::firstVillagePos * 10) return building.worldPointId;
    auto* village = city().find(city().getBuildIdByPos(building.pos / 10));
    return village ? village->worldPointId : 0;
}

}  // namespace

void OwnVillages::updateSelfVillage() {
    // The seconds left are measured against the game's clock, so nothing is shown until that is
    // synced.
    if (!world().isClockSynced()) return;
    CountDowns due;
    for (auto& [key, building] : state().imperialInfo) {
        if (building.pos < FunBuildInfo::firstVillagePos) continue;
        noteWork(building, due);
        noteArtifact(key, building, due);
    }
    copyMarchTimes();
    // An empty list makes `show` take down the existing markers as well. The march times are
    // copied before this, so they are kept up to date in another kingdom too.
    for (auto& [id, queue] : state().allQueuesInfo) noteExploration(queue, due);
    // The same tiles of another kingdom are somebody else's.
    if (!player().isInSelfServer()) due.clear();
    std::erase_if(due, [this](auto& entry) { return m_view.teleports().isRunningAt(entry.first.tile); });
    show(due);
}

void OwnVillages::noteWork(const FunBuildInfo& village, CountDowns& due) {
    auto* work = queues().findBusyBuilder(village.pos);
    // A busy builder counts only if the key of its work is the building at this very position.
    if (!work || work->key != std::to_string(city().getBuildIdByPos(village.pos))) return;
    if (int left = QueueProgress(work).secondsLeft; left > 0)
        due[{Subject::Work, tileOf(village), village.pic.empty() ? "icon_myvillage.png" : village.pic + ".png"}] = left;
}

void OwnVillages::noteArtifact(int key, const FunBuildInfo& village, CountDowns& due) {
    double left = village.effectTime - gameTime();
    if (left <= 0) return;
    // An artifact type without an item has no icon to show, so it gets no marker even while its
    // effect lasts.
    if (int item = city().getArtifactType(key).itemId; item != 0)
        due[{Subject::Artifact, tileOf(village), CCCommonUtils::getIcon(item)}] = left;
}

void OwnVillages::noteExploration(const QueueInfo& queue, CountDowns& due) {
    // A queue of another type leaves `march` null and is passed over. Two marches exploring the
    // same tile share one marker, and the later queue sets its time.
    auto* march = queue.type == QueueType::Exploring ? world().findMarch(queue.uuid) : nullptr;
    if (int left = QueueProgress(&queue).secondsLeft; march && left > 0)
        due[{Subject::Exploration, march->targetIndex, {}}] = left;
}

/// Has each village whose yield is being carried away produce anew from the moment the march left it.
void OwnVillages::copyMarchTimes() {
    for (auto& [uuid, march] : world().marches) {
        if (!march.isOwn()) continue;
        auto* queue = findIn(state().allQueuesInfo, queues().getMarchQueueQid(uuid));
        if (!queue || queue->type != QueueType::LeavingVillage || QueueProgress(queue).secondsLeft == 0) continue;
        auto* village = findIn(state().imperialInfo, queue->itemId);
        if (!village) continue;
        // The start time is cut to whole seconds before it is converted, so 5999 becomes 5. An
        // update time of 0 means there is none, and the artifact's start stays as it is.
        village->refreshTime = double(state().changeTime(int64_t(march.startTime / 1000)));
        if (march.updateTime != 0) village->artifactStart = march.updateTime;
    }
}

void OwnVillages::show(const CountDowns& due) {
    // A marker that is no longer due is taken off its layer first and then forgotten for having no
    // parent. The same test drops nodes that were removed from the layer elsewhere; if still due,
    // they are made again below.
    std::erase_if(m_markers, [&](auto& shown) {
        if (!due.contains(shown.first)) shown.second->removeFromParent();
        return !shown.second->getParent();
    });
    for (auto& [marker, seconds] : due) {
        // Looking up a new marker puts an empty entry into the map, which is filled at once.
        auto& node = m_markers[marker];
        if (!node) {
            node = makeMarker(marker);
            m_layers.m_selfVillageNode->addChild(node.get());
        }
        static_cast<Label*>(node->getChildByTag(timeTag))->setString(CC_SECTOA(int64_t(seconds)));
    }
}

Node* OwnVillages::makeMarker(const Marker& marker) {
    bool explores = marker.subject == Subject::Exploration;
    Vec2 offset = explores ? Vec2{0, 200} : marker.subject == Subject::Work ? Vec2{0, 70} : Vec2{-90, 40};
    auto* node = Node::create();
    node->setScale(0.8f);
    node->setPosition(world().getViewPointOfTile(marker.tile) + offset);
    auto* disc = picture(explores ? "world_explore.png" : "shenqi_di.png", {});
    node->addChild(disc);
    if (!explores) {
        auto* icon = picture(marker.icon, {});
        CCCommonUtils::setSpriteMaxSize(icon, 70);
        node->addChild(icon);
    }
    // The label needs a text before `plateBehind` measures it, so it starts with a time of zero;
    // `show` sets the real one right after.
    auto* time = text(CC_SECTOA(0), {0, -disc->getContentSize().height / 2}, marker.subject == Subject::Work ? 20 : 24,
                      {255, 255, 0});
    auto* plate = plateBehind(time);
    plate->setOpacity(125);
    // The plate is added before the time, so that the text is drawn over it.
    node->addChild(plate);
    node->addChild(time, 0, timeTag);
    return node;
}
