#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Resources to send to an ally.
class AllianceResourceTradeView : public PopupBaseView {
public:
    static void createResurceTradeByUid(const std::string& uid, int pointId, int mainCityLv) { notBuilt("send resources to an ally"); }
};
