#pragma once

#include "game/items/mall/StoreBuyConfirmDialog.h"

/// The crystal store asks as every shop does; without a slider the dialog buys one piece.
using LongJingBuyView = StoreBuyConfirmDialog;
