/*
 * Lists the presents of a king, and in a second popup those already given. Both views create their
 * list first, then ask the server through fillBy and fill the list when the answer reaches
 * getDataBack. A present becomes a head row with its name, the number left and a button, followed
 * by a row for each reward. The button gives nothing away itself: it opens the view where a
 * receiver is chosen and hands it the present's id, name key and number left.
 */
#include "game/kingdom/court/KingsGiftView.h"

#include "game/alliance/members/AllianceInviteView.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/rewards/RewardTile.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// One present as the server's answer describes it. It copies what it needs, so a row can keep it
// after the answer is gone.
struct KingsGiftInfo {
    explicit KingsGiftInfo(const Dictionary* data) {
        readAll(data, {{"presentId", presentId}, {"pDialogId", pDialogId}, {"usedCount", usedCount}, {"total", total}});
    }

    std::string presentId;
    std::string pDialogId;  // the key of its name
    // How many were given, out of how many; the rows show the difference. With 3 of 10 used, 7 are
    // left.
    int usedCount = 0, total = 0;
};

/// The head of a present; what it holds follows in the list.
class KingsGiftCell : public ListRow {
public:
    KingsGiftCell() { setLayout("KingsGiftCell"); }

    void setData(const KingsGiftInfo& gift) {
        // Kept for onGiveClick, which runs long after the answer was read.
        m_gift = gift;
        m_nameText->setString(textFor(gift.pDialogId));
        m_numText->setString(textFor(Text::presentsLeft) + shareText(gift.total - gift.usedCount, gift.total));
        // Everybody sees the presents and their numbers, but only a king sees the button. It is
        // greyed as soon as usedCount reaches total.
        m_giftBtn->setVisible(OfficeInfo::isKing(player().officer));
        m_giftBtn->setEnabled(gift.usedCount < gift.total);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_nameText, m_numText, m_giftBtn));
        layout.handler("onGiveClick", this, &KingsGiftCell::onGiveClick);
    }

    void onGiveClick() {
        playSoundEffect("currency");
        // In a cross fight the player is told so and nothing opens.
        if (!tellIfInCrossFight())
            openFullView(AllianceInviteView::create({.mode = AllianceInviteView::KingsGift,
                                                     .itemId = m_gift->presentId,
                                                     .nameKey = m_gift->pDialogId,
                                                     .presentsLeft = m_gift->total - m_gift->usedCount}));
    }

    // Empty until setData has run. onGiveClick reads it without a check, so a row must have its
    // data before it can be tapped.
    std::optional<KingsGiftInfo> m_gift;
    CCSafeObject<Label> m_nameText, m_numText;
    CCSafeObject<ControlButton> m_giftBtn;
};

// One line of the history: what the king gave to whom, and when. The king's name is passed in
// beside the record, since the answer names him once for the whole list.
class KingsGiftHistoryCell : public ListRow {
public:
    KingsGiftHistoryCell() { setLayout("KingsGiftHistoryCell"); }

    void setData(const Dictionary* record, const std::string& king) {
        auto receiver = nameWithAlliance(record->text("abbr"), record->text("toUserName"));
        // The inner textFor turns the present's key into its name; the outer one sets king,
        // receiver and present into the sentence, in this order.
        m_contentTxt->setString(textFor(Text::kingGavePresent, king, receiver, textFor(record->text("pDialogId"))));
        m_timeTxt->setString(CCCommonUtils::timeStampToDHM(record->integer64("sendTime")));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_timeTxt, m_contentTxt)); }

    CCSafeObject<Label> m_timeTxt, m_contentTxt;
};

}  // namespace

bool KingsGiftView::init() {
    if (!setLayout("KingsGiftView")) return false;
    setTitleName(textFor(Text::kingsPresents));
    // Has to exist before the answer comes, as getDataBack shows its rows in it.
    m_list = ListView::create(m_listContainer);
    lightLivelyTorches({m_fireNode1, m_fireNode2});
    fillBy(&KingsGiftView::askForGifts);
    return true;
}

void KingsGiftView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_listContainer, m_fireNode1, m_fireNode2));
    layout.handler("onIntroClick", this, &KingsGiftView::onIntroClick);
    layout.handler("onHistoryClick", this, &KingsGiftView::onHistoryClick);
}

void KingsGiftView::askForGifts() { sendAndThen(new KingsGiftGetInfoCommand(), this, &KingsGiftView::getDataBack); }

// Builds all rows first and hands them over in one go. Two presents with three rewards each give
// two heads, six tiles and two gaps, each present's rewards right below its head.
void KingsGiftView::getDataBack(NetResult* result) {
    ListRows rows;
    for (auto* gift : recordsOf(result->getParams()->array("List"))) {
        rows.add<KingsGiftCell>(KingsGiftInfo(gift));
        rows.addAll<RewardTile>(gift->array("reward"));
        rows.addSpace(20);
    }
    m_list->show(std::move(rows));
}

void KingsGiftView::onIntroClick() { CCCommonUtils::showHelpShiftFAQ(HelpTopic::Kingdom); }

void KingsGiftView::onHistoryClick() {
    playSoundEffect("currency");
    openPopup(GiftGiveHistoryView::create());
}

bool GiftGiveHistoryView::init() {
    if (!setLayout("GiftGiveHistoryView")) return false;
    closeOnTapOutside(m_panel);
    m_list = ListView::create(m_listNode);
    // Gives the list the label to use when no present has been given yet, so getDataBack needs no
    // case of its own for an empty array.
    m_list->setEmptyNote(m_emptyText);
    fillBy(&GiftGiveHistoryView::askForHistory);
    return true;
}

void GiftGiveHistoryView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_panel, m_listNode, m_emptyText)); }

void GiftGiveHistoryView::askForHistory() {
    sendAndThen(new GetKingsGiftHistoryCommand(), this, &GiftGiveHistoryView::getDataBack);
}

void GiftGiveHistoryView::getDataBack(NetResult* result) {
    auto* params = result->getParams();
    // The list makes a row of each record and passes the king's name on as the second argument of
    // setData.
    m_list->show<KingsGiftHistoryCell>(params->array("list"),
                                       nameWithAlliance(params->text("kingAbbr"), params->text("kingName")));
}
