#include "game/common/ResourceTexts.h"

#include "game/app/LocalController.h"
#include "game/models/ResourceInfo.h"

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
