#include "game/lord/UploadImageController.h"

#include "game/base/PlayerObjects.h"

UploadImageController* UploadImageController::shared() { return PlayerObjects::get<UploadImageController>(); }
