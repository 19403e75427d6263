/*
 * Names rewards by their type, and turns a text that lists rewards into dictionaries. Both work on
 * the same type numbers: the "t" that getBossReward writes is, once read as a number, a type that
 * getNameByType knows. Neither changes anything the player owns.
 */
#include "game/items/RewardController.h"

#include "game/base/LocalController.h"
#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/base/Strings.h"
#include "game/common/Names.h"
#include "game/common/ResourceTexts.h"
#include "game/models/ResourceInfo.h"
#include "game/models/RewardInfo.h"

#include <map>

using namespace engine;
using CCCommonUtils::getResourceNameByType;

RewardController* RewardController::getInstance() { return PlayerObjects::get<RewardController>(); }

// The value matters only for items and equipment, whose names hang on their id. For the other
// types it is ignored, and a type that is not listed gets an empty name.
std::string RewardController::getNameByType(int type, int value) const {
    switch (type) {
        case Resource::Wood:
        case Resource::Stone:
        case Resource::Iron:
        case Resource::Food:
        case Resource::Silver: return getResourceNameByType(type);
        case Resource::Gold: return textFor("107518");
        case Resource::Experience: return textFor("107509");
        case Resource::Item:
        case RewardType::Equipment: return CCCommonUtils::getNameById(std::to_string(value));
        case Resource::Power: return textFor("107510");
        case RewardType::Honour: return textFor("115810");
        case RewardType::AlliancePoints: return textFor("115815");
        // Looked up under the number of Experience, though a reward of that type has its own text
        // above. The two cases can't be merged, and the same goes for Diamond and Item.
        case RewardType::Chip: return getResourceNameByType(Resource::Experience);
        case RewardType::Diamond: return getResourceNameByType(Resource::Item);
        case RewardType::DragonFood: return getResourceNameByType(Resource::DragonFood);
        case RewardType::DragonGold: return getResourceNameByType(Resource::DragonGold);
        case RewardType::WinPoints: return textFor("138155");
        case RewardType::Crystal: return textFor("111654");
        case RewardType::Militia: return textFor("104120");
        default: return {};
    }
}

// From "goods,200101,3" comes a reward with the "id" 200101, the "v" 3 and the number of
// Resource::Item as "t". The result is never null, but empty when no entry can be read.
Array* RewardController::getBossReward(std::string_view text) const {
    static const std::map<std::string_view, int> kinds = {
        {"exp", Resource::Experience}, {"power", Resource::Power}, {"silver", Resource::Silver}, {"stone", Resource::Stone},
        {"wood", Resource::Wood},      {"iron", Resource::Iron},   {"food", Resource::Food},     {"goods", Resource::Item},
    };
    auto* rewards = Array::create();
    for (auto& entry : CCCommonUtils::split(text, "|")) {
        auto fields = CCCommonUtils::split(entry, ",");
        auto kind = kinds.find(fields.front());
        // An unknown kind, or an entry such as "exp,500" with too few fields, is passed over, and
        // the rest of the list still counts.
        if (kind == kinds.end() || fields.size() < 3) continue;
        auto* reward = Dictionary::create();
        // The number is stored as text, as the other two fields are, so all three are read alike.
        reward->set("t", std::to_string(kind->second));
        reward->set("v", fields[2]);
        reward->set("id", fields[1]);
        rewards->add(reward);
    }
    return rewards;
}

void RewardController::retReward(const Array*, bool) { notBuilt("give the player rewards"); }
