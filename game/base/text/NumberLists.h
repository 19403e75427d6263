#pragma once

#include "game/base/text/Strings.h"

#include <concepts>
#include <string>
#include <vector>

/// The numbers of a text such as "3|5|8".
template <class Number>
std::vector<Number> numbersIn(const std::string& text, const std::string& separator) {
    std::vector<Number> numbers;
    for (auto& piece : CCCommonUtils::splitString(text, separator)) {
        if constexpr (std::integral<Number>) numbers.push_back(Number(engine::integerOf(piece)));
        else numbers.push_back(Number(engine::numberOf(piece)));
    }
    return numbers;
}
