/*
 * A row of the alliance settings that unfolds an editor below itself. The kind picks an icon and
 * an editor from a table; the editor is made with the row but joins it only while open. Whether it
 * has a parent is therefore the one sign of being open, which `open`, `reset`, `followRecord` and
 * `toggle` all go by.
 */
#include "game/alliance/settings/AllianceChangeFunCell.h"

#include "game/alliance/News.h"
#include "game/alliance/settings/ListEditors.h"
#include "game/alliance/settings/RecruitmentEditors.h"
#include "game/alliance/settings/TextEditors.h"
#include "game/base/News.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

struct Setting {
    const char* icon;
    SettingEditor* (*makeEditor)();
};

// Fixes the arguments of an editor at compile time, so that each kind fits the same plain function
// pointer without parameters.
template <class Editor, auto... arguments>
SettingEditor* editorOf() {
    return make<Editor>(arguments...);
}

// Named arrays, because a string literal cannot be a template argument.
constexpr char intro[] = "intro", announce[] = "announce";

/// By kind. The settings offer no row for the language, for titles, for names of territories or for restrictions by themselves.
constexpr Setting settings[] = {
    {"changeAnnounce.png", editorOf<AllianceTextEditor, intro, &AllianceInfo::intro>},
    {"changeRecurit.png", editorOf<RecruitmentEditor>},
    {"changeAllianceName.png", editorOf<AllianceNameEditor, AllianceNameEditor::Name>},
    {"modifyAbbr.png", editorOf<AllianceNameEditor, AllianceNameEditor::Tag>},
    {"allianceLanguage.png", editorOf<LangList>},
    {"allianceFlag.png", editorOf<TitlesEditor, TitlesEditor::Ranks>},
    {"allianceFlag.png", editorOf<TitlesEditor, TitlesEditor::Territories>},
    {"changeRecurit.png", editorOf<RestrictionEditor>},
    {"changeAnnounce.png", editorOf<AllianceTextEditor, announce, &AllianceInfo::announce>},
};

}  // namespace

// The kind is used directly as an index into `settings`, so the table must keep the order of
// `Kind`.
AllianceChangeFunCell::AllianceChangeFunCell(const std::string& title, Kind kind) : m_type(kind) {
    setLayout("UpdateAllianceInfoCell");
    setAnchorPoint({0, 0});
    m_nameTxt->setString(title);
    showIcon(m_itemcon, settings[kind].icon, 68);
    onTap(m_bg2, &AllianceChangeFunCell::toggle);
    m_editor = settings[kind].makeEditor();
    // Puts the editor right below the heading: one 200 high starts at -200 and ends at 0.
    m_editor->setPosition(0, -m_editor->getContentSize().height);
}

void AllianceChangeFunCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_bg2, m_itemcon, m_nameTxt, m_arrow));
}

void AllianceChangeFunCell::open() {
    // Opening an open row again must not add the editor a second time.
    if (!m_editor->getParent()) addChild(m_editor);
    m_editor->open();
    showOpen(true);
}

void AllianceChangeFunCell::reset() {
    m_editor->detachFromParent();
    showOpen(false);
}

void AllianceChangeFunCell::followRecord() {
    // A closed editor is left alone; its `open` runs anyway before it is shown.
    if (m_editor->getParent()) m_editor->followRecord();
}

void AllianceChangeFunCell::showOpen(bool isOpen) {
    auto [width, header] = getContentSize();
    // Only the background grows, say from 80 to 280 for an editor 200 high. The row keeps its own
    // size, from which the height of the heading is read each time.
    m_bg->setContentSize({width, header + (isOpen ? m_editor->getContentSize().height : 0)});
    m_arrow->setRotation(isOpen ? 90 : 0);
}

void AllianceChangeFunCell::toggle() {
    if (m_editor->getParent()) {
        reset();
        // The same news goes out without a value on closing and with the kind on opening, which is
        // how listeners can tell them apart. It is posted after the row has changed.
        post(News::settingOpened);
    } else {
        playSoundEffect("currency");
        open();
        post(News::settingOpened, IntValue::create(m_type));
    }
}
