/*
 * Turns an office record into the texts and the picture that views show, and keeps nothing between
 * calls.
 */
#include "game/kingdom/court/OfficeTexts.h"

#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/common/texts/NameTexts.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

std::string holderName(const OfficeInfo& office) { return nameWithAlliance(office.abbr, office.playerName); }

std::string effectsOf(const OfficeInfo& office) {
    std::vector<std::string> lines;
    // Tips and params belong together by index, and the shorter list decides: 3 tips with 2 params
    // give 2 lines.
    for (size_t i = 0; i < std::min(office.tips.size(), office.params.size()); ++i)
        lines.push_back(textFor(office.tips[i], office.params[i]));
    return joined(lines, "\n");
}

void showOfficePicture(Node* holder, const OfficeInfo& office, float size) {
    if (office.uid.empty()) showIcon(holder, office.icon + ".png", size);
    else showPortrait(holder, office.uid, office.pic, office.picVer, size);
}
