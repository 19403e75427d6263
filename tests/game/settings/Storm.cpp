/*
 * Sets the game's own picture of the player beside the practice server's record of him. Each
 * Agreement fills two ledgers, one from the game's state and one from the server's dictionaries,
 * so a label or a format changed on one side has to change on the other as well. The Whim then
 * throws dice to bind a Google account or let it go, which alters the very entries that the second
 * Agreement notes.
 */
#include "game/models/State.h"
#include "game/settings/accounts/BindCommands.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement options([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    noteBoth(inGame, onServer, "option", server.player()->dictionary("mixedInfo"),
             {{"showEquip", player().showEquip}, {"scrollEquip", player().scrollEquip}, {"colorblind", player().colorblind}});
    for (auto& notice : state().pushSettingList)
        inGame.note("notice", notice->type, fmt::format("comes {}, sounds {}", notice->status, notice->audio));
    for (auto* notice : entriesOf(server.player()->array("pushSetting")))
        onServer.note("notice", notice->text("type"),
                      fmt::format("comes {}, sounds {}", notice->text("status"), notice->text("audio")));
});

const Agreement accounts([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto* user = server.player()->dictionary("user");
    // Both sides negate their flag, so the warning is noted as true while bindFlag is unset.
    inGame.note("is warned to bind an account", !player().bindFlag);
    onServer.note("is warned to bind an account", !user->flag("bindFlag"));
    inGame.note("Facebook account", OutsideAccount::facebook.id());
    onServer.note("Facebook account", user->text("facebook"));
    inGame.note("Google account", OutsideAccount::google.id());
    onServer.note("Google account", user->text("googlePlay"));
    for (auto& [network, account] : player().bindInfo) inGame.note("account", account.bindPf, account.bindId);
    for (auto* account : entriesOf(user->array("bindInfo")))
        onServer.note("account", account->text("bindPf"), account->text("bindId"));
});

const Whim bind("binds an account, or lets it go", [](Dice& dice) {
    // Half of the throws bind. The other half release the account if one is bound and otherwise do
    // nothing.
    if (dice.percent(50)) bindAccount({.googlePlayId = "g7", .googlePlayName = "Rowena"}, BindAction::Bind);
    else if (OutsideAccount::google.isBound()) (new UserBindCancelCommand(BindType::GooglePlay))->sendAndRelease();
});

}  // namespace
