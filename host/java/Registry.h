#pragma once

#include "host/java/Class.h"

#include <mutex>
#include <unordered_map>

namespace java {

/// The object that stands for a class itself.
class ClassObject final : public Object {
public:
    explicit ClassObject(std::string name) : Object("java/lang/Class"), name(std::move(name)) {}
    std::string toString() const override { return "class " + name; }

    const std::string name;
};

/// All classes that are defined at present.
class Registry {
public:
    static Registry& shared();

    void add(std::shared_ptr<Class::Definition> definition);
    void remove(const std::shared_ptr<Class::Definition>& definition);

    /// The class of a name, or null when nobody has defined it.
    std::shared_ptr<ClassObject> find(const std::string& name);
    /// What stands for a class, defined or not.
    std::shared_ptr<ClassObject> classObject(const std::string& name);
    std::string parentOf(const std::string& name);
    bool isA(std::string name, const std::string& ancestor);

    Method* findMethod(std::string className, std::string_view name, std::string_view signature, bool isStatic);
    Field* findField(std::string className, std::string_view name, std::string_view signature, bool isStatic);

private:
    Registry();
    template <class Member>
    Member* findMember(std::string className, std::string_view name, std::string_view signature, bool isStatic,
                       std::vector<std::shared_ptr<Member>> Class::Definition::*members);

    std::recursive_mutex m_mutex;
    // By name. Several may play parts of one class: the latest is asked first.
    std::unordered_map<std::string, std::vector<std::shared_ptr<Class::Definition>>> m_definitions;
    std::unordered_map<std::string, std::shared_ptr<ClassObject>> m_classObjects;
};

}  // namespace java
