#pragma once

/// Which views of the forge and of the workshops the player looks at, for those who may not know the views themselves.
namespace ForgeViews {

/// Whether the player looks at a view of the forge.
bool isForgeOpen();
/// Whether the player looks at the view where a kind of queue works, see `QueueType`, and that has opened all the way.
bool isWorkshopShown(int queueType);
/// Shows the player what has been forged: at once in the forge, and else when he has closed all that he is busy with.
void showForged(int itemId);

}  // namespace ForgeViews
