/*
 * Shows one page for each palace look and lets the king build the one in view. Page numbers are
 * indexes into the palaces array, which ties the page, the id sent to the server and the button's
 * state together. Each turn of a page goes through setButtonState(), which compares the page with
 * m_palace. Once a building succeeds, the button stays off for the life of the view.
 */
#include "game/kingdom/court/KingChangePalaceView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/News.h"
#include "game/login/DynamicResourceController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr auto& palaces = KingdomExecCommand::palaces;

void loadPacks() {
    for (auto* pack : DynamicResourceController::throneLooks) resourcePacks().loadNameTypeResource(pack, false);
}

// Undoes loadPacks() and must go through the same packs, so that each load has its release.
void releasePacks() {
    for (auto* pack : DynamicResourceController::throneLooks) resourcePacks().loadNameTypeResource(pack, true);
}

/// The palace before its tower, as large as the page has room.
Node* pageOf(std::string_view palace, Size size) {
    constexpr Size atFullSize{380, 600};
    // The smaller ratio keeps the picture whole in both directions. With room for 190 by 600 the
    // ratios are 0.5 and 1, so the scale is 0.5, the tower rises by 55 and the palace sinks by 30.
    float scale = std::min(size.width / atFullSize.width, size.height / atFullSize.height);
    auto* page = Node::create();
    page->setContentSize(size);
    // The tower is added first, so the palace is drawn over it.
    for (auto [picture, lift] : {std::pair("throne_tower_{}.png", 110.f), {"throne_{}.png", -60.f}}) {
        auto* sprite = CCLoadSprite::createSprite(fmt::format(fmt::runtime(picture), palace));
        sprite->setPosition(size.width / 2, size.height / 2 + lift * scale);
        sprite->setScale(scale);
        page->addChild(sprite);
    }
    return page;
}

}  // namespace

bool KingChangePalaceView::init(const std::string& palace) {
    // Comes before the early return, because the destructor releases the packs even when the
    // layout fails.
    loadPacks();
    if (!setLayout("KingChangePalaceView")) return false;
    m_palace = palace;
    setTitleName(textFor(Text::kingsPalace));
    for (auto id : palaces) m_scrollContainer->addPage(pageOf(id, m_scrollContainer->getViewSize()));
    // If the palace is not among the known looks, no page is selected here, and no page will count
    // as the king's own.
    if (auto own = std::ranges::find(palaces, palace); own != palaces.end())
        m_scrollContainer->setCurrentPage(int(own - palaces.begin()));
    // The handler is set only after the first page is chosen, so the button's state is set once by
    // hand below.
    m_scrollContainer->setPageHandler([this](PageView*, int) { setButtonState(); });
    setButtonState();
    return true;
}

void KingChangePalaceView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_scrollContainer, m_pageText, m_resetPicBtn));
    layout.handler("onResetPicClick", this, &KingChangePalaceView::onResetPicClick);
}

KingChangePalaceView::~KingChangePalaceView() { releasePacks(); }

// Holds only while the pages are added in the order of the array, one for each entry, as init()
// does.
std::string KingChangePalaceView::shownPalace() const { return std::string(palaces[m_scrollContainer->getCurrentPage()]); }

void KingChangePalaceView::setButtonState() {
    bool isOwn = shownPalace() == m_palace;
    m_resetPicBtn->setEnabled(!isOwn && !m_hasBuilt);
    CCCommonUtils::setButtonTitle(m_resetPicBtn, textFor(isOwn ? Text::thisPalaceIsYours : Text::buildThisPalace));
    // Pages count from 0 and the text from 1, so the first page reads as 1 out of the number of
    // palaces.
    m_pageText->setString(shareText(m_scrollContainer->getCurrentPage() + 1, palaces.size()));
}

void KingChangePalaceView::onResetPicClick() {
    if (tellIfInCrossFight()) return;
    YesNoDialog::show(textFor(Text::askToBuildPalace), Callback::create(this, &KingChangePalaceView::build));
}

void KingChangePalaceView::build() {
    // The look is copied on sending, since the king may have turned the page when the reply comes.
    // Both fields are set before setButtonState(), which reads them: the button goes off on every
    // page, and the chosen one is now titled as his own.
    sendAndWait(KingdomExecCommand::changePalace(shownPalace()), this, [this, chosen = shownPalace()](Object*) {
        m_palace = chosen;
        m_hasBuilt = true;
        setButtonState();
        post(News::palaceChanged, boxed(chosen));
    });
}
