/*
 * Turns the number of a resource into text for the player, with one switch for names and one for a
 * second set of texts that covers fewer kinds. Both give an empty string for a kind they don't
 * list.
 */
#include "game/common/ResourceTexts.h"

#include "game/app/LocalController.h"
#include "game/models/ResourceInfo.h"

std::string CCCommonUtils::getResourceNameByType(int type) {
    switch (type) {
        case Resource::Wood: return textFor("102209");
        case Resource::Stone: return textFor("102208");
        case Resource::Iron: return textFor("102210");
        // Falls through on purpose: the dragon's food and gold share the texts of ordinary food
        // and gold.
        case Resource::Food:
        case Resource::DragonFood: return textFor("102211");
        case Resource::Silver: return textFor("102212");
        case Resource::Gold:
        case Resource::DragonGold: return textFor("107518");
        case Resource::Experience: return textFor("111101");
        case Resource::Item: return textFor("111102");
        case Resource::Crystal: return textFor("111654");
        case Resource::Chip: return textFor("133260");
        default: return {};
    }
}

// `DragonFood` and `DragonGold` have a name above but get an empty string here.
std::string CCCommonUtils::getResourceProductByType(int type) {
    switch (type) {
        case Resource::Wood: return textFor("108576");
        case Resource::Stone: return textFor("108577");
        case Resource::Iron: return textFor("108578");
        case Resource::Food: return textFor("108579");
        case Resource::Silver: return textFor("108580");
        case Resource::Gold: return textFor("108581");
        default: return {};
    }
}
