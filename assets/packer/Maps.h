#pragma once

#include "assets/packer/Output.h"

namespace packer {

/// Makes the ground of the world map. Its files have more than a million tiles each, and so are not kept among the sources.
void makeMaps(Output& output);

}  // namespace packer
