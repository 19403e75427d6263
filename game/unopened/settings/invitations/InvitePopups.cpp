/*
 * Three popups about inviting friends: one tells that a code or link has been copied, the other
 * two are plain lists of rewards and of friends' names. Each init loads its layout or list first
 * and gives false if that fails, so that no unbound label or list is touched. The lists gather
 * their rows in a ListRows and hand them over to m_list in one go.
 */
#include "game/unopened/settings/invitations/InvitePopups.h"

#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/texts/lord/Community.h"
#include "game/ui/lists/TextRow.h"

using namespace engine;

bool InvitationMethodView::init(const std::string& copied) {
    if (!setLayout("InvitationMethodView")) return false;
    closeOnTapOutside(m_touchNode);
    m_infoLabel1->setString(textFor(sharesLinks() ? Text::invitationLinkCopied : Text::invitationCodeCopied, copied));
    m_twitterNode->setVisible(!state().isChinaPlatForm());
    return true;
}

void InvitationMethodView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_infoLabel1, m_twitterNode));
    layout.handler("onGoTwitterClick", this, &InvitationMethodView::onGoTwitterClick);
}

bool InvitationMethodView::sharesLinks() {
    // The text holds two parts with a bar between them, and the first is a switch: "1|x" means
    // links, while "0|x" or a text without a bar means codes.
    auto parts = CCCommonUtils::splitString(state().inviteUrl, "|");
    return parts.size() == 2 && parts[0] == "1";
}

void InvitationMethodView::onGoTwitterClick() {
    closeSelf();
    theGame().goTurntoUrl(rowFor("social_links")->text("twitter"));
}

bool InviteRewardInfoView::init() {
    // These amounts are written into the game, so this list doesn't follow when the server's
    // rewards change. The item in twoOf is given twice in each tier, so it needs no number of its
    // own.
    constexpr struct {
        const char* heading;
        int gold, chests;
        const char* twoOf;
        int vipItems;
    } tiers[] = {{Text::invitedOneFriend, 100, 1, Text::speedUpOneHour, 1},
                 {Text::invitedThreeFriends, 200, 1, Text::randomTeleport, 2},
                 {Text::invitedFiveFriends, 300, 2, Text::randomTeleport, 3},
                 {Text::invitedTenFriends, 500, 3, Text::shieldEightHours, 4}};

    if (!SettingsList::init(Text::invitationRewards)) return false;
    ListRows rows;
    for (auto& tier : tiers) {
        rows.add<TextRow>(textFor(tier.heading), TextRow::Heading);
        // One row of four lines; for three friends it names 200 gold, 1 chest, 2 teleports and 2
        // of the VIP items.
        rows.add<TextRow>(fmt::format("{}\n{} {}\n{} {}\n{} {}", textFor(Text::amountOfGold, CC_CMDITOA(tier.gold)),
                                      textFor(Text::woodenChest), amountText(tier.chests), textFor(tier.twoOf), amountText(2),
                                      textFor(Text::tenVipPoints), amountText(tier.vipItems)),
                          TextRow::Striped);
    }
    rows.add<TextRow>(textFor(Text::invitedTwentyFriends), TextRow::Plain);  // the server says which
    m_list->show(std::move(rows));
    return true;
}

bool FacebookInviteView::init(const std::vector<std::string>& names) {
    if (!SettingsList::init(Text::inviteFacebookFriends)) return false;
    ListRows rows;
    rows.add<TextRow>(textFor(Text::friendsWhoMayPlay), TextRow::Heading);
    rows.addAll<TextRow>(names, TextRow::Striped);
    m_list->show(std::move(rows));
    return true;
}
