/*
 * Takes the server's replies about the pool into state and tells the views. Both commands parse
 * SacrificeInfo before they post, because the listeners read it. A wish that succeeds also sets
 * the new resource totals and gold, and posts wishGranted last.
 */
#include "game/unopened/buildings/pool/WishCommands.h"

#include "game/base/News.h"
#include "game/items/rewards/Reward.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/unopened/News.h"

using namespace engine;

void SacrificeGetCommand::handleSuccess(Dictionary* params) {
    state().sacrificeInfo.parse(params);
    post(News::wishesCame);
}

SacrificeBuyCommand::SacrificeBuyCommand(int resource, int gold, int num) : DialogCommand("user.pray") {
    putParam("resource", resource);
    putParam("gold", gold);
    putParam("num", num);
}

void SacrificeBuyCommand::handleSuccess(Dictionary* params) {
    state().sacrificeInfo.parse(params);
    constexpr std::pair<const char*, int> totals[] = {{"WOOD", Resource::Wood},
                                                      {"FOOD", Resource::Food},
                                                      {"IRON", Resource::Iron},
                                                      {"STONE", Resource::Stone},
                                                      {"SILVER", Resource::Silver}};
    for (auto [key, resource] : totals)
        if (params->has(key)) Reward::setTotal(resource, params->integer64(key));
    if (!player().readGold(params, "goldRemain")) post(News::resourcesChanged);

    auto* granted = Dictionary::create();
    // The "hit" of the reply travels on as "hint". Without one the dictionary stays empty, and
    // SacrificePopUpView then refreshes but shows no drop.
    if (params->has("hit")) {
        granted->set("hint", std::to_string(params->integer("hit")));
        for (auto* key : {"resource", "num"}) granted->set(key, std::to_string(params->integer(key)));
    }
    post(News::wishGranted, granted);
}

// Sets back what SacrificeOneCell::buyPray cleared; otherwise the cells would go on ignoring taps
// after a failed wish.
void SacrificeBuyCommand::handleFailure() { state().sacrificeInfo.isReady = true; }
