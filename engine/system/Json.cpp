/*
 * Turns JSON text into the engine's value objects and back. Reading is driven by the parser, which
 * reports what it meets to a Builder; that keeps a stack of the containers still open and adds a
 * new value to the innermost one. Writing walks the values by recursion and picks the JSON form by
 * their type. A parse error, too deep nesting included, makes `parseJson` return null, whatever
 * was built until then.
 */
#include "engine/system/Json.h"

#include <cmath>
#include <rapidjson/encodedstream.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

namespace engine {

namespace {

/// Makes the value while the parser goes through the text. Neither of them calls itself, so that no nesting exhausts the stack.
class Builder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Builder> {
public:
    Object* result() const { return m_result; }

    bool Null() { return add(nullptr); }
    bool Bool(bool flag) { return add(BoolValue::create(flag)); }
    bool Int(int number) { return add(IntValue::create(number)); }
    bool Int64(int64_t number) { return add(LongValue::create(number)); }
    // Unsigned numbers take the narrowest type that holds them: 3000000000 is beyond INT32_MAX and
    // becomes a LongValue, and what exceeds INT64_MAX becomes a double, which may lose its last
    // digits.
    bool Uint(unsigned number) { return number <= INT32_MAX ? Int(int(number)) : Int64(number); }
    bool Uint64(uint64_t number) { return number <= INT64_MAX ? Int64(int64_t(number)) : Double(double(number)); }
    bool Double(double number) { return add(DoubleValue::create(number)); }
    bool String(const char* text, size_t length, bool) { return add(TextValue::create({text, length})); }

    bool StartObject() { return open({Dictionary::create(), nullptr, {}}); }
    bool Key(const char* text, size_t length, bool) {
        m_open.back().key.assign(text, length);
        return true;
    }
    bool EndObject(size_t) { return close(); }
    bool StartArray() { return open({nullptr, Array::create(), {}}); }
    bool EndArray(size_t) { return close(); }

private:
    struct Container {  // one of the two
        Dictionary* dictionary;
        Array* array;
        std::string key;  // of the member that comes next
    };

    bool add(Object* value) {
        if (m_open.empty()) m_result = value;
        else if (auto& [dictionary, array, key] = m_open.back(); dictionary) dictionary->set(key, value);
        else array->add(value);
        return true;
    }
    bool open(Container container) {
        // Added before it is pushed, while the top of the stack is still its parent; the other way
        // round it would be put into itself. Returning false makes the parser stop with an error,
        // which happens at the 101st open container.
        add(container.dictionary ? static_cast<Object*>(container.dictionary) : container.array);
        m_open.push_back(std::move(container));
        return m_open.size() <= deepestNesting;
    }
    bool close() {
        m_open.pop_back();
        return true;
    }

    Object* m_result = nullptr;
    std::vector<Container> m_open;
};

int parse(std::string_view text, Builder& builder) {
    // This stream goes by the size, so the text needs no zero at its end. The encoded stream
    // around it skips a UTF-8 byte order mark.
    rapidjson::MemoryStream bytes(text.data(), text.size());
    rapidjson::EncodedInputStream<rapidjson::UTF8<>, rapidjson::MemoryStream> letters(bytes);
    return rapidjson::Reader().Parse<rapidjson::kParseIterativeFlag>(letters, builder).Code();
}

using Writer = rapidjson::Writer<rapidjson::StringBuffer>;

void write(Writer& writer, std::string_view text) { writer.String(text.data(), rapidjson::SizeType(text.size())); }

void write(Writer& writer, const Object* value) {
    if (auto* dictionary = dynamic_cast<const Dictionary*>(value)) {
        writer.StartObject();
        for (auto& [key, member] : *dictionary) {
            writer.Key(key.data(), rapidjson::SizeType(key.size()));
            write(writer, member.get());
        }
        writer.EndObject();
    } else if (auto* array = dynamic_cast<const Array*>(value)) {
        writer.StartArray();
        for (size_t i = 0; i < array->size(); ++i) write(writer, array->object(i));  // a loop would end at a null
        writer.EndArray();
    } else if (auto* flag = dynamic_cast<const BoolValue*>(value)) {
        writer.Bool(flag->value());
    } else if (isExactly<FloatValue>(value) || isExactly<DoubleValue>(value)) {
        // JSON has no infinity or NaN, and the writer would put down nothing for them, leaving a
        // key without its value. Numbers are handled ahead of the general Value below, which would
        // write them in quotes.
        double number = static_cast<const Value*>(value)->number();
        if (std::isfinite(number)) writer.Double(number);
        else writer.Null();
    } else if (isExactly<IntValue>(value) || isExactly<LongValue>(value)) {
        writer.Int64(static_cast<const Value*>(value)->integer64());
    } else if (auto* other = dynamic_cast<const Value*>(value)) {
        write(writer, other->text());
    } else {
        writer.Null();
    }
}

}  // namespace

// The valid text "null" gives a null pointer as well; jsonErrorIn tells the two cases apart.
Object* parseJson(std::string_view text) {
    Builder builder;
    return parse(text, builder) == 0 ? builder.result() : nullptr;
}

Dictionary* parseJsonDictionary(std::string_view text) {
    auto* dictionary = dynamic_cast<Dictionary*>(parseJson(text));
    return dictionary ? dictionary : Dictionary::create();
}

int jsonErrorIn(std::string_view text) {
    Builder builder;
    return parse(text, builder);
}

std::string writeJson(const Object* value) {
    rapidjson::StringBuffer buffer;
    Writer writer(buffer);
    write(writer, value);
    return {buffer.GetString(), buffer.GetSize()};
}

}  // namespace engine
