/*
 * Gathers the pages of a search and derives from the counts how the search stands and which page
 * comes next.
 */
#include "game/unopened/alliance/search/SearchResults.h"

#include "game/base/Lists.h"

using namespace engine;

void SearchResults::takePage(const Dictionary* params, void (*addRow)(ListRows&, const Dictionary*)) {
    auto* list = params->array("list");
    if (params->integer("page") == 1) {
        *this = {};
        key = params->text("key");
        total = params->integer("total");
        params->readIfPresent("max", most);
        if (total == 0) return;
        // If 20 of 45 entries come first, pageSize is 20, and nextPage() gives 2 at 20 rows and 3
        // at 40, as long as `most` is higher. A first page that holds the whole total leaves it 0.
        if (int(list->size()) < total) pageSize = int(list->size());
    }
    for (auto* entry : recordsOf(list)) addRow(found, entry);
}

SearchResults::Status SearchResults::status() const {
    int count = int(found.size());
    if (count == 0) return key.size() < shortestKey ? KeyTooShort : NothingFound;
    // Without a "max" in the reply `most` stays 0, so a partly loaded search counts as Unknown and
    // asks for no further page.
    if (count < total && count < most) return MoreToLoad;
    if (count == total) return Complete;
    return count == most ? AtLimit : Unknown;
}

int SearchResults::nextPage() const { return status() == MoreToLoad && pageSize > 0 ? int(found.size()) / pageSize + 1 : 0; }
