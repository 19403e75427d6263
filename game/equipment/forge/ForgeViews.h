#pragma once

/// Which views of the forge and of the workshops the player looks at, for those who may not know the views themselves.
namespace ForgeViews {

/// Whether he looks at one of the forge's.
bool isForgeOpen();
/// Whether he looks at the one where a kind of queue works, see `QueueType`, and it has opened all the way.
bool isWorkshopShown(int queueType);
/// Shows him what has been forged: at once in the forge, and when he has closed all else that he is busy with.
void showForged(int itemId);

}  // namespace ForgeViews
