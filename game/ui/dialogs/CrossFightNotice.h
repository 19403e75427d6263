#pragma once

/// True, with a dialog that says so, while the player fights in another kingdom and most things are barred.
bool tellIfInCrossFight();
