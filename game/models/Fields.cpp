/*
 * Fills members from a dictionary through lists of `Field`, and keeps numbers within bounds. The
 * three readers differ in what they do with a gap: `readAll` hands null to the field,
 * `readPresent` leaves out what does not fit, and `readFilled` also leaves out empty texts.
 */
#include "game/models/Fields.h"

#include "game/models/State.h"

using namespace engine;

bool Field::isPlain(const Object* object) {
    auto* value = dynamic_cast<const Value*>(object);
    return value && value->isPlain();
}

namespace {

constexpr double largestNumber = 0x1p62;  // two of them can be added
constexpr int largestSmall = 9'999'999;
constexpr double beyondAnyDate = 1e13;    // in milliseconds
constexpr int64_t never = 3'700'000'000;  // in 2087: the seconds until then fit an int

int64_t secondsOf(const Value& milliseconds) {
    double told = milliseconds.number();
    if (std::abs(told) <= beyondAnyDate) return milliseconds.integer64() / 1000;
    // Too late a date becomes `never`, while one too far in the past becomes 0: 1e14 gives
    // 3,700,000,000 and -1e14 gives 0.
    return told > 0 ? never : 0;
}

}  // namespace

int64_t Field::wholeSeconds(Object* milliseconds, bool onGameClock) {
    auto* value = dynamic_cast<Value*>(milliseconds);
    int64_t seconds = value ? secondsOf(*value) : 0;
    return onGameClock ? state().changeTime(seconds) : seconds;
}

int64_t Field::wholeNumber(const Value& value) { return std::abs(value.number()) < largestNumber ? value.integer64() : 0; }

int Field::integer(const Value& value, int most) {
    int64_t number = value.integer64();
    // A number out of range becomes 0 and is not cut to the limit: `storeSmall` turns 10,000,000
    // into 0.
    return number >= -most && number <= most ? int(number) : 0;
}

double Field::number(const Value& value) { return std::abs(value.number()) < largestNumber ? value.number() : 0; }

void Field::storeSmall(void* member, Object* object) {
    auto* value = dynamic_cast<Value*>(object);
    *static_cast<int*>(member) = value ? integer(*value, largestSmall) : 0;
}

void readAll(const Dictionary* data, std::initializer_list<Field> fields) {
    // Without a dictionary every field still takes null, so no member is passed over.
    for (auto& field : fields) field.take(data ? data->object(field.key()) : nullptr);
}

void readPresent(const Dictionary* data, std::initializer_list<Field> fields) {
    if (!data) return;
    for (auto& field : fields) {
        if (auto* object = data->object(field.key()); field.fits(object)) field.take(object);
    }
}

void readFilled(const Dictionary* data, std::initializer_list<Field> fields) {
    if (!data) return;
    for (auto& field : fields) {
        auto* value = data->as<Value>(field.key());
        if (value && !value->text().empty()) field.take(value);
    }
}
