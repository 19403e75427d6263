/*
 * Two editors for the alliance's settings: one picks its language from a list, the other renames
 * five ranks or five fortresses. Both pass a command to save() and touch the alliance's record
 * only in the handler given with it, then call open() to show the record again. In the titles
 * editor nameOf() hides whether a number means a rank or a fortress, and a change in a box leads
 * to checkTitles(), which decides whether the confirm button works.
 */
#include "game/alliance/settings/ListEditors.h"

#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/joining/Founding.h"
#include "game/alliance/joining/NameCheck.h"
#include "game/alliance/members/RankTitles.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceSettings.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// These are bytes and not letters. In UTF-8 a Chinese character takes three, so one to three of
// them fit, while four make 12 bytes and are too long.
constexpr size_t fewestBytesInTitle = 3, mostBytesInTitle = 10;

class LangListCell : public ListRow {
public:
    LangListCell() { setLayout("UpdateAllianceLangCell"); }

    void setData(const std::string& language, const std::string& chosen) {
        m_langText->setString(textFor(language));
        m_celectNode->setVisible(language == chosen);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_celectNode, m_langText)); }

    CCSafeObject<Sprite> m_celectNode;
    CCSafeObject<Label> m_langText;
};

}  // namespace

LangList::LangList() : m_languages(allianceLanguages()) {
    setLayout("AllianceLanguageEditor");
    m_list = ListView::create(m_langList);
    m_list->onRowTap([this](int index) { choose(m_languages[size_t(index)]); });
}

void LangList::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_langList)); }

void LangList::open() {
    // If the record's language is not among those offered, no row would match it, so the default
    // one is marked instead.
    bool isListed = std::ranges::count(m_languages, ownAlliance().language) > 0;
    m_list->show<LangListCell>(m_languages, isListed ? ownAlliance().language : defaultAllianceLanguage(""));
}

void LangList::choose(const std::string& language) {
    save(new ChangeAllianceAttributesCommand("language", language), [this, language](Dictionary*) {
        ownAlliance().language = language;
        CCCommonUtils::flyWarning(textFor(Text::allianceLanguageChanged, textFor(language)));
        open();
    });
}

// One title's row: the name in force, a box for a new one, a lock and a mark for the verdict. The
// box reports to the editor given to the constructor, so that editor has to outlive the line.
class TitlesEditor::Line : public CCAniNode {
public:
    explicit Line(EditBoxDelegate* editor) {
        setLayout("AllianceTitleLine");
        setAnchorPoint({0, 0});
        m_box->setDelegate(editor);
        m_box->setCapitals(Capitals::Sentences);
    }

    void show(const std::string& title, bool isLocked) {
        m_title->setString(readable(title, longestShownName));
        m_lock->setVisible(isLocked);
        // The box is emptied each time, and the name in force appears only in the label and not in
        // the box. The other methods depend on this: an empty box means that the title is to stay.
        m_box->setText("");
        m_box->setEnabled(!isLocked);
        m_box->setPlaceholder(isLocked ? "" : textFor(Text::typeCustomName));
    }

    std::string typed() const { return m_box->getText(); }

    /// Marks what is typed, and says whether it can be saved. An empty box can.
    bool check() {
        size_t bytes = typed().size();
        bool fits = bytes >= fewestBytesInTitle && bytes <= mostBytesInTitle;
        showVerdict(m_mark, fits);
        // An empty box shows no verdict, though it passes. Two bytes are marked as bad, 3 to 10 as
        // good, 11 as bad again.
        m_mark->setVisible(bytes > 0);
        return fits || bytes == 0;
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_title, m_lock, m_box, m_mark)); }

    CCSafeObject<Label> m_title;
    CCSafeObject<EditBox> m_box;
    CCSafeObject<Node> m_lock, m_mark;
};

TitlesEditor::TitlesEditor(Subject subject) : m_subject(subject) {
    setLayout("AllianceTitlesEditor");
    float top = m_lines->getContentSize().height;
    for (size_t i = 0; i < std::tuple_size_v<FiveNames>; ++i) {
        auto& line = m_titleLines.emplace_back(make<Line>(this));
        // The lines are anchored at their lower left corner, so the height is taken off before
        // placing. In a container 300 high, lines of 60 land at 240, 180, 120, 60 and 0.
        top -= line->getContentSize().height;
        line->setPosition(0, top);
        m_lines->addChild(line);
    }
}

void TitlesEditor::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_lines, m_confirmBtn));
    layout.handler("onConfirmClick", this, &TitlesEditor::onConfirmClick);
}

// Defined here because the header only declares Line, and destroying m_titleLines needs the
// complete class.
TitlesEditor::~TitlesEditor() = default;

void TitlesEditor::open() {
    for (int number = 1; auto& line : m_titleLines) {
        auto* name = nameOf(number);
        // A null name locks the line, while an empty one leaves it open and shows the standard
        // name.
        line->show(name && !name->empty() ? *name : standardNameOf(number), !name);
        ++number;
    }
    checkTitles();
}

/// Follows the record unless the player types. A title that is in force by now has been saved, though the answer was lost.
void TitlesEditor::followRecord() {
    bool isTyped = false;
    for (int number = 1; auto& line : m_titleLines) {
        auto* name = nameOf(number++);
        isTyped |= !line->typed().empty() && !(name && line->typed() == *name);
    }
    if (!isTyped) open();
}

// The pointer leads into the alliance's record, so takeNames() changes the record through it.
// Ranks give an address for every number; a fortress may be missing, so callers must test for
// null.
std::string* TitlesEditor::nameOf(int number) const {
    if (m_subject == Ranks) return &ownRankName(number);
    auto* fortress = findIn(ownAlliance().territory, number);
    return fortress ? &fortress->name : nullptr;
}

std::string TitlesEditor::standardNameOf(int number) const {
    return m_subject == Ranks ? rankTitle(number) : textFor(Text::numberedFortress, CC_ITOA(number));
}

void TitlesEditor::checkTitles() {
    bool areAllGood = true, isAnyTyped = false;
    for (auto& line : m_titleLines) {
        // The operator &= does not stop at the first failure, so check() runs for every line and
        // each mark is refreshed.
        areAllGood &= line->check();
        isAnyTyped |= !line->typed().empty();
    }
    m_confirmBtn->setEnabled(areAllGood && isAnyTyped);
}

void TitlesEditor::onConfirmClick() {
    playSoundEffect("determine");
    FiveNames names;
    // The index is the number less one: names[0] belongs to number 1. Untouched lines go in as
    // empty strings, and takeNames() passes over them.
    std::ranges::transform(m_titleLines, names.begin(), [](auto& line) { return line->typed(); });
    // The two commands are different classes, so one branch is cast to the common base to give the
    // conditional a single type.
    auto* command = m_subject == Ranks ? static_cast<CommandBase*>(new AllianceSetRankNameCommand(names))
                                       : new AllianceSetTerritoryNameCommand(names);
    save(command, [this, names](Dictionary*) { takeNames(names); });
}

void TitlesEditor::takeNames(const FiveNames& names) {
    for (size_t i = 0; i < names.size(); ++i)
        if (auto* name = nameOf(int(i) + 1); name && !names[i].empty()) *name = names[i];
    CCCommonUtils::flyWarning(textFor(m_subject == Ranks ? Text::rankNamesChanged : Text::fortressNamesChanged));
    open();
}
