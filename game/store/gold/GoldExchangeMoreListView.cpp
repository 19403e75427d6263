/*
 * Shows a single pack in a popup cut to the size of the pack's own panel. Without a panel init
 * fails, and leaving the screen posts that adverts may roll again.
 */
#include "game/store/gold/GoldExchangeMoreListView.h"

#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/store/News.h"
#include "game/store/PackPanel.h"

using namespace engine;

bool GoldExchangeMoreListView::init(int packId) {
    auto* panel = PackPanel::create(CC_ITOA(packId), "GoldExchangeSaleActView", PackPanel::AtEnd::Stays);
    if (!panel) return false;
    setContentSize(panel->getContentSize());
    addChild(panel);
    closeOnTapOutside(panel->getBoard());
    return true;
}

void GoldExchangeMoreListView::onExit() { post(News::advertsMayRoll); }
