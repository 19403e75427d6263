#pragma once

/// Has the sheets that many screens share read while the player looks about him, so that the first screen he opens need not wait
/// for its pictures.
void readSharedSheets();
