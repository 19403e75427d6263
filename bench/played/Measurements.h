#pragma once

#include "engine/system/Clock.h"

namespace engine {
class Window;
}

/// What is measured in a whole game. Each prints its lines.
namespace bench {

void measureCity(engine::Window& window);
void measureReplay(engine::Window& window);
void measureWorld(engine::Window& window);
void measureMailbox(engine::Window& window);
void measureLogIns(engine::Window& window);
void measureScreens(engine::Window& window);
void measureGrowth(engine::Window& window);

/// What the main thread has used until now.
inline double processorMilliseconds() { return engine::secondsWorked() * 1000; }

}  // namespace bench
