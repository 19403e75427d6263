#include "game/net/ServerText.h"

#include <cmath>

using namespace engine;

namespace {

class OutsizedNumber final : public Value {
public:
    explicit OutsizedNumber(std::string_view text) : m_text(text) {}

    std::string text() const override { return m_text; }
    bool flag() const override { return true; }
    Value* clone() const override { return make<OutsizedNumber>(m_text); }

private:
    std::string m_text;
};

bool isOutsized(std::string_view text) {
    constexpr size_t digitsOfTheLimit = 19;
    if (text.size() < digitsOfTheLimit && text.find_first_of("eE") == text.npos) return false;
    return text.find_first_not_of("0123456789+-.eE") == text.npos && std::abs(numberOf(text)) >= 0x1p63;
}

}  // namespace

Value* serverText(std::string_view text) {
    if (isOutsized(text)) return new OutsizedNumber(text);
    return new TextValue(text);
}
