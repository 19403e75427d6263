#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/base/Lists.h"

#include <map>
#include <vector>

/// Appends a record for each dictionary of a reply's list. One that is held already, as its `identity()` tells, is filled anew
/// in its place: the same list may come twice. Returns the records of this list in its order.
template <class Record>
std::vector<Record*> mergeRecords(std::vector<CCSafeObject<Record>>& records, const engine::Array* list) {
    std::map<decltype(records.front()->identity()), Record*> known;
    for (auto& record : records) known.emplace(record->identity(), record.get());

    std::vector<Record*> listed;
    for (auto* data : recordsOf(list)) {
        auto* record = Record::create();
        record->parse(data);
        if (auto same = known.find(record->identity()); same != known.end()) {
            record = same->second;
            record->parse(data);
        } else {
            records.emplace_back(record);
        }
        listed.push_back(record);
    }
    return listed;
}
