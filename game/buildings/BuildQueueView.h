#pragma once

#include "engine/scene/Node.h"
#include "game/base/NotBuilt.h"

#include <string_view>

/// A row that shows one march or another queue of the world map.
class BuildQueueView : public engine::Node {
public:
    /// What its speed-up is paid with.
    enum class Pays { Items, WinPoints };

    static BuildQueueView* create(int queueId, int queueType, Pays pays = Pays::Items) {
        return notBuilt("show a march in a row");
    }
    /// Its button, whatever the name: the tutorial points there.
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("find the button of a march"); }
};
