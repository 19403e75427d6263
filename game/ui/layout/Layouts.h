#pragma once

#include "engine/base/Log.h"
#include "engine/scene/Node.h"

#include <string_view>

namespace CCCommonUtils {

/// Loads a layout that has no owner, see `CCBLoadFile`.
engine::Node* createNode(std::string_view fileName);

/// Finds a part of a layout by name. The screen goes on without one that is missing: an unseen one takes its place.
template <class Holder>
void findPart(const engine::Node* layout, std::string_view name, Holder& part) {
    using Kind = std::remove_reference_t<decltype(*part)>;
    part = layout->find<Kind>(name);
    if (!engine::expect(part, name)) part = engine::make<Kind>();
}

}  // namespace CCCommonUtils
