#pragma once

#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"

#include <algorithm>
#include <concepts>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

namespace rows {

/// Whether a text has just the fields that are read, or may have others behind them, which don't matter.
enum Length { Exact, OrMore };

template <class Field>
constexpr bool mayLack = false;
template <class Field>
constexpr bool mayLack<std::optional<Field>> = true;

/// Whether a number stands at the beginning, perhaps behind space and a sign.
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

inline bool isLonger(const std::vector<std::string>& pieces, size_t count) {
    return std::ranges::any_of(pieces | std::views::drop(count), [](auto& piece) { return !piece.empty(); });
}

}  // namespace rows

/// The fields of a packed text such as "200201;3". Nothing if one is missing or has words where a number belongs, or if there
/// are more than these. A field that may be missing or empty is an `std::optional`, and a text that may go on behind them is
/// read with `rows::OrMore`.
template <class... Fields>
std::optional<std::tuple<Fields...>> fieldsIn(std::string_view text, std::string_view separator,
                                              rows::Length length = rows::Exact) {
    auto pieces = CCCommonUtils::split(text, separator);
    if (length == rows::Exact && rows::isLonger(pieces, sizeof...(Fields))) return std::nullopt;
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
std::vector<std::tuple<Fields...>> rowsIn(std::string_view text, std::string_view separators, rows::Length length = rows::Exact) {
    std::vector<std::tuple<Fields...>> all;
    for (auto& entry : CCCommonUtils::splitString(text, separators.substr(0, 1)))
        if (auto row = fieldsIn<Fields...>(entry, separators.substr(1), length)) all.push_back(*std::move(row));
    return all;
}
