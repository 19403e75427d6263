/*
 * Two popups for changing the alliance's flag, both built on FlagChoice rows and on sendFlag(),
 * which writes the record and posts the change only after the server's answer. The first takes a
 * row's index directly from its list, checks the player's right and stays open until the answer.
 * The second learns of a tap through posted news and closes without waiting.
 */
#include "game/alliance/settings/FlagChoosers.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/AllianceRights.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/lord/News.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/alliance/AllianceSettings.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

// The names go as they are into the command and the alliance's record. Rows are shown in this
// order, and choose() uses a row's index to look up the name here.
constexpr std::array flags = {"Blood", "Snow", "Warhammer", "Tree",   "Cure",     "Death", "Fire",  "Ocean",
                              "Sun",   "Wolf", "Angel",     "Cattle", "FireWolf", "Grail", "Knight"};
constexpr float largeFlag = 190;

int goldForFlag() { return state().allianceCostK3; }

/// Whether the alliance has the flag already, which the player is told then.
bool tellIfUnchanged(const std::string& flag) {
    // The comparison is with the record and not with what was last sent, so a flag still awaiting
    // its answer counts as a change.
    if (flag != ownAlliance().icon) return false;
    CCCommonUtils::flyWarning(textFor(Text::nothingHasChanged));
    return true;
}

// onSaved may be left out. It runs last, when the record has the new flag and the news is out. The
// handler keeps its own copies, as the arguments are gone by the time of the answer.
void sendFlag(const std::string& flag, std::function<void()> onSaved = nullptr) {
    sendAndThen(new ChangeAllianceAttributesCommand("icon", flag), [flag, onSaved](Dictionary*) {
        ownAlliance().icon = flag;
        post(News::allianceFlagChanged);
        if (onSaved) onSaved();
    });
}

/// A picture with a frame around it while it is chosen.
class FlagChoice : public ListRow {
public:
    void setData(const std::string& flag, const std::string& chosen) {
        m_flag = flag;
        showIcon(m_picture, AllianceInfo::flagPicture(flag), getContentSize().width * 0.78f);
        m_frame->setVisible(flag == chosen);
    }

protected:
    std::string m_flag;

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_frame, m_picture)); }

    CCSafeObject<NineSlice> m_frame;
    CCSafeObject<Node> m_picture;
};

class FlagCell : public FlagChoice {
public:
    FlagCell() { setLayout("AllianceFlagChoice"); }
};

}  // namespace

bool AllianceCheckView::init() {
    if (!setLayout("AllianceCheckView")) return false;
    closeOnTapOutside(m_clickNode);
    alliances().closeWithMembership(this);
    showAllianceFlag(m_icon, ownAlliance().getAllianceIcon(), largeFlag);
    showGoldPrice(m_goldTxt, goldForFlag());
    m_list = ListView::create(m_flagList, ScrollDirection::Horizontal);
    m_list->onRowTap([this](int index) { choose(index); });
    // Must precede show(), which hands m_chosen to the rows so that the matching one gets its
    // frame. If the alliance's icon is none of these flags, no row is framed.
    m_chosen = ownAlliance().icon;
    m_list->show<FlagCell>(flags, m_chosen);
    return true;
}

void AllianceCheckView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickNode, m_icon, m_flagList, m_btnChange, m_goldTxt));
    layout.handler("onChangeClick", this, &AllianceCheckView::onChangeClick);
    layout.handler("onCancleClick", this, &AllianceCheckView::onCancleClick);
}

void AllianceCheckView::choose(int index) {
    m_chosen = flags[size_t(index)];
    showAllianceFlag(m_icon, AllianceInfo::flagPicture(m_chosen), largeFlag);
    // Going back to the flag in force disables the button. Before the first tap this line has not
    // run, so onChangeClick() tests for an unchanged flag as well.
    m_btnChange->setEnabled(m_chosen != ownAlliance().icon);
    // The frame moves because the rows are shown again with the new choice. Scrolling to the
    // tapped row comes after that, so that it applies to the new rows.
    m_list->show<FlagCell>(flags, m_chosen);
    m_list->reveal(index, true);
}

void AllianceCheckView::onChangeClick() {
    if (!hasRight(RankType::Flag, ownAlliance().rank)) return CCCommonUtils::tellInDialog(textFor(Text::flagNeedsHigherRank));
    if (tellIfUnchanged(m_chosen)) return;
    Waiting waiting;
    // The captured Ref keeps the popup alive until the answer, so closeSelf() is not called on a
    // destroyed view.
    sendFlag(m_chosen, [kept = Ref(this)] { kept->closeSelf(); });
}

// Nothing in the game calls these: the choice among the emblems.

namespace {

constexpr int emblemCount = 36;

class ChangeAllianceFlagCell : public FlagChoice {
public:
    ChangeAllianceFlagCell() { setLayout("AllianceEmblemChoice"); }
    void onTapped() override { post(News::pictureTapped, TextValue::create(m_flag)); }
};

}  // namespace

bool ChangeAllianceFlagView::init() {
    if (!setLayout("ChangeAllianceFlagView")) return false;
    closeOnTapOutside(m_viewBg);
    // The price reads 0 while the record's reicon is 0, and otherwise the same as for the flags
    // above.
    showGoldPrice(m_goldTxt, ownAlliance().reicon == 0 ? 0 : goldForFlag());
    m_list = ListView::create(m_listContainer);
    showEmblems(ownAlliance().icon);
    observe(News::pictureTapped, &ChangeAllianceFlagView::onPicClick);
    return true;
}

void ChangeAllianceFlagView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_viewBg, m_listContainer, m_goldTxt));
    layout.handler("onChangeClick", this, &ChangeAllianceFlagView::onChangeClick);
}

void ChangeAllianceFlagView::showEmblems(const std::string& selectedFlag) {
    ListRows rows;
    // The number is padded to three digits, so the names run from Alliance_symbol001 to
    // Alliance_symbol036.
    for (int number = 1; number <= emblemCount; ++number)
        rows.add<ChangeAllianceFlagCell>(fmt::format("Alliance_symbol{:03}", number), selectedFlag);
    m_list->show(std::move(rows));
}

void ChangeAllianceFlagView::onPicClick(const std::string& emblem) {
    m_pickedFlag = emblem;
    showEmblems(emblem);
}

void ChangeAllianceFlagView::onChangeClick() {
    // With nothing picked the popup just closes. Closing right after sending is possible because
    // sendFlag() gets no callback here and its handler does not refer to the view.
    if (!m_pickedFlag.empty() && !tellIfUnchanged(m_pickedFlag)) sendFlag(m_pickedFlag);
    closeSelf();
}
