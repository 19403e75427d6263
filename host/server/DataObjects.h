#pragma once

#include "engine/base/Values.h"
#include "host/java/Class.h"

/// What the game packs the parameters of a command into. Each value keeps the kind it was put in as.
struct DataObject : java::Object {
    DataObject();
    std::string toString() const override;  // JSON
    engine::Ref<engine::Dictionary> values = engine::Dictionary::create();
};

struct DataArray : java::Object {
    DataArray();
    std::string toString() const override;  // JSON
    engine::Ref<engine::Array> values = engine::Array::create();
};

struct IntCollection : java::Object {
    IntCollection() : Object("java/util/ArrayList") {}
    engine::Ref<engine::IntArray> values = engine::IntArray::create();
};

/// The Java classes of `DataObject` and `DataArray`.
class DataClasses {
public:
    DataClasses();

private:
    template <class T>
    void add(const std::string& kind, const std::string& signature);

    java::Class m_object;
    java::Class m_array;
};
