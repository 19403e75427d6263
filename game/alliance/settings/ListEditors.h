#pragma once

#include "engine/widgets/EditBox.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/settings/SettingEditor.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"

/// The languages that the alliance may declare. A tap sends one.
class LangList : public SettingEditor {
public:
    LangList();
    void open() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void choose(const std::string& language);

    std::vector<std::string> m_languages;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_langList;
};

/// New names for the five ranks, or for those of five fortresses that the alliance has.
class TitlesEditor : public SettingEditor, public engine::EditBoxDelegate {
public:
    enum Subject { Ranks, Territories };

    explicit TitlesEditor(Subject subject);
    ~TitlesEditor() override;
    void open() override;
    void followRecord() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    class Line;

    /// Where the alliance's record has the name of a number, from 1; null for a fortress that is not there.
    std::string* nameOf(int number) const;
    std::string standardNameOf(int number) const;
    void editBoxChanged(engine::EditBox*, const std::string&) override { checkTitles(); }
    void checkTitles();
    void onConfirmClick();
    void takeNames(const FiveNames& names);

    Subject m_subject;
    std::vector<CCSafeObject<Line>> m_titleLines;
    CCSafeObject<engine::Node> m_lines;
    CCSafeObject<engine::ControlButton> m_confirmBtn;
};
