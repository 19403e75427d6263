#pragma once

#include <utility>

/// A member of a record with its accessors: PROPERTY(int, Rank, rank) gives `rank`, `getRank()` and `setRank(…)`.
#define PROPERTY(Type, Name, member)                          \
    const Type& get##Name() const { return member; }          \
    void set##Name(Type value) { member = std::move(value); } \
    Type member {}
