/*
 * Turns each controller's single instance into a reference, so that callers need not fetch and
 * dereference a pointer themselves. Nothing is kept here: each call asks the class again, and the
 * instance must exist by then, since no pointer is tested.
 */
#include "game/app/Controllers.h"

#include "game/buildings/FunBuildController.h"
#include "game/equipment/EquipmentController.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActController.h"
#include "game/items/ToolController.h"
#include "game/mail/MailController.h"
#include "game/quests/AchievementController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/WorldController.h"

AchievementController& achievements() { return *AchievementController::getInstance(); }
FunBuildController& city() { return *FunBuildController::getInstance(); }
EquipmentController& equipment() { return *EquipmentController::getInstance(); }
LotteryController& lottery() { return *LotteryController::shared(); }
MailController& mails() { return *MailController::getInstance(); }
PopupViewController& popups() { return *PopupViewController::getInstance(); }
PortActController& port() { return *PortActController::getInstance(); }
ToolController& tools() { return *ToolController::getInstance(); }
WorldController& world() { return *WorldController::getInstance(); }

// Goes through `tools()`, and gives out the controller's own record rather than a copy.
ToolInfo& toolOf(int itemId) { return tools().getToolInfoById(itemId); }
