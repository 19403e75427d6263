#pragma once

#include "engine/base/Object.h"

/// Downloads packs of pictures and sounds when they are first needed.
class DynamicResourceController : public engine::Object {
public:
    static DynamicResourceController* getInstance();

    /// Whether the map between kingdoms is here. If not, its download begins.
    bool checkServerFightResource();
    /// Whether it is still on its way.
    bool isServerFightResourceLoading() const;
};
