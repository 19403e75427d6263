/*
 * Works out a display name from the public `type` at each call, so a changed type shows at once.
 */
#include "game/unopened/models/items/RewardItem.h"

#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/texts/lord/Lord.h"

using namespace engine;

std::string RewardItem::getItemName() const {
    switch (type) {
        case Resource::Wood: return textFor(Text::rewardWood);
        case Resource::Iron: return textFor(Text::rewardIron);
        case Resource::Silver: return textFor(Text::rewardSilver);
        case Resource::Experience: return textFor(Text::rewardExperience);
        // A type outside these four gets an empty name.
        default: return {};
    }
}
