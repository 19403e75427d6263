#pragma once

#include "game/ui/lists/ListRows.h"

/// What a search by name has found so far, page by page.
struct SearchResults {
    enum Status : int { Unknown, MoreToLoad, AtLimit, Complete, NothingFound, KeyTooShort };
    static constexpr size_t shortestKey = 3;  // bytes

    /// Takes over a page: the first takes the place of all that is known, any other is added. `addRow` makes the row of an entry.
    void takePage(const engine::Dictionary* params, void (*addRow)(ListRows&, const engine::Dictionary*));
    Status status() const;
    /// 0 when there is no more to load.
    int nextPage() const;

    std::string key;
    ListRows found;
    int total = 0;
    int most = 0;      // that the server will give
    int pageSize = 0;  // 0 until a first page has been shorter than the total
};
