#pragma once

#include "engine/base/Values.h"

/// A list of its own with the same entries: what is added to it does not grow the other.
inline engine::Array* copyOf(const engine::Array* list) {
    auto* copy = engine::Array::create();
    for (auto& entry : *list) copy->add(entry.get());
    return copy;
}
