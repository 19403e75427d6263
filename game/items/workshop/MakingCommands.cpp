#include "game/items/workshop/MakingCommands.h"

#include "game/buildings/queues/QueueCommands.h"
#include "game/items/ToolController.h"

using namespace engine;

void ToolCreateCommand::handleSuccess(Dictionary* params) { tools().retMakeTool(params); }

void ToolQueueAddCommand::handleSuccess(Dictionary* params) { tools().endAddMakeToolQueue(params); }

void ToolQueueCancelCommand::handleSuccess(Dictionary* params) { tools().endCancelMakeTool(params); }

void ToolHavestCommand::handleSuccess(Dictionary* params) { tools().retGetMakeTool(params); }

/// Asks what the queue holds: the game has emptied it ahead of the reply, and only the server knows.
void ToolHavestCommand::handleRefusal(Dictionary*) { (new QueueRefreshCommand)->sendAndRelease(); }
