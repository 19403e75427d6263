#pragma once

/// Reads the sheets that many screens share, in the background: the first screen that the player opens need not wait for its
/// pictures.
void readSharedSheets();
