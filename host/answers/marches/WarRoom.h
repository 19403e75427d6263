#pragma once

#include "host/answers/marches/March.h"

/// A rally or an attack with both its sides, as the alliance's war room shows it.
engine::Dictionary* describeWar(const March& march);
