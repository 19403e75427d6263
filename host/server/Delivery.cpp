/*
 * Turns a reply or push into the form the game takes, a dictionary of command and params, and
 * passes it to the exported response function. Normally `built` walks the message and makes
 * exported calls for its containers and values. While a shortcut lives, `asTexts` copies the
 * message into one tree that is handed over whole. Both ways write plain values through
 * `onTheLine`, so they agree on the texts.
 */
#include "host/server/Delivery.h"

#include "game/net/JavaExports.h"
#include "game/net/ServerText.h"
#include "host/java/Machine.h"

#include <charconv>
#include <cmath>

using namespace engine;

namespace {

// Counts rather than flags, so that guards can nest: a setting ends with the last of them. They
// have no lock, so guards and deliveries belong on one thread.
int shortcuts = 0, sendersOfDoubles = 0;

/// A double as Java writes it from ten millions on.
std::string scientific(double number) {
    char digits[64];
    std::string_view text(digits, std::to_chars(digits, std::end(digits), number, std::chars_format::scientific).ptr);
    // Relies on a size of at least 1e7, which gives a positive exponent: 1e7 is written "1e+07",
    // splits into "1" and "07", and leaves as "1.0E7".
    size_t exponent = text.find("e+");
    std::string mantissa(text.substr(0, exponent));
    if (mantissa.find('.') == mantissa.npos) mantissa += ".0";
    return mantissa + "E" + std::to_string(intOf(text.substr(exponent + 2)));
}

std::string onTheLine(const Value& value) {
    // A text is never asked for its number, so long digits in a text stay as they are. For a
    // sender of doubles 12000000 becomes "1.2E7", while 9999999 stays.
    bool isLarge = !isText(&value) && std::abs(value.number()) >= 1e7;
    return sendersOfDoubles > 0 && isLarge ? scientific(value.number()) : value.text();
}

jlong built(const Dictionary& dictionary);
jlong built(const Array& array);

/// Adds a value to a container as Java does: in a dictionary at a key, in an array at the end. What is no container travels
/// as text.
template <class AddObject, class AddText, class... Key>
void add(AddObject addObject, AddText addText, jlong container, const Object* value, const Key&... key) {
    // A null passes none of the three casts, so nothing is added for it. An inner container is
    // complete before it is added, as `built` runs first, as an argument.
    if (auto* dictionary = dynamic_cast<const Dictionary*>(value))
        java::callNative(addObject, container, key..., built(*dictionary));
    else if (auto* array = dynamic_cast<const Array*>(value)) java::callNative(addObject, container, key..., built(*array));
    else if (auto* plain = dynamic_cast<const Value*>(value)) java::callNative(addText, container, key..., onTheLine(*plain));
}

jlong built(const Dictionary& dictionary) {
    jlong result = java::callNative(Java_org_jor_Qo_Net_nativeCCDictionary);
    for (auto& [key, value] : dictionary) {
        add(Java_org_jor_Qo_Net_nativeAddCCObjectToCCDictionary, Java_org_jor_Qo_Net_nativeAddStringToCCDictionary, result, value,
            key);
    }
    return result;
}

jlong built(const Array& array) {
    jlong result = java::callNative(Java_org_jor_Qo_Net_nativeCCArray);
    for (auto& value : array) {
        add(Java_org_jor_Qo_Net_nativeAddCCObjectToCCArray, Java_org_jor_Qo_Net_nativeAddStringToCCArray, result, value);
    }
    return result;
}

/// What `built` comes to, without a call for each value.
Object* asTexts(const Object* value) {
    if (auto* dictionary = dynamic_cast<const Dictionary*>(value)) {
        auto* result = Dictionary::create();
        for (auto& [key, element] : *dictionary)
            if (auto* texts = asTexts(element)) result->set(key, texts);
        return result;
    }
    if (auto* array = dynamic_cast<const Array*>(value)) {
        auto* result = Array::create();
        for (auto& element : *array)
            if (auto* texts = asTexts(element)) result->add(texts);
        return result;
    }
    auto* plain = dynamic_cast<const Value*>(value);
    // The loops above skip an element that gives null, just as `add` leaves it out.
    if (!plain) return nullptr;
    auto* text = serverText(onTheLine(*plain));
    text->releaseAtFrameEnd();
    return text;
}

jlong builtAtOnce(const Dictionary& dictionary) {
    auto* result = asTexts(&dictionary);
    result->retain();  // as Java's reference, which the game takes over
    return reinterpret_cast<jlong>(result);
}

}  // namespace

void deliver(const std::string& name, Dictionary* params) {
    auto* message = Dictionary::create();
    message->set("cmd", name);
    message->set("params", params);
    java::callNative(Java_org_jor_Qo_Net_nativeOnResponse, shortcuts > 0 ? builtAtOnce(*message) : built(*message));
}

DeliveryShortcut::DeliveryShortcut() { ++shortcuts; }
DeliveryShortcut::~DeliveryShortcut() { --shortcuts; }

LargeNumbersAsDoubles::LargeNumbersAsDoubles() { ++sendersOfDoubles; }
LargeNumbersAsDoubles::~LargeNumbersAsDoubles() { --sendersOfDoubles; }
