#pragma once

#include "game/base/text/Strings.h"

#include <charconv>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

namespace rows {

/// A field as what it should be: nothing where a number is asked for and none stands.
template <class Field>
std::optional<Field> fieldOf(const std::string& piece) {
    if constexpr (std::same_as<Field, std::string>) return piece;
    else {
        double number = 0;
        if (std::from_chars(piece.data(), piece.data() + piece.size(), number).ec == std::errc::invalid_argument) return {};
        if constexpr (std::floating_point<Field>) return Field(engine::numberOf(piece));
        else if constexpr (sizeof(Field) < sizeof(int64_t)) return Field(engine::intOf(piece));
        else return Field(engine::integerOf(piece));
    }
}

template <class... Fields, size_t... Place>
std::optional<std::tuple<Fields...>> rowOf(const std::vector<std::string>& pieces, std::index_sequence<Place...>) {
    if (pieces.size() < sizeof...(Fields)) return {};
    std::tuple<std::optional<Fields>...> fields{fieldOf<Fields>(pieces[Place])...};
    if (!(std::get<Place>(fields) && ...)) return {};
    return std::tuple<Fields...>{*std::get<Place>(std::move(fields))...};
}

}  // namespace rows

/// The entries of a packed text such as "200201;3|200202;1", each with its fields:
///
///     for (auto& [item, count] : rowsIn<int, int>(text, "|;"))
///
/// The first separator stands between entries, the second between fields. An entry that lacks a field, or has words where a
/// number belongs, is skipped; what it has beyond these fields doesn't matter.
template <class... Fields>
std::vector<std::tuple<Fields...>> rowsIn(std::string_view text, std::string_view separators) {
    std::vector<std::tuple<Fields...>> all;
    for (auto& entry : CCCommonUtils::splitString(text, separators.substr(0, 1)))
        if (auto row = rows::rowOf<Fields...>(CCCommonUtils::split(entry, separators.substr(1)),
                                              std::index_sequence_for<Fields...>()))
            all.push_back(*std::move(row));
    return all;
}
