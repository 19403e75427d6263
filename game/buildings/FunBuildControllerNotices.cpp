/*
 * Chooses a line of advice for the player and announces the alliance's rally point in the chat.
 * For advice, getTalkTips goes through the tip records and tests each against the player's queues,
 * marches and wounded, so the answer depends on the moment of the call. The announcement is built
 * as a chat notice and handed to the scripts.
 */
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Queues.h"
#include "game/models/State.h"
#include "game/scripts/LuaController.h"
#include "game/texts/castle/Research.h"
#include "game/texts/mail/Chat.h"
#include "game/troops/ArmyController.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

enum TipType { SmallTalk = 0, Research = 1, Army = 2, Workplace = 3, Upgrade = 4, Healing = 5 };

bool hasFreeQueue(int type) { return queues().findFree(type, 1); }

/// Whether a tip on armies fits the player: he has all of his out, and the power that it is for.
bool fitsArmy(const Dictionary& tip) {
    if (world().getCurrentMarchCount() < world().getMaxMarchCount()) return false;
    // The lower bound is included and the upper one is not: 1000 and 5000 fit a power of 1000 to
    // just under 5000. An upper bound of 0 means no limit, and without a lower bound the upper one
    // is not looked at.
    double power = player().armyPower, least = tip.number("accept1"), below = tip.number("accept2");
    return least <= 0 || (least <= power && (below == 0 || below > power));
}

/// Whether the player can follow a tip now.
bool isUseful(const Dictionary& tip) {
    // The meaning of this field depends on the tip's type: here it is read as a building type,
    // while fitsArmy reads it as a power.
    int building = tip.integer("accept1");
    switch (tip.integer("type")) {
        case Research: return hasFreeQueue(QueueType::Research);
        case Army: return fitsArmy(tip);
        case Workplace: return hasFreeQueue(CCCommonUtils::getQueueTypeByBuildType(building));
        case Upgrade: return hasFreeQueue(QueueType::Building) && city().has(building);
        case Healing: return army().getTotalDead() > 0 && hasFreeQueue(QueueType::Healing);
        default: return false;
    }
}

}  // namespace

std::string FunBuildController::getTalkTips() const {
    std::vector<const Dictionary*> useful, smallTalk;
    for (auto* tip : recordsOf(groupFor("talkTips"))) {
        if (tip->integer("type") == SmallTalk) smallTalk.push_back(tip);
        else if (isUseful(*tip)) useful.push_back(tip);
    }
    // Small talk is used only when no tip can be followed now. With neither, the result is an
    // empty text.
    auto& tips = useful.empty() ? smallTalk : useful;
    return tips.empty() ? std::string() : textFor(tips[size_t(state().getRand(0, int(tips.size())))]->text("content"));
}

void FunBuildController::onShowMarkLineNotice(Object*) {
    // A rally point of 0 means that none is set.
    if (!player().isInAlliance() || ownAlliance().rallyPoint == 0) return;
    auto point = world().getPointIn(nativeKingdom(), ownAlliance().rallyPoint);
    auto* notice = Dictionary::create();
    notice->set("senderUid", Text::heraldName);
    notice->set("msg", textFor(Text::allianceRalliesAt, std::to_string(int(point.x)), std::to_string(int(point.y))));
    notice->set("tag", "alliance_mark");
    scripts().addChatNotice(notice);
}
