#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// A node as large as the window, placed by its lower left corner.
class Layer : public Node {
public:
    static Layer* create() { return make<Layer>(); }
    Layer();
};

/// The root of what is shown. It takes loose children and can itself be moved.
class Scene : public Layer {
public:
    static Scene* create() { return make<Scene>(); }
};

}  // namespace engine
