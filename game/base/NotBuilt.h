#pragma once

#include <string_view>

/// What an operation answers whose feature does not exist yet: nothing, in whatever type is asked for.
struct Nothing {
    template <class T>
    operator T() const {
        return T{};
    }
};

/// Stands in operations that others call before their turn has come: says once in the log what would happen here.
Nothing notBuilt(std::string_view what);
