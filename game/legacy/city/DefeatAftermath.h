#pragma once

#include "engine/scene/Node.h"

/// Keeps craters, fires and fallen soldiers in the holder as long as the city burns from a lost defence.
void showDefeatAftermath(engine::Node* holder);
