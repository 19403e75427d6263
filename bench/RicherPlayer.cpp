/*
 * Clones a player's data and then lengthens its top-level lists in place: each entry of a list is
 * cloned times - 1 times, and copies that are dictionaries get ids of their own.
 */
#include "bench/RicherPlayer.h"

using namespace engine;

namespace {

/// Gives a copy of an entry ids of its own, so that the game keeps them apart.
void rename(Dictionary* entry, int copy) {
    for (auto* key : {"uid", "uuid", "fromUid"}) {
        if (entry->has(key)) entry->set(key, entry->text(key) + "_" + std::to_string(copy));
    }
    for (auto* key : {"pos", "qid"}) {
        // A pos of 5 becomes 1005 in copy 1 and 2005 in copy 2.
        if (entry->has(key)) entry->set(key, entry->integer(key) + copy * 1000);
    }
}

}  // namespace

Ref<Dictionary> bench::richer(const Dictionary& player, int times) {
    Ref<Dictionary> data = static_cast<Dictionary*>(player.clone());
    for (auto& [key, value] : *data) {
        auto* list = dynamic_cast<Array*>(value.get());
        // The count is taken before copies are appended, so only original entries are copied: 3
        // entries with times 10 end as 30.
        for (size_t i = 0, count = list ? list->size() : 0; i < count; ++i) {
            for (int copy = 1; copy < times; ++copy) {
                list->add(static_cast<Value&>(*list->object(i)).clone());
                if (auto* entry = dynamic_cast<Dictionary*>(list->last())) rename(entry, copy);
            }
        }
    }
    return data;
}
