/*
 * Converts attribute texts to typed values by overload: the type of the caller's variable picks
 * the grammar. Readers of numbers share helpers that eat a text from its front, while readers of
 * words compare with a list of choices. Numbers have to use up their text, so leftovers and stray
 * blanks make a reader fail. A variable may already be overwritten when the answer is false, so
 * its value counts only after true.
 */
#include "engine/layout/LayoutValues.h"

#include <algorithm>
#include <charconv>
#include <span>
#include <utility>

namespace engine::layout {

namespace {

/// Takes a number from the front of a text.
bool takeNumber(std::string_view& text, float& number) {
    // from_chars knows a minus but refuses a plus, which "50%+10" needs.
    if (text.starts_with('+')) text.remove_prefix(1);
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(size_t(end - text.data()));
    return error == std::errc();
}

/// Reads numbers with commas between them, and says how many there were; 0 when anything else is there.
size_t readNumbers(std::string_view text, std::span<float> numbers) {
    for (size_t count = 0; count < numbers.size();) {
        if (!takeNumber(text, numbers[count++])) return 0;
        if (text.empty()) return count;
        if (!text.starts_with(',')) return 0;
        text.remove_prefix(1);
    }
    // All places are filled and a comma still followed: "1,2,3" read into two numbers gives 0, not
    // 2.
    return 0;
}

/// "40", "50%", or a share and a distance from there: "100%-90".
bool takeLength(std::string_view& text, float& share, float& fixed) {
    share = fixed = 0;
    if (!takeNumber(text, fixed)) return false;
    if (!text.starts_with('%')) return true;
    text.remove_prefix(1);
    // The number before the percent sign was the share after all. "100%-90" has put 100 into
    // `fixed`; it moves to `share` as 1, and `fixed` starts again from 0 to take -90.
    share = std::exchange(fixed, 0.f) / 100;
    // A further number needs its sign. "50%10" succeeds with "10" left over, and the caller then
    // refuses it for want of a comma or an end.
    return (!text.starts_with('+') && !text.starts_with('-')) || takeNumber(text, fixed);
}

/// Texts that stand for a value each.
template <class Value>
struct Choice {
    std::string_view text;
    Value value;
};

// Taking the list as an array reference lets callers write it in braces and have `count` deduced.
// The match is exact, capitals included, and `value` stays as it was when nothing matches.
template <class Value, size_t count>
bool choose(std::string_view text, Value& value, const Choice<Value> (&choices)[count]) {
    auto* found = std::find_if(std::begin(choices), std::end(choices), [=](auto& choice) { return choice.text == text; });
    if (found == std::end(choices)) return false;
    value = found->value;
    return true;
}

}  // namespace

bool read(std::string_view text, float& value) { return readNumbers(text, {&value, 1}) == 1; }

// Stricter than the float reader: "+3" fails, and so does "3.5", whose rest is not used up.
bool read(std::string_view text, int& value) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

bool read(std::string_view text, bool& value) {
    value = text == "true";
    return value || text == "false";
}

bool read(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool read(std::string_view text, Vec2& value) {
    float numbers[2];
    if (readNumbers(text, numbers) != 2) return false;
    value = {numbers[0], numbers[1]};
    return true;
}

bool read(std::string_view text, Scale& value) {
    float numbers[2];
    size_t count = readNumbers(text, numbers);
    // The comparison serves as an index: with one number it is 0, so "1.5" scales both directions
    // by 1.5.
    value = {numbers[0], numbers[count == 2]};
    return count > 0;
}

bool read(std::string_view text, Color4& value) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return false;
    uint32_t bits = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    // Six digits leave out the opacity, so a full one is appended: "#ff8000" becomes 0xff8000ff,
    // that is {255, 128, 0, 255}.
    if (text.size() == 7) bits = bits << 8 | 0xff;
    value = {uint8_t(bits >> 24), uint8_t(bits >> 16), uint8_t(bits >> 8), uint8_t(bits)};
    return true;
}

bool read(std::string_view text, Color3& value) {
    Color4 color;
    // Checking the length first keeps eight digits from losing their opacity unnoticed.
    if (text.size() != 7 || !read(text, color)) return false;
    value = color.opaque();
    return true;
}

bool read(std::string_view text, LayoutText& value) {
    value.isKey = text.starts_with('@');
    value.text = text.substr(value.isKey);
    return true;
}

bool read(std::string_view text, LayoutPicture& value) {
    value.name = text;
    return !text.empty();
}

bool read(std::string_view text, FontChoice& value) {
    size_t blank = text.rfind(' ');
    // The last blank divides, so names may have blanks themselves. Without one, npos + 1 wraps to
    // 0 and the whole text is tried as a size: "30" sets the size and leaves the default name.
    if (read(text.substr(blank + 1), value.size)) text = text.substr(0, blank == text.npos ? 0 : blank);
    if (!text.empty()) value.name = text;
    return value.size > 0;
}

bool read(std::string_view text, LayoutLengths& value) {
    if (!takeLength(text, value.share.x, value.fixed.x) || !text.starts_with(',')) return false;
    text.remove_prefix(1);
    return takeLength(text, value.share.y, value.fixed.y) && text.empty();
}

bool read(std::string_view text, NineSlice::Insets& value) {
    float numbers[4];
    size_t count = readNumbers(text, numbers);
    if (count == 1) value = {numbers[0], numbers[0], numbers[0], numbers[0]};
    if (count == 4) value = {numbers[0], numbers[1], numbers[2], numbers[3]};
    return count == 1 || count == 4;
}

bool read(std::string_view text, HorizontalAlignment& value) {
    using enum HorizontalAlignment;
    return choose(text, value, {{"left", Left}, {"center", Center}, {"right", Right}});
}

bool read(std::string_view text, VerticalAlignment& value) {
    using enum VerticalAlignment;
    return choose(text, value, {{"top", Top}, {"center", Center}, {"bottom", Bottom}});
}

bool read(std::string_view text, ScrollDirection& value) {
    using enum ScrollDirection;
    return choose(text, value, {{"horizontal", Horizontal}, {"vertical", Vertical}, {"both", Both}});
}

bool read(std::string_view text, ProgressWay& value) {
    using enum ProgressWay;
    // The words say which way the progress goes, so "right" is the one that starts at the left.
    return choose(text, value,
                  {{"right", LeftToRight},
                   {"left", RightToLeft},
                   {"up", BottomToTop},
                   {"down", TopToBottom},
                   {"clockwise", Clockwise},
                   {"counterClockwise", CounterClockwise}});
}

bool read(std::string_view text, InputMode& value) {
    using enum InputMode;
    return choose(text, value,
                  {{"any", Any}, {"number", Number}, {"decimal", Decimal}, {"phone", Phone}, {"email", Email}, {"url", Url}});
}

bool read(std::string_view text, ReturnKey& value) {
    using enum ReturnKey;
    return choose(text, value, {{"done", Done}, {"send", Send}, {"search", Search}, {"go", Go}});
}

bool read(std::string_view text, TableFillOrder& value) {
    return choose(text, value, {{"down", TableFillOrder::TopDown}, {"up", TableFillOrder::BottomUp}});
}

bool read(std::string_view text, Blend& value) {
    return choose(text, value, {{"normal", Blend::normal()}, {"add", Blend::additive()}});
}

}  // namespace engine::layout
