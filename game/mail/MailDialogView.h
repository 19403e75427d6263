#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// A conversation by mail.
class MailDialogView : public PopupBaseView {};
