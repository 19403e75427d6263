/*
 * Stores class definitions by name and resolves methods and fields by climbing from a class
 * through its parents to java/lang/Object, whose parent is the empty string that ends the walk.
 * The mutex is recursive because find and findMember call other locking methods while they hold
 * it. Member lookups return plain pointers that own nothing, so a definition must stay alive while
 * its members are in use.
 */
#include "host/java/Registry.h"

namespace java {

Registry& Registry::shared() {
    static auto& registry = *new Registry;  // outlives every class, also those that the program's end destroys
    return registry;
}

Registry::Registry() {
    auto object = std::make_shared<Class::Definition>("java/lang/Object");
    auto toString = std::make_shared<Method>();
    toString->className = object->name;
    toString->name = "toString";
    toString->signature = "()Ljava/lang/String;";
    toString->isStatic = false;
    toString->resultType = 'L';
    // The call is virtual, so a subclass's own toString answers through this one entry.
    toString->run = [](Object* self, std::span<const Value>) { return Conversion<std::string>::toJava(self->toString()); };
    object->methods.push_back(toString);
    add(object);
    for (auto* name : {"java/lang/String", "java/lang/Class", "java/lang/RuntimeException"}) {
        add(std::make_shared<Class::Definition>(name, object->name));
    }
}

void Registry::add(std::shared_ptr<Class::Definition> definition) {
    std::lock_guard lock(m_mutex);
    m_definitions[definition->name].push_back(definition);
}

void Registry::remove(const std::shared_ptr<Class::Definition>& definition) {
    std::lock_guard lock(m_mutex);
    auto found = m_definitions.find(definition->name);
    std::erase(found->second, definition);
    // Dropping the empty entry lets find report the class as undefined again and keeps front() in
    // parentOf valid.
    if (found->second.empty()) m_definitions.erase(found);
}

std::shared_ptr<ClassObject> Registry::find(const std::string& name) {
    std::lock_guard lock(m_mutex);
    // Array names count as classes without a definition.
    return m_definitions.contains(name) || name.starts_with('[') ? classObject(name) : nullptr;
}

std::shared_ptr<ClassObject> Registry::classObject(const std::string& name) {
    std::lock_guard lock(m_mutex);
    auto& object = m_classObjects[name];
    if (!object) object = std::make_shared<ClassObject>(name);
    return object;
}

std::string Registry::parentOf(const std::string& name) {
    std::lock_guard lock(m_mutex);
    if (name == "java/lang/Object") return "";
    auto found = m_definitions.find(name);
    // An undefined class counts as a child of Object. Among several definitions the earliest
    // decides the parent, whereas findMember asks the latest first.
    return found == m_definitions.end() ? "java/lang/Object" : found->second.front()->parent;
}

// With "a/B" undefined, asking whether it is a java/lang/Object steps once to Object and gives
// true; asking for java/lang/String steps on to the empty name and gives false.
bool Registry::isA(std::string name, const std::string& ancestor) {
    while (!name.empty() && name != ancestor) name = parentOf(name);
    return !name.empty();
}

template <class Member>
Member* Registry::findMember(std::string className, std::string_view name, std::string_view signature, bool isStatic,
                             std::vector<std::shared_ptr<Member>> Class::Definition::*members) {
    std::lock_guard lock(m_mutex);
    for (; !className.empty(); className = parentOf(className)) {
        auto found = m_definitions.find(className);
        // The loop step still runs here, so an undefined class goes on to inherit Object's
        // toString.
        if (found == m_definitions.end()) continue;
        auto& definitions = found->second;
        for (auto definition = definitions.rbegin(); definition != definitions.rend(); ++definition) {
            auto& candidates = (**definition).*members;
            for (auto member = candidates.rbegin(); member != candidates.rend(); ++member) {
                if ((*member)->isStatic == isStatic && (*member)->name == name && (*member)->signature == signature)
                    return member->get();
            }
        }
    }
    return nullptr;
}

Method* Registry::findMethod(std::string className, std::string_view name, std::string_view signature, bool isStatic) {
    return findMember(std::move(className), name, signature, isStatic, &Class::Definition::methods);
}

Field* Registry::findField(std::string className, std::string_view name, std::string_view signature, bool isStatic) {
    return findMember(std::move(className), name, signature, isStatic, &Class::Definition::fields);
}

}  // namespace java
