/*
 * Clips a label to a room and chooses which part of its text is seen; show sets the text, the
 * room's size and the label's place together.
 */
#include "game/unopened/ui/text/WrittenText.h"

using namespace engine;

WrittenText::WrittenText(bool wraps) : m_wraps(wraps) {
    setAnchorPoint({0, 1});
    if (!wraps) m_label->setWritten();
    m_label->setColor(black);
    addChild(m_label);
}

void WrittenText::setRoom(Size room) {
    m_room = room;
    m_label->setDimensions({m_wraps ? room.width : 0, 0});
    show(m_label->getString(), false);
}

void WrittenText::show(std::string_view text, bool isWriting) {
    m_label->setString(text);
    Size room = m_room, size = m_label->getContentSize();
    float line = m_label->getLineHeight();
    // A room of 50 with lines of 20 shrinks to 40, so no line is cut; one lower than a line stays.
    if (m_wraps && room.height > line) room.height = line * std::floor(room.height / line);
    setContentSize(room);
    if (m_wraps) {
        // While writing, the end stays in sight and the beginning is clipped.
        bool overflows = isWriting && size.height > room.height;
        m_label->setAnchorPoint({0, overflows ? 0.f : 1.f});
        m_label->setPosition(0, overflows ? 0 : room.height);
    } else {
        size_t seen = isWriting ? text.size() : 0;
        m_label->setAnchorPoint({0, 0.5f});
        m_label->setPosition(m_label->getBlock().scrolledTo(seen, room.width), room.height / 2);
    }
}
