#pragma once

#include "engine/draw/ClippingNode.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"

#include <string_view>

/// A text of which only what fits a rectangle shows, in whole lines: its beginning, or its end while it is written. It stands by
/// its upper left corner.
class WrittenText : public engine::ClippingNode {
public:
    explicit WrittenText(bool wraps);

    void setRoom(engine::Size room);
    void show(std::string_view text, bool isWriting);
    engine::Label* getLabel() const { return m_label; }

private:
    CCSafeObject<engine::Label> m_label = engine::Label::create({}, "arial");
    engine::Size m_room;
    bool m_wraps;
};
