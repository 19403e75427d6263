#pragma once

#include "game/ui/PopupBaseView.h"

#include <string>
#include <vector>

/// Asks players of two channels to agree to the terms of the game before they log in.
class KoreaPermitPopUPView : public PopupBaseView {
public:
    static KoreaPermitPopUPView* create(const std::vector<std::string>& serviceTerms, const std::vector<std::string>& privacyTerms);
};
