/*
 * Remembers each text it has logged, so repeated calls warn only once.
 */
#include "game/base/NotBuilt.h"

#include "engine/base/Log.h"

#include <set>
#include <string>

Nothing notBuilt(std::string_view what) {
    static std::set<std::string, std::less<>> said;
    if (said.emplace(what).second) engine::logWarning("not built yet: {}", what);
    return {};
}
