#pragma once

namespace bench {

/// Gives the measured game its assets and an empty place to write to, and keeps its log quiet.
void arrangeSurroundings();

}  // namespace bench
