#include "game/lord/UploadImageController.h"

#include "game/app/PlayerObjects.h"

UploadImageController* UploadImageController::shared() { return PlayerObjects::get<UploadImageController>(); }
