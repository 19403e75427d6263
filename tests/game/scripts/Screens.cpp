#include "tests/game/screens/Screens.h"
#include "game/chat/ChatController.h"
#include "game/events/ActivityController.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/scripts/LuaController.h"
#include "game/store/RechargeACTVCell.h"
#include "game/unopened/events/views/ActivityDetailView.h"
#include "game/unopened/store/ConfirmCoinView.h"
#include "tests/game/login/Downloading.h"

namespace {

void offerScripts(PlayedGame& game) { downloadsOf(game).offerScripts("1.1.0", Downloads::scriptFiles()); }

/// The best offer gets a layout, which comes after the scripts.
void fetchOffer(PlayedGame& game) {
    auto checksum = downloadsOf(game).offerGoldLayout("harvest", Downloads::goldLayoutFiles("harvest"));
    auto* pack = engine::make<GoldExchangeItem>(recordOf({{"id", "1"},
                                                          {"type", "3"},
                                                          {"name", "gold_pack_builder"},
                                                          {"gold_doller", "1500"},
                                                          {"dollar", "9.99"},
                                                          {"popup", 1},
                                                          {"popup_image", "harvest"}}));
    pack->md5 = checksum;
    pack->end = INT64_MAX;
    state().goldExchangeList = {{pack->id, pack}};
    for (int download = 0; download < 2; ++download) {
        scripts().checkLuaValid("harvest", checksum, "3");
        finishDownloads();
    }
}

void offerEventScripts(PlayedGame& game) { downloadsOf(game).offerScripts("1.1.0", Downloads::scriptFiles({"57005"})); }

ActivityEventObj* fair() { return events().getActObj("57005"); }

void fetchEventScripts() {
    scripts().checkActLuaValid(fair());
    finishDownloads();
}

void announce() {
    chat().setIsNoticeOpen(true);
    scripts().addChatNotice(recordOf({{"msg", "Rowena: the harvest fair opens at dusk!"}}));
    PlayedGame::pass(3);
}

const Screens screens{
    {"ConfirmCoinView_scripted",
     [] { openPopup(ConfirmCoinView::create()); },
     {.beforeLogIn = offerScripts, .prepare = fetchOffer}},
    {"RechargeACTVCell_scripted",
     [] { openPopup(RechargeACTVCell::create(RechargeACTVCell::Script)); },
     {.beforeLogIn = offerScripts, .prepare = fetchOffer}},
    {"ActivityDetailView",
     [] { openPopup(ActivityDetailView::create(fair())); },
     {.beforeLogIn = offerEventScripts, .prepare = fetchEventScripts}},
    {"ChatNotice", announce, {.beforeLogIn = offerScripts, .prepare = fetchOffer, .close = [] { scripts().clearChatNotice(); }}},
};

}  // namespace
