/*
 * Sets up a gold pack whose popup is drawn by downloaded scripts: offerScripts puts the package on
 * offer, and fetchOffer, which runs later, makes the pack and downloads what it needs.
 */
#pragma once

#include "game/models/State.h"
#include "game/scripts/LuaController.h"
#include "tests/game/login/Downloading.h"

inline void offerScripts(PlayedGame& game) { downloadsOf(game).offerScripts("1.1.0", Downloads::scriptFiles()); }

/// The best offer gets a layout, which comes after the scripts.
inline void fetchOffer(PlayedGame& game) {
    auto checksum = downloadsOf(game).offerGoldLayout("harvest", Downloads::goldLayoutFiles("harvest"));
    auto* pack = engine::make<GoldExchangeItem>(recordOf({{"id", "1"},
                                                          {"type", "3"},
                                                          {"name", "gold_pack_builder"},
                                                          {"gold_doller", "1500"},
                                                          {"dollar", "9.99"},
                                                          {"item", "3;200000|200370;5"},
                                                          {"popup", 1},
                                                          {"popup_image", "harvest"}}));
    pack->md5 = checksum;
    // Ends three days of 86400 seconds from now, so the offer is still running.
    pack->end = gameTime() + 3 * 86400;
    state().goldExchangeList = {{pack->id, pack}};
    // Each round asks and lets the download end: the first brings the scripts, the second the
    // layout.
    for (int download = 0; download < 2; ++download) {
        scripts().checkLuaValid("harvest", checksum, "3");
        finishDownloads();
    }
}
