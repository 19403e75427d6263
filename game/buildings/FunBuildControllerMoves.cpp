/*
 * Lets the player mark two places and exchanges what stands there once the server agrees. The
 * marks gather in m_movePositions: the second one opens the confirmation, from which
 * StartMoveBuild sends the pair, and EndMoveBuild applies the reply. A building's key is made from
 * its type and place, so a move also changes its key in the city, among the levels being set up
 * and in the queue that works on it.
 */
#include "game/base/News.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/places/MoveBuildView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/hud/UIComponent.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// A building between two places, with what it is to become and the queue that works on it. Both buildings of a swap are lifted
/// before either is set down, for one may get the other's key.
class LiftedBuilding {
public:
    // Extracting a key that is absent gives an empty handle, so an empty place can be lifted too.
    // The queue is looked up by the old key and remembered by its id, which the move leaves alone.
    explicit LiftedBuilding(int key)
        : m_building(state().imperialInfo.extract(key)),
          m_nextLevel(state().buildingsInSetUp.extract(key)),
          m_qid(QueueController::idOf(queues().findWorkOn(key))) {}

    /// Returns its new key; 0 when nothing stood where it was lifted.
    int setDown(int pos) {
        if (m_building.empty()) return 0;
        int key = FunBuildController::getBuildKey(m_building.mapped().type, pos);
        auto& building = state().imperialInfo[key] = m_building.mapped();
        // The copy still carries its old key and place; both must agree with the key under which
        // it is now stored.
        building.itemId = key;
        building.pos = pos;
        if (!m_nextLevel.empty()) (state().buildingsInSetUp[key] = m_nextLevel.mapped()).pos = pos;
        if (auto* queue = QueueController::findQueue(m_qid)) queue->key = std::to_string(key);
        return key;
    }

private:
    std::map<int, FunBuildInfo>::node_type m_building, m_nextLevel;
    std::optional<int> m_qid;
};

}  // namespace

void FunBuildController::OpenMoveBuild(const std::vector<int>& chosen) {
    m_isMoving = true;
    m_movePositions = chosen;
    post(News::moveMarked, boxed("-1"));
}

// Marks a place; once two are marked, further ones are ignored. The mark is added before the
// confirmation is created, so that the view finds both.
void FunBuildController::SetMoveBuildPos(int pos) {
    if (m_movePositions.size() == 2) return;
    m_movePositions.push_back(pos);
    if (auto* confirmation = m_movePositions.size() == 2 ? MoveBuildView::create() : nullptr) openPopup(confirmation);
    post(News::moveMarked, boxed(std::to_string(pos)));
}

// Takes back the second mark only, so the player can choose another target for the first.
void FunBuildController::CancelLastSetPos() {
    if (m_movePositions.size() != 2) return;
    int pos = m_movePositions.back();
    m_movePositions.pop_back();
    post(News::lastMoveTakenBack, boxed(std::to_string(pos)));
}

void FunBuildController::CancelMoveBuild() {
    m_isMoving = false;
    m_movePositions.clear();
    post(News::movingEnded);
}

// Needs both marks. They stay in place until the success callback ends the move.
void FunBuildController::StartMoveBuild(int gold) {
    if (m_movePositions.size() != 2) return;
    auto* command = new FunBuildMove(m_movePositions[0], m_movePositions[1], gold);
    sendAndHear(command, this, [this](Object*) {
        hud().onCancelMoveBuild();
        if (m_isMoving) CancelMoveBuild();  // the HUD knows only of a move whose bar it shows
    });
}

void FunBuildController::EndMoveBuild(const Dictionary* params, int pos1, int pos2) {
    if (params->has("count")) tools().addTool(ItemId::BuildingMove, params->integer("count"));
    player().readGold(params, "remainGold");

    // The old keys are needed for lifting and again for the news, which pairs them with the new
    // ones.
    int old1 = getBuildIdByPos(pos1), old2 = getBuildIdByPos(pos2);
    LiftedBuilding first(old1), second(old2);
    auto* move = Dictionary::create();
    auto tell = [&](const char* key, int number) { move->set(key, std::to_string(number)); };
    tell("oldBuild1", old1);
    tell("oldBuild2", old2);
    // The places are crossed: with 7 and 12, what stood on 7 goes to 12 and the other way round.
    // If one place was empty, its new key is told as 0.
    tell("newBuild1", first.setDown(pos2));
    tell("newBuild2", second.setDown(pos1));
    tell("pos1", pos1);
    tell("pos2", pos2);
    post(News::buildingsMoved, move);
}
