#include "host/server/DataObjects.h"

#include "engine/system/Json.h"

namespace {

constexpr auto objectClass = "com/smartfoxserver/v2/entities/data/ISFSObject";
constexpr auto arrayClass = "com/smartfoxserver/v2/entities/data/ISFSArray";

template <class T>
const T& unpacked(const T& value) {
    return value;
}
template <std::derived_from<java::Object> T>
engine::Object* unpacked(const std::shared_ptr<T>& object) {
    return object ? object->values.get() : nullptr;
}

std::string typeOf(const char* className) { return std::string("L") + className + ";"; }

}  // namespace

DataObject::DataObject() : Object(objectClass) {}
std::string DataObject::toString() const { return engine::writeJson(values); }

DataArray::DataArray() : Object(arrayClass) {}
std::string DataArray::toString() const { return engine::writeJson(values); }

DataClasses::DataClasses() : m_object(objectClass), m_array(arrayClass) {
    add<int>("Int", "I");
    add<bool>("Bool", "Z");
    add<int64_t>("Long", "J");
    add<float>("Float", "F");
    add<std::string>("UtfString", "Ljava/lang/String;");
    add<std::shared_ptr<DataObject>>("SFSObject", typeOf(objectClass));
    add<std::shared_ptr<DataArray>>("SFSArray", typeOf(arrayClass));
    add<std::shared_ptr<IntCollection>>("IntArray", "Ljava/util/Collection;");
}

template <class T>
void DataClasses::add(const std::string& kind, const std::string& signature) {
    m_object.method("put" + kind, "(Ljava/lang/String;" + signature + ")V",
                    [](DataObject& self, std::string key, T value) { self.values->set(key, unpacked(value)); });
    m_array.method("add" + kind, "(" + signature + ")V", [](DataArray& self, T value) { self.values->add(unpacked(value)); });
}
