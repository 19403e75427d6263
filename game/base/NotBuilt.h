#pragma once

#include <string_view>

/// Whether something that is not built has been asked for a thing of this type.
template <class T>
inline bool wasNotBuilt = false;

/// What an operation answers whose feature does not exist yet: nothing, in whatever type is asked for.
struct Nothing {
    template <class T>
    operator T() const {
        wasNotBuilt<T> = true;
        return T{};
    }
};

/// Stands in operations that others call before their turn has come: says once in the log what would happen here.
Nothing notBuilt(std::string_view what);
