#pragma once

#include "game/ui/layout/CCAniNode.h"

class CommandBase;

/// Base of what an open row of the alliance's settings shows. It is as high as its layout.
class SettingEditor : public CCAniNode {
public:
    SettingEditor() { setAnchorPoint({0, 0}); }

    /// Fills the editor when its row has opened.
    virtual void open() {}
    /// Follows the alliance's record, which may change while the editor is open. What the player has typed stays.
    virtual void followRecord() { open(); }

protected:
    /// Sends a change, and goes on when the server has agreed. Until then nothing can be tapped or typed here that would be lost.
    void save(CommandBase* command, std::function<void(engine::Dictionary* params)> onSaved);
};
