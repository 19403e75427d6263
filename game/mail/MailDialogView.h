#pragma once

#include "game/ui/PopupBaseView.h"

/// A conversation by mail.
class MailDialogView : public PopupBaseView {};
