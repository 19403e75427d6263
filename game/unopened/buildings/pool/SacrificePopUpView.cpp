/*
 * Runs the wishing pool: asks for its state, lists the wishes and celebrates what one brings. init
 * sends SacrificeGetCommand, whose reply arrives as wishesCame and runs refresh. A wish made in a
 * SacrificeOneCell comes back as wishGranted, where onWishGranted refreshes first and then, if the
 * news carries a hint, starts the particles, the falling pieces, the amount and the multiplier.
 * The list and the count of wishes read the SacrificeInfo in state(), which the commands update
 * before they post.
 */
#include "game/unopened/buildings/pool/SacrificePopUpView.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/channel/FBUtilies.h"
#include "game/events/ActivityController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/CityInfo.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/buildings/pool/DropSacrificeAnim.h"
#include "game/unopened/buildings/pool/SacrificeOneCell.h"
#include "game/unopened/buildings/pool/WishCommands.h"
#include "game/unopened/News.h"

#include <algorithm>

using namespace engine;
using namespace engine::actions;

namespace {

const SacrificeInfo& pool() { return state().sacrificeInfo; }

/// What can be wished for; what the castle has yet to open comes last.
std::vector<int> offeredResources() {
    // Silver, when it is offered, goes in before the first locked resource: with Iron and Stone
    // locked the order is Wood, Food, Silver, Iron, Stone, and with none locked it ends up last.
    std::vector<int> resources{Resource::Wood, Resource::Food, Resource::Iron, Resource::Stone};
    if (pool().isSteelClosed) resources.insert(std::ranges::find_if(resources, ResourceIncome::isLocked), Resource::Silver);
    return resources;
}

void boastOf(int multiplier) {
    if (multiplier < 5 || !FBUtilies::fbIsLogin()) return;
    auto* arguments = Array::create();
    arguments->add(CC_ITOA(multiplier));
    events().facebookPostMethod(multiplier == 10 ? "wishing_ten" : "wishing_five", arguments);
}

}  // namespace

bool SacrificePopUpView::init() {
    if (!setLayout("SacrificeCCB")) return false;
    setTitleName("");
    m_list = ListView::create(m_infoList);
    fillBy(&SacrificePopUpView::showWishes);
    // Both observers are in place before the command goes out, so its reply finds refresh waiting.
    observe(News::wishesCame, &SacrificePopUpView::refresh);
    observe(News::wishGranted, &SacrificePopUpView::onWishGranted);

    sendAndWait(new SacrificeGetCommand, this);
    return true;
}

void SacrificePopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_infoList, m_totalNode, m_middleRewardNode, m_getNumNode, m_dropNode, m_hintNode, m_desText, m_getNumText));
    layout.handler("onTipBtnClick", this, &SacrificePopUpView::onTipBtnClick);
}

void SacrificePopUpView::refresh() {
    // The flag is set only once isFirstFree is 1, because && stops before the exchange otherwise;
    // after that the guide does not open again from this popup.
    if (pool().isFirstFree == 1 && !std::exchange(m_hasAdvised, true))
        openPopup(TipsGuideView::create(textFor(Text::firstWishIsFree), getContentSize().height - 700));
    showWishes();
}

void SacrificePopUpView::showWishes() {
    if (pool().prayCountMax == 0) return;  // the server has yet to tell of the pool
    m_list->show<SacrificeOneCell>(offeredResources());
    showWishesLeft();
}

/// Tells how many wishes are left. Free ones that have to wait for tomorrow are told in turns with the reason.
void SacrificePopUpView::showWishesLeft() {
    int free = pool().getLeftFreeCount();
    auto left = free > 0 ? textFor(Text::freeWishes) + ": " + CC_CMDITOA(free) : "", over = textFor(Text::noWishesLeftToday);
    m_desText->stopAllActions();
    m_desText->setOpacity(255);
    m_desText->setString(pool().canPray() ? left : over);
    // Turns are needed only when canPray refuses although free wishes are still counted. Each text
    // takes 0.5 + 5 + 0.5 = 6 seconds, so a full round lasts 12.
    if (pool().canPray() || left.empty()) return;
    auto tell = [label = m_desText.get()](const std::string& text) {
        // The inner [=] copies the text, since the call runs after the reference passed to tell
        // has ended.
        return sequence({call([=] { label->setString(text); }), fadeIn(0.5f), delay(5), fadeOut(0.5f)});
    };
    m_desText->runAction(repeatForever(sequence({tell(over), tell(left)})));
}

void SacrificePopUpView::onWishGranted(Dictionary& wish) {
    refresh();
    if (!wish.has("hint")) return;
    int resource = wish.integer("resource"), multiplier = wish.integer("hint");
    int64_t amount = wish.integer64("num");
    // Clears what the previous wish left, such as its multiplier label, which fades out but stays
    // in m_hintNode.
    for (auto& holder : {m_middleRewardNode, m_dropNode, m_getNumNode, m_hintNode}) holder->removeAllChildren();
    addParticles(m_middleRewardNode, "WishPoolReward", 5);
    if (auto* drop = DropSacrificeAnim::create(resource, multiplier)) m_dropNode->addChild(drop);
    // The hint tells the whole gain: 2000 at a multiplier of 5 makes 10000, while showAmount shows
    // the 2000 and leaves the X5 to showMultiplier.
    if (resource == Resource::Silver)
        CCCommonUtils::flyHintWithDefault("", "", textFor(Text::gainedSilver, CC_CMDITOA(amount * multiplier)));
    showAmount(amount);
    if (multiplier > 1) showMultiplier(multiplier);
    boastOf(multiplier);
}

void SacrificePopUpView::showAmount(int64_t amount) {
    m_getNumText->stopAllActions();
    m_getNumText->setString(CC_CMDITOA(amount));
    // An earlier run ends transparent and hidden, or is cut off midway, so scale and opacity have
    // to start anew.
    m_getNumText->setScale(0.1f);
    m_getNumText->setOpacity(255);
    m_getNumText->runAction(sequence({actions::show(), sineIn(scaleTo(0.2f, 1.2f)), delay(0.65f), fadeOut(0.2f), hide()}));
    addEffects(m_getNumNode, {"WishPoolReward_6", "WishPoolReward_7", "WishPoolReward_8", "WishPoolReward_9"});
}

void SacrificePopUpView::showMultiplier(int multiplier) {
    auto* label = Label::create(multiplier == 10 ? "X10" : multiplier == 5 ? "X5" : "X2", "pve_fnt_boss.fnt", 56);
    label->setScale(5);
    label->setOpacity(0);
    label->runAction(sequence({delay(0.25f), fadeIn(0), scaleTo(0.2f, 1), delay(0.3f), fadeOut(0.1f)}));
    m_hintNode->addChild(label);
    // The label reaches its size at 0.25 + 0.2 = 0.45 seconds; m_totalNode swells 0.1 seconds
    // later, at 0.55, as if struck by it.
    m_totalNode->runAction(sequence({delay(0.55f), sineIn(scaleTo(0.1f, 1.03f)), sineIn(scaleTo(0.1f, 1))}));
    if (multiplier == 5 || multiplier == 10) addParticles(m_hintNode, "ScienceOut", 8, {20, 0});
    if (multiplier == 10) addEffects(m_hintNode, {"LevelUp_1", "LevelUp_3", "LevelUp_4", "LevelUp_5", "LevelUp_6", "LevelUp_7"});
}

void SacrificePopUpView::onTipBtnClick() { openPopup(TipsView::create(textFor(Text::wishingPoolExplained))); }
