#pragma once

#include "host/java/Values.h"

#include <fmt/format.h>
#include <functional>
#include <span>

namespace java {

struct Method : std::enable_shared_from_this<Method> {
    std::string className;
    std::string name;
    std::string signature;
    bool isStatic = true;
    std::string parameterTypes;  // the first letter of each, as in the signature
    char resultType = 'V';
    std::function<Value(Object* self, std::span<const Value> arguments)> run;
};

struct Field {
    std::string name;
    std::string signature;
    bool isStatic = true;
    std::function<Value(Object* self)> get;
    std::function<void(Object* self, const Value& value)> set;
};

/// Whether a C++ type stands for just one type of Java's.
template <class T>
inline constexpr bool isNamedInJava = std::is_void_v<T> || std::is_arithmetic_v<std::decay_t<T>> ||
                                      std::same_as<std::decay_t<T>, std::string> || std::same_as<std::decay_t<T>, const char*>;

/// A Java class played by C++ code for as long as this object lives:
///
///     java::Class device("org/vantor/ext/Device");
///     device.method("getMacId", [] { return "02:00"; });
///
/// Defining a class again adds to it, and what was defined last is found first: a test replaces one method and leaves the rest.
class Class {
public:
    explicit Class(std::string name, std::string parent = "java/lang/Object");
    ~Class();
    Class(const Class&) = delete;

    /// Adds a static method. A function whose first parameter is a reference to an `Object` is a method of such objects.
    template <class Function>
    Class& method(std::string name, std::string signature, Function function) {
        return add(std::move(name), std::move(signature), std::function(std::move(function)));
    }
    /// Adds a method where the function's own types say what Java calls them: numbers, truth values and texts.
    template <class Function>
    Class& method(std::string name, Function function) {
        std::function typed(std::move(function));
        return add(std::move(name), signatureOf(typed), std::move(typed));
    }
    /// The function makes the new object: `constructor("(I)V", [](int size) { return std::make_shared<Buffer>(size); })`.
    template <class Function>
    Class& constructor(std::string signature, Function function) {
        return method("<init>", std::move(signature), std::move(function));
    }
    /// A static field that stands for a C++ variable.
    template <class T>
    Class& field(std::string name, std::string signature, T* variable) {
        return add(Field{std::move(name), std::move(signature), true, [=](Object*) { return Conversion<T>::toJava(*variable); },
                         [=](Object*, const Value& value) { *variable = Conversion<T>::toCpp(value); }});
    }
    /// A field of objects that stands for a C++ member.
    template <class Owner, class T>
    Class& field(std::string name, std::string signature, T Owner::*member) {
        return add(
            Field{std::move(name), std::move(signature), false,
                  [=](Object* self) { return Conversion<T>::toJava(dynamic_cast<Owner&>(*self).*member); },
                  [=](Object* self, const Value& value) { dynamic_cast<Owner&>(*self).*member = Conversion<T>::toCpp(value); }});
    }

    /// A field of objects that stands for a number, a truth value or a text, whose type says what Java calls it.
    template <class Owner, class T>
    Class& field(std::string name, T Owner::*member) {
        static_assert(isNamedInJava<T>, "arrays and objects need a signature");
        return field(std::move(name), Conversion<T>::signature, member);
    }

    struct Definition {
        std::string name;
        std::string parent;
        std::vector<std::shared_ptr<Method>> methods;
        std::vector<std::shared_ptr<Field>> fields;
    };

private:
    template <class Result, class... Arguments>
    Class& add(std::string name, std::string signature, std::function<Result(Arguments...)> function) {
        auto run = [function = std::move(function)](Object*, std::span<const Value> arguments) {
            return call<Result, Arguments...>(function, arguments, std::index_sequence_for<Arguments...>());
        };
        return add(std::move(name), std::move(signature), true, typesOf<Result, Arguments...>(), std::move(run));
    }
    template <class Result, std::derived_from<Object> Self, class... Arguments>
    Class& add(std::string name, std::string signature, std::function<Result(Self&, Arguments...)> function) {
        auto run = [function = std::move(function)](Object* self, std::span<const Value> arguments) {
            auto bound = [&](Arguments... values) -> Result {
                return function(dynamic_cast<Self&>(*self), std::forward<Arguments>(values)...);
            };
            return call<Result, Arguments...>(bound, arguments, std::index_sequence_for<Arguments...>());
        };
        return add(std::move(name), std::move(signature), false, typesOf<Result, Arguments...>(), std::move(run));
    }
    template <class Result, class... Arguments, class Function, size_t... index>
    static Value call(const Function& function, std::span<const Value> arguments, std::index_sequence<index...>) {
        if constexpr (std::is_void_v<Result>) {
            function(Conversion<std::decay_t<Arguments>>::toCpp(arguments[index])...);
            return {};
        } else {
            return Conversion<std::decay_t<Result>>::toJava(
                function(Conversion<std::decay_t<Arguments>>::toCpp(arguments[index])...));
        }
    }
    template <class Result, class... Arguments>
    static std::string signatureOf(const std::function<Result(Arguments...)>&) {
        static_assert((isNamedInJava<Result> && ... && isNamedInJava<Arguments>), "arrays and objects need a signature");
        return fmt::format("({}){}", (std::string() + ... + Conversion<std::decay_t<Arguments>>::signature),
                           Conversion<std::decay_t<Result>>::signature);
    }
    template <class Result, std::derived_from<Object> Self, class... Arguments>
    static std::string signatureOf(const std::function<Result(Self&, Arguments...)>&) {
        return signatureOf(std::function<Result(Arguments...)>());
    }
    /// The parameters' types, then the result's.
    template <class Result, class... Arguments>
    static std::string typesOf() {
        return {*Conversion<std::decay_t<Arguments>>::signature..., *Conversion<std::decay_t<Result>>::signature};
    }
    Class& add(std::string name, std::string signature, bool isStatic, const std::string& types, decltype(Method::run) run);
    Class& add(Field field);

    std::shared_ptr<Definition> m_definition;
};

}  // namespace java
