#include "engine/system/Json.h"

#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <cmath>

namespace engine {

namespace {

std::string_view textOf(const rapidjson::Value& value) { return {value.GetString(), value.GetStringLength()}; }

Object* valueOf(const rapidjson::Value& json) {
    if (json.IsObject()) {
        auto* dictionary = Dictionary::create();
        for (auto& member : json.GetObject()) dictionary->set(textOf(member.name), valueOf(member.value));
        return dictionary;
    }
    if (json.IsArray()) {
        auto* array = Array::create();
        for (auto& element : json.GetArray()) array->add(valueOf(element));
        return array;
    }
    if (json.IsString()) return TextValue::create(textOf(json));
    if (json.IsBool()) return BoolValue::create(json.GetBool());
    if (json.IsInt()) return IntValue::create(json.GetInt());
    if (json.IsInt64()) return LongValue::create(json.GetInt64());
    if (json.IsNumber()) return DoubleValue::create(json.GetDouble());
    return nullptr;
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
        for (auto& element : *array) write(writer, element.get());
        writer.EndArray();
    } else if (auto* flag = dynamic_cast<const BoolValue*>(value)) {
        writer.Bool(flag->value());
    } else if (isExactly<FloatValue>(value) || isExactly<DoubleValue>(value)) {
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

Object* parseJson(std::string_view text) {
    rapidjson::Document document;
    document.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size());  // no depth of nesting can exhaust the stack here
    if (document.HasParseError()) return nullptr;
    return valueOf(document);
}

Dictionary* parseJsonDictionary(std::string_view text) {
    auto* dictionary = dynamic_cast<Dictionary*>(parseJson(text));
    return dictionary ? dictionary : Dictionary::create();
}

int jsonErrorIn(std::string_view text) {
    return rapidjson::Document().Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size()).GetParseError();
}

std::string writeJson(const Object* value) {
    rapidjson::StringBuffer buffer;
    Writer writer(buffer);
    write(writer, value);
    return {buffer.GetString(), buffer.GetSize()};
}

}  // namespace engine
