#pragma once

class AchievementController;
class EquipmentController;
class FunBuildController;
class LotteryController;
class MailController;
class PopupViewController;
class PortActController;
class ToolController;
class WorldController;
class ToolInfo;

// Short names for the controllers that many screens and commands talk to.

AchievementController& achievements();
FunBuildController& city();
EquipmentController& equipment();
LotteryController& lottery();
MailController& mails();
PopupViewController& popups();
PortActController& port();
ToolController& tools();
WorldController& world();

/// The record of an item, also of one that the player does not own.
ToolInfo& toolOf(int itemId);
