#pragma once

#include "game/ui/layout/CCAniNode.h"

/// A layout that fades in where an alliance builds, and fades out and leaves when that is over.
class AAreaBuildCCB : public CCAniNode {
public:
    static AAreaBuildCCB* create() { return engine::make<AAreaBuildCCB>(); }
    void setCCBName(std::string_view name) { setLayout(name); }
    void OnPlayOver();

private:
    void onEnter() override;
    void OnRemoveSelf() { removeFromParent(); }
};
