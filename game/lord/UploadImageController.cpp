#include "game/lord/UploadImageController.h"

UploadImageController* UploadImageController::shared() {
    static UploadImageController controller;
    return &controller;
}
