#include "game/net/ServerText.h"

#include <cmath>

using namespace engine;

namespace {

double numberWithinLimits(std::string_view text) {
    double number = numberOf(text);
    return std::abs(number) < 0x1p63 ? number : 0;
}

/// `TextValue` reads only the leading digits of a text, which would make 1 of "1.7E12".
class NumberText final : public Value {
public:
    explicit NumberText(std::string_view text) : m_text(text) {}

    std::string text() const override { return m_text; }
    int64_t integer64() const override { return int64_t(number()); }
    double number() const override { return numberWithinLimits(m_text); }
    bool flag() const override { return numberOf(m_text) != 0; }
    Value* clone() const override { return make<NumberText>(m_text); }

private:
    std::string m_text;
};

/// Whether a text is a number with a fraction or an exponent, or one too large for 64 bits. Other whole numbers stay texts, which
/// lose none of their digits.
bool isDoubleOrOutsized(std::string_view text) {
    constexpr size_t digitsOfTheLimit = 19;
    if (text.find_first_not_of("0123456789+-.eE") != text.npos) return false;
    return text.find_first_of(".eE") != text.npos || (text.size() >= digitsOfTheLimit && std::abs(numberOf(text)) >= 0x1p63);
}

}  // namespace

Value* serverText(std::string_view text) {
    if (isDoubleOrOutsized(text)) return new NumberText(text);
    return new TextValue(text);
}

int64_t wholeNumberIn(std::string_view text) {
    return isDoubleOrOutsized(text) ? int64_t(numberWithinLimits(text)) : integerOf(text);
}

bool isText(const Object* value) { return isExactly<TextValue>(value) || isExactly<NumberText>(value); }
