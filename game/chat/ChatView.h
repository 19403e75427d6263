#pragma once

#include "game/ui/PopupBaseView.h"

/// What players write to each other.
class ChatView : public PopupBaseView {};
