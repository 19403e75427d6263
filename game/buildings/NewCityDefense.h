/*
 * Offers a popup for the burning city whose create only calls notBuilt and uses neither argument.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

#include <string_view>

/// Repairs the burning city.
class NewCityDefense : public PopupBaseView {
public:
    static NewCityDefense* create(std::string_view title, std::string_view text) { return notBuilt("repair the burning city"); }
};
