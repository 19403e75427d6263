#pragma once

#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

namespace rows {

template <class Field>
constexpr bool mayLack = false;
template <class Field>
constexpr bool mayLack<std::optional<Field>> = true;

/// Space and a sign may stand before a number.
inline bool beginsWithNumber(std::string_view piece) {
    size_t start = piece.find_first_not_of(" \t\r\n\v\f+-.");
    return start != std::string_view::npos && piece[start] >= '0' && piece[start] <= '9';
}

/// Reads a field as what it should be; false where that is a number and none stands.
template <class Field>
bool read(const std::string& piece, Field& field) {
    if constexpr (std::same_as<Field, std::string>) field = piece;
    else if (!beginsWithNumber(piece)) return false;
    else field = numberAs<Field>(piece);
    return true;
}

template <class Field>
bool readAt(const std::vector<std::string>& pieces, size_t place, Field& field) {
    if constexpr (mayLack<Field>) return place >= pieces.size() || pieces[place].empty() || read(pieces[place], field.emplace());
    else return place < pieces.size() && read(pieces[place], field);
}

}  // namespace rows

/// The fields of a packed text such as "200201;3". Nothing if one is missing or has words where a number belongs; what stands
/// behind them doesn't matter. A field that may be missing or empty is an `std::optional`.
template <class... Fields>
std::optional<std::tuple<Fields...>> fieldsIn(std::string_view text, std::string_view separator) {
    auto pieces = CCCommonUtils::split(text, separator);
    std::tuple<Fields...> row;
    auto readAll = [&]<size_t... place>(std::index_sequence<place...>) {
        return (rows::readAt(pieces, place, std::get<place>(row)) && ...);
    };
    return readAll(std::index_sequence_for<Fields...>()) ? std::optional(std::move(row)) : std::nullopt;
}

/// The entries of a packed text such as "200201;3|200202;1", each with its fields as `fieldsIn` reads them. Broken ones are
/// skipped. The first separator stands between entries, the second between fields:
///
///     for (auto& [item, count] : rowsIn<int, int>(text, "|;"))
template <class... Fields>
std::vector<std::tuple<Fields...>> rowsIn(std::string_view text, std::string_view separators) {
    std::vector<std::tuple<Fields...>> all;
    for (auto& entry : CCCommonUtils::splitString(text, separators.substr(0, 1)))
        if (auto row = fieldsIn<Fields...>(entry, separators.substr(1))) all.push_back(*std::move(row));
    return all;
}
