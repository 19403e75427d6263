#pragma once

#include "engine/base/Object.h"

/// The model of the world map and its clock.
class WorldController : public engine::Object {
public:
    static WorldController* getInstance();

    /// Now, in milliseconds of the world clock: marches, fires and shields end on it.
    double getTime() const;
    void resetTime(double serverMilliseconds);

private:
    double m_clockOffset = 0;
};
