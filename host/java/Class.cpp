/*
 * Builds the definition of a Java class that C++ functions play, and keeps it registered from
 * constructor to destructor. Methods and fields are added to it afterwards. A method is accepted
 * only if its function's types fit its Java signature, compared as one letter per type.
 */
#include "host/java/Class.h"

#include "host/java/Machine.h"
#include "host/java/Registry.h"

#include <fmt/format.h>
#include <stdexcept>

namespace java {

namespace {

/// The first letter of each type in a method's signature, the result's last: "L[IV" for "(Ljava/lang/String;[BI)V".
std::string typesIn(std::string_view signature) {
    std::string types;
    for (size_t i = 0; i < signature.size(); ++i) {
        if (signature[i] == '(' || signature[i] == ')') continue;
        types += signature[i];
        while (signature[i] == '[' && i + 1 < signature.size()) ++i;
        // By now `i` is past the brackets, so an array of objects skips its class name as well:
        // "[Ljava/lang/String;" yields a single "[".
        if (signature[i] == 'L') i = std::min(signature.find(';', i), signature.size());
    }
    return types;
}

}  // namespace

Class::Class(std::string name, std::string parent)
    : m_definition(std::make_shared<Definition>(std::move(name), std::move(parent))) {
    loadGame();
    Registry::shared().add(m_definition);
}

Class::~Class() { Registry::shared().remove(m_definition); }

Class& Class::add(std::string name, std::string signature, bool isStatic, const std::string& types, decltype(Method::run) run) {
    auto expected = typesIn(signature);
    bool isConstructor = name == "<init>";  // void to Java, while its function gives the new object
    if (isConstructor) expected.back() = 'L';
    if (types != expected) {
        throw std::logic_error(
            fmt::format("{}.{}{} is played by a function of other types: {}", m_definition->name, name, signature, types));
    }
    // Shared, since a call holds its method through `shared_from_this`.
    auto method = std::make_shared<Method>();
    method->className = m_definition->name;
    method->name = std::move(name);
    method->signature = std::move(signature);
    // Constructor functions take no object and arrive here as static, yet JNI looks `<init>` up
    // among the methods of objects.
    method->isStatic = isStatic && !isConstructor;
    method->resultType = types.back();
    method->parameterTypes = types.substr(0, types.size() - 1);
    method->run = std::move(run);
    m_definition->methods.push_back(std::move(method));
    return *this;
}

Class& Class::add(Field field) {
    m_definition->fields.push_back(std::make_shared<Field>(std::move(field)));
    return *this;
}

}  // namespace java
