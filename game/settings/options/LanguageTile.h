#pragma once

#include "game/ui/lists/ListRows.h"

/// A language that the game or its moderators may speak.
struct Language {
    std::string_view code, flag, name;
    const char* nameKey;  // of its name in the player's language

    static std::span<const Language> all();
    /// The language with a code, which may be one of the chat's; null for none.
    static const Language* find(std::string_view code);
};

/// Tells that a message has been translated, and from which language: its name, or the code of one that the game doesn't know.
std::string translationNote(const std::string& code);

/// A language in a grid, with its flag and what it calls itself.
class LanguageTile : public ListRow {
public:
    using Handler = std::function<void()>;

    LanguageTile() { setLayout("LanguageSettingCell"); }
    void setData(const Language* language, bool isChosen, const Handler& onChoose);
    void onTapped() override { m_onChoose(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    Handler m_onChoose;
    CCSafeObject<engine::NineSlice> m_iconBG;
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_name;
};
