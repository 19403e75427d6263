#pragma once

#include "game/base/text/Strings.h"

#include <algorithm>
#include <concepts>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// The number that a text begins with.
template <class Number>
Number numberAs(std::string_view text) {
    if constexpr (std::floating_point<Number>) return Number(engine::numberOf(text));
    else if constexpr (sizeof(Number) < sizeof(int64_t)) return Number(engine::intOf(text));
    else return Number(engine::integerOf(text));
}

/// The numbers of a text such as "3|5|8". Empty pieces are dropped, and words read as 0.
template <class Number>
std::vector<Number> numbersIn(std::string_view text, std::string_view separator) {
    std::vector<Number> numbers;
    for (auto& piece : CCCommonUtils::splitString(text, separator)) numbers.push_back(numberAs<Number>(piece));
    return numbers;
}

/// What stands at a place of such a text, from 0 on; empty where nothing does.
inline std::string pieceAt(std::string_view text, std::string_view separator, size_t place) {
    auto pieces = CCCommonUtils::splitString(text, separator);
    return place < pieces.size() ? pieces[place] : std::string();
}

/// The number at such a place, or 0.
template <class Number>
Number numberAt(std::string_view text, std::string_view separator, size_t place) {
    return numberAs<Number>(pieceAt(text, separator, place));
}

/// What such a text has for a level, from 1 on: its last number holds for all higher ones. 0 when it is empty.
template <class Number>
Number numberForLevel(std::string_view text, std::string_view separator, int level) {
    auto numbers = numbersIn<Number>(text, separator);
    return numbers.empty() ? Number() : numbers[size_t(std::clamp(level, 1, int(numbers.size())) - 1)];
}

/// The pairs of two such texts that belong together: "200201|200202", and "3|1" of them. What has no partner is left out.
template <class First, class Second>
std::vector<std::pair<First, Second>> pairsIn(std::string_view firstText, std::string_view secondText,
                                              std::string_view separator) {
    auto first = numbersIn<First>(firstText, separator);
    auto second = numbersIn<Second>(secondText, separator);
    std::vector<std::pair<First, Second>> pairs;
    for (size_t place = 0; place < std::min(first.size(), second.size()); ++place)
        pairs.emplace_back(first[place], second[place]);
    return pairs;
}
