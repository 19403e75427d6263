/*
 * Passes the game's calls on to the Java client, and turns parameters into Java objects on the
 * way. For a log-in or a command, each dictionary or array gets a container made in Java and hands
 * over its values one by one; an inner container is filled before it is put into the outer one.
 * Where Java yields no outermost container, nothing is sent.
 */
#include "game/net/SocketClient.h"

#include "game/base/java/JavaCall.h"
#include "game/net/ServerText.h"

using namespace engine;

namespace SocketClient {

namespace {

constexpr auto client = "org/jor/Qo/Net";

// What the client sends: each value keeps its kind on the wire.
struct SFSObject : JavaObject {
    using JavaObject::JavaObject;
    static constexpr std::string_view signature = "Lcom/smartfoxserver/v2/entities/data/ISFSObject;";
};
struct SFSArray : JavaObject {
    using JavaObject::JavaObject;
    static constexpr std::string_view signature = "Lcom/smartfoxserver/v2/entities/data/ISFSArray;";
};
struct IntCollection : JavaObject {
    using JavaObject::JavaObject;
    static constexpr std::string_view signature = "Ljava/util/Collection;";
};

// Declared ahead because containers nest: handOver calls these two, and they call it for each
// value.
std::optional<SFSObject> dicionaryToSFSObject(const Dictionary* dictionary);
std::optional<SFSArray> arrayToSFSArray(const Array* array);

std::optional<IntCollection> toCollection(const IntArray* array) {
    auto collection = callJava<IntCollection>(client, "getIntArray");
    if (!collection) return collection;
    for (auto& element : *array) {
        auto* number = dynamic_cast<IntValue*>(element.get());
        // An element that is no IntValue is left out without a warning, and those after it move
        // up.
        if (number) callJava(client, "addToIntArray", *collection, number->value());
    }
    return collection;
}

/// Hands a value to the method of its kind, which is `putInt(key, 5)` in a dictionary and `addInt(5)` in an array.
/// False for a kind that the client doesn't know.
template <class... Key>
bool handOver(const JavaObject& container, const std::string& verb, const Object* value, const Key&... key) {
    // True says that the kind is known, not that Java has taken the value.
    auto call = [&](const char* kind, const auto& converted) {
        container.call((verb + kind).c_str(), key..., converted);
        return true;
    };
    // An inner container that Java couldn't make is left out, yet counts as handed over: its kind
    // is known, so the warning about unknown objects would mislead.
    auto callWith = [&](const char* kind, const auto& object) { return !object || call(kind, *object); };

    // Texts that count as numbers, such as "1.7E12", go out as texts, character for character.
    if (isText(value)) return call("UtfString", static_cast<const Value*>(value)->text());
    if (auto* number = dynamic_cast<const IntValue*>(value)) return call("Int", number->value());
    if (auto* flag = dynamic_cast<const BoolValue*>(value)) return call("Bool", flag->value());
    if (auto* number = dynamic_cast<const LongValue*>(value)) return call("Long", number->value());
    if (auto* number = dynamic_cast<const FloatValue*>(value)) return call("Float", number->value());
    if (auto* inner = dynamic_cast<const Dictionary*>(value)) return callWith("SFSObject", dicionaryToSFSObject(inner));
    // Asked before Array, so that integers go out as one IntArray even where their array passes
    // for an Array, too.
    if (auto* numbers = dynamic_cast<const IntArray*>(value)) return callWith("IntArray", toCollection(numbers));
    if (auto* array = dynamic_cast<const Array*>(value)) return callWith("SFSArray", arrayToSFSArray(array));
    return false;
}

std::optional<SFSObject> dicionaryToSFSObject(const Dictionary* dictionary) {
    auto object = callJava<SFSObject>(client, "getSFSObject");
    // Without a dictionary the object stays empty, so a command without parameters still goes out.
    if (!object || !dictionary) return object;
    for (auto& [key, value] : *dictionary) {
        if (!handOver(*object, "put", value, key)) logWarning("dicionaryToSFSObject: unknown object for {}", key);
    }
    return object;
}

std::optional<SFSArray> arrayToSFSArray(const Array* array) {
    auto result = callJava<SFSArray>(client, "getSFSArray");
    if (!result) return result;
    for (auto& value : *array) {
        if (!handOver(*result, "add", value)) logWarning("arrayToSFSArray: unknown object in SFSArray");
    }
    return result;
}

}  // namespace

// No result from Java counts as no connection.
bool isConnected() { return callJava<bool>(client, "isConnected").value_or(false); }
bool isNetWorkOK() { return callJava<bool>(client, "isNetWorkOK").value_or(false); }
void connect(std::string_view host, int port, std::string_view zone) {
    if (!callJava(client, "connect", host, port, zone)) logError("Nobody gets in: the app has no {}.connect that works", client);
}
void disconnect() { callJava(client, "disconnect"); }

void login(const Dictionary* params, std::string_view user, std::string_view password) {
    if (auto object = dicionaryToSFSObject(params)) callJava(client, "login", *object, user, password);
}

void logout() { callJava(client, "logout"); }

void send(std::string_view command, const Dictionary* params) {
    // Recorded before the conversion, so the name is noted even when no object can be made and
    // nothing goes out.
    callJava("org/jor/Qo/Jni", "recordCmd", command);
    if (auto object = dicionaryToSFSObject(params)) callJava(client, "send", command, *object);
}

}  // namespace SocketClient
