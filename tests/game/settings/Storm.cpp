#include "game/models/GlobalData.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement options([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto& player = GlobalData::shared()->playerInfo;
    noteBoth(inGame, onServer, "option", server.player()->dictionary("mixedInfo"),
             {{"showEquip", player.showEquip}, {"scrollEquip", player.scrollEquip}, {"colorblind", player.colorblind}});
    for (auto& notice : GlobalData::shared()->pushSettingList)
        inGame.note("notice", notice->type, fmt::format("comes {}, sounds {}", notice->status, notice->audio));
    for (auto* notice : entriesOf(server.player()->array("pushSetting")))
        onServer.note("notice", notice->text("type"),
                      fmt::format("comes {}, sounds {}", notice->text("status"), notice->text("audio")));
});

}  // namespace
