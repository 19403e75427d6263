#include "game/alliance/joining/JoinRecAllianceTipView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/joining/AllianceFacts.h"
#include "game/alliance/joining/Applying.h"
#include "game/alliance/News.h"
#include "game/app/GameController.h"
#include "game/base/CCMathUtils.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/VqHeadImgNode.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

// The first comes twice as often as the others.
constexpr std::array encouragements = {Text::joinForFasterBuilding, Text::joinForFasterBuilding, Text::joinForRallies,
                                       Text::joinForResources, Text::joinForFriends};
constexpr float portraitSize = 95;
constexpr size_t longestPictureName = 19;  // anything longer is an address

/// A portrait of the player's own sex, which stands in for the leader's until that is known.
std::string standInFor(size_t index) {
    constexpr std::array<std::string_view, 2> ladies = {"g007", "g015"};
    constexpr std::array<std::string_view, 3> lords = {"g008", "g024", "g032"};
    bool isLord = std::ranges::count(lords, player().pic) > 0;
    return std::string(isLord ? lords[index % lords.size()] : ladies[index % ladies.size()]);
}

}  // namespace

bool JoinRecAllianceTipView::init() {
    // The test for an empty list comes first, as the lines below take an element from it. A false
    // result here is how `create` comes to return null.
    if (alliances().recAllianceList.empty() || !setLayout("JoinRecAllianceTipView")) return false;
    // The shared index rises with each tip and is not set back. With 3 alliances, the tips show 0,
    // 1 and 2, and from then on the index is past the end and gives 0.
    auto index = size_t(alliances().recAllianceIndex++);
    if (index >= alliances().recAllianceList.size()) index = 0;  // after the last always the first
    m_alliance = alliances().recAllianceList[index];

    showFitted(m_allianceLabel, allianceNameLine(*m_alliance));
    m_infoLabel->setString(textFor(encouragements[size_t(CCMathUtils::getRandomInt(0, int(encouragements.size()) - 1))]));
    showIcon(m_iconNode, standInFor(index) + ".png", portraitSize);
    theGame().callZtApi("action=joinAllianceTip_open");

    // Observes before asking, so that the portrait cannot come unheard. A portrait already stored
    // under the alliance's uid is shown without a request.
    observe(News::leaderPortraitCame, &JoinRecAllianceTipView::showLeader);
    if (auto* known = findIn(alliances().allianceHeadUrls, m_alliance->uid)) showLeader(*known);
    else alliances().startGetAllianceUrl(m_alliance->uid);
    return true;
}

void JoinRecAllianceTipView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_iconNode, m_nameLabel, m_allianceLabel, m_infoLabel));
    layout.handler("onJoinClick", this, &JoinRecAllianceTipView::onJoinClick);
    layout.handler("onCloseClick", this, &JoinRecAllianceTipView::onCloseClick);
}

void JoinRecAllianceTipView::showLeader(const std::string& picture) {
    if (picture.size() > longestPictureName) {
        auto* loader = VqHeadImgNode::create();
        // The loader becomes a child of the tip before it starts, so that it lives as long as the
        // tip does.
        addChild(loader);
        loader->initHeadImgUrl2(m_iconNode, picture, 1, portraitSize, true, {1, -1});
    } else if (!picture.empty()) {
        showIcon(m_iconNode, picture + ".png", portraitSize);
    }
    // The name is kept in a map of its own and may be missing; the label is then emptied.
    auto* name = findIn(alliances().allianceHeadNames, m_alliance->uid);
    showFitted(m_nameLabel, name ? *name : "");
}

void JoinRecAllianceTipView::onJoinClick() {
    theGame().callZtApi("action=joinAllianceTip_join");
    applyTo(m_alliance);
    // Stays last, because leaving the parent may release the tip.
    removeFromParent();
}

void JoinRecAllianceTipView::onCloseClick() {
    theGame().callZtApi("action=joinAllianceTip_close");
    removeFromParent();
}
