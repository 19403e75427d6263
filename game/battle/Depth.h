#pragma once

/// The z of what stands on the battle's field: the lower on the screen, the further in front.
inline int depthAt(float y) { return int(9999 - y); }
