#include "game/base/PlayerObjects.h"

#include <deque>

using namespace engine;

namespace {

std::deque<CCSafeObject<Object>>& places() {
    static auto& places = *new std::deque<CCSafeObject<Object>>;  // outlives whatever dies at the program's end
    return places;
}

}  // namespace

CCSafeObject<Object>& PlayerObjects::newPlace() { return places().emplace_back(); }

void PlayerObjects::purge() {
    for (size_t i = 0; i < places().size(); ++i)
        CCSafeObject<Object> last = std::move(places()[i]);  // its end may make new places
}
