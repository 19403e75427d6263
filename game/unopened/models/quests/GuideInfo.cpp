/*
 * Copies one tutorial step from a dictionary into plain fields, each under its own name. Only
 * `enforce` has to be converted.
 */
#include "game/unopened/models/quests/GuideInfo.h"

#include "game/models/Fields.h"

using namespace engine;

void GuideInfo::parse(const Dictionary* item) {
    std::string enforced;
    readAll(item, {{"id", id},
                   {"interface", interface},
                   {"order", order},
                   {"plot", plot},
                   {"arrow", arrow},
                   {"area", area},
                   {"operate", operate},
                   {"hide", hide},
                   {"fly", fly},
                   {"display", display},
                   {"bling", bling},
                   {"enforce", enforced},
                   {"mark", mark},
                   {"decide", decide},
                   {"step", step},
                   {"transition", transition},
                   {"open", open}});
    // What counts is that there is a text, not what it says: "1" gives true, and so does "0".
    enforce = !enforced.empty();
}
