#include "game/models/Fields.h"

#include "game/models/GlobalData.h"

using namespace engine;

bool Field::isPlain(const Object* object) {
    auto* value = dynamic_cast<const Value*>(object);
    return value && value->isPlain();
}

int64_t Field::wholeSeconds(Object* milliseconds, bool onGameClock) {
    auto* value = dynamic_cast<Value*>(milliseconds);
    int64_t seconds = value ? wholeNumber(*value) / 1000 : 0;
    return onGameClock ? GlobalData::shared()->changeTime(seconds) : seconds;
}

int64_t Field::wholeNumber(const Value& value) {
    double number = value.number();  // servers write large numbers as "1.5E10"
    return std::abs(number) < 0x1p53 ? int64_t(number) : value.integer64();
}

void readAll(const Dictionary* data, std::initializer_list<Field> fields) {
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
