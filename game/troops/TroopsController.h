#pragma once

#include "engine/base/Values.h"

/// Puts marches together, and the defence of the wall.
class TroopsController : public engine::Object {
public:
    static TroopsController* getInstance();

    /// Takes who stands on the wall.
    void initDefenceData(const engine::Dictionary* defence);
    /// How many soldiers can go on one march.
    int getMaxSoilder() const;

    int m_minSpeed = 0;     // of the slowest soldiers chosen for a march; 0 while there are none
    int m_maxGenerals = 1;  // on one march
    int m_autoType = 0;     // 1: the wall is manned by itself
};
