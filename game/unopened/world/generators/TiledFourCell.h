#pragma once

#include "engine/scene/Node.h"

/// How much each corner of a tile counts when a map is made: the sum says which tile fits.
class TiledFourCell : public engine::Node {
public:
    static TiledFourCell* create() { return engine::make<TiledFourCell>(); }

    int getiLeftTop() const { return m_leftTop; }
    void setiLeftTop(int value) { m_leftTop = value; }
    int getiLeftBottom() const { return m_leftBottom; }
    void setiLeftBottom(int value) { m_leftBottom = value; }
    int getiRightTop() const { return m_rightTop; }
    void setiRightTop(int value) { m_rightTop = value; }
    int getiRightBottom() const { return m_rightBottom; }
    void setiRightBottom(int value) { m_rightBottom = value; }
    int getiTotalNum() const { return m_leftTop + m_leftBottom + m_rightTop + m_rightBottom; }

private:
    int m_leftTop = 0, m_leftBottom = 0, m_rightTop = 0, m_rightBottom = 0;
};
