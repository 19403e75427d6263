/*
 * Shows a row for each alliance setting that the player's rank may change, with at most one of
 * them open. `followRank` matches the rows to the rank, at the start and whenever the record is
 * filled in again. A row that opens tells so by news, which goes to `updatePosition`. That method
 * closes the other rows, stacks them all and scrolls to the open one, whose kind is kept in
 * `m_openKind` for the next change of rank.
 */
#include "game/alliance/settings/UpdateAllianceInfoView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/AllianceRights.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceSettings.h"

using namespace engine;

namespace {

constexpr float gap = 14;

struct SettingRow {
    AllianceChangeFunCell::Kind kind;
    const char* title;
    RankType right;
};

// The order here is the order on screen, also for rows that come later, since `followRank` walks
// this table each time.
constexpr SettingRow rows[] = {
    {AllianceChangeFunCell::Announcement, Text::allianceSettingAnnouncement, RankType::Announcement},
    {AllianceChangeFunCell::Declaration, Text::allianceSettingIntroduction, RankType::Slogan},
    {AllianceChangeFunCell::Recruitment, Text::allianceSettingRecruitment, RankType::Recruitment},
    {AllianceChangeFunCell::Name, Text::allianceSettingName, RankType::Name},
    {AllianceChangeFunCell::Tag, Text::allianceSettingTag, RankType::BriefName},
};

int kindOf(const CCSafeObject<AllianceChangeFunCell>& cell) { return cell->kind(); }

}  // namespace

bool UpdateAllianceInfoView::init(int kind) {
    if (!setLayout("UpdateAllianceInfoView")) return false;
    setTitleName(textFor(Text::allianceSettings));
    alliances().closeWithMembership(this);
    // The rows go into the scroll view, so the layout must be bound before this, and they must
    // exist before `openRow` looks for one.
    followRank();
    openRow(kind);
    fillBy(&UpdateAllianceInfoView::followRecord);
    refillAfter(this, StateKind::Alliance);
    // News without a value leaves no row open.
    observe(News::settingOpened, [this](IntValue* opened) { updatePosition(opened ? opened->value() : noRow); });
    return true;
}

void UpdateAllianceInfoView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_scrollView)); }

void UpdateAllianceInfoView::followRecord() {
    followRank();
    for (auto& cell : m_cells) cell->followRecord();
}

/// Shows the rows that the player's rank allows, which he may lose or win while this is open. Rows that he keeps stay as they
/// are, with what he has typed.
void UpdateAllianceInfoView::followRank() {
    int rank = ownAlliance().rank;
    // While the rank stays the same the rows and the scrolling are left alone, however often the
    // record changes.
    if (std::exchange(m_rank, rank) == rank) return;
    // The old cells are set aside and the list is built anew in the table's order. A kept cell is
    // moved over as the same object, and one whose right is gone leaves the scroll view.
    auto before = std::exchange(m_cells, {});
    for (auto& row : rows) {
        auto cell = std::ranges::find(before, row.kind, &kindOf);
        bool isShown = cell != before.end(), isOffered = hasRight(row.right, rank);
        if (isOffered && isShown) m_cells.push_back(*cell);
        else if (isOffered) addRow(textFor(row.title), row.kind);
        else if (isShown) (*cell)->removeFromParent();
    }
    updatePosition(m_openKind);
}

void UpdateAllianceInfoView::addRow(const std::string& title, AllianceChangeFunCell::Kind kind) {
    m_scrollView->addChild(m_cells.emplace_back(AllianceChangeFunCell::create(title, kind)));
}

void UpdateAllianceInfoView::openRow(int kind) {
    for (auto& cell : m_cells)
        if (cell->kind() == kind) cell->open();
    updatePosition(kind);
}

void UpdateAllianceInfoView::updatePosition(int openKind) {
    // `switchMoved` is the kind of no row, so going on would close them all.
    if (openKind == switchMoved) return;
    m_openKind = openKind;
    float length = 0;
    for (auto& cell : m_cells) {
        // A row is closed before its height is added, so the length fits what will be shown.
        if (cell->kind() != openKind) cell->reset();
        length += cell->height() + gap;
    }
    auto window = m_scrollView->getViewSize();
    m_scrollView->setContainerSize({window.width, length});

    // Heights count upward from the container's lower edge, so the first row starts at `length`.
    // The first offset shows the top: a window of 600 and a length of 1000 give -400.
    float top = length, offset = window.height - length;
    for (auto& cell : m_cells) {
        cell->setPosition(0, top - cell->getContentSize().height);
        top -= cell->height() + gap;
        // By now `top` lies one gap below the open row. With a `top` of 250 the offset of -400
        // becomes -250, which brings the row's end into the window; with 500 it stays at -400.
        if (cell->kind() == openKind) offset = std::max(offset, -top);  // all of the open row is seen
    }
    m_scrollView->setContentOffset({0, offset});
}
