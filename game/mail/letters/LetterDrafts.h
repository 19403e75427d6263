#pragma once

#include <cstdint>
#include <map>
#include <string>

struct LetterDraft {
    std::string toName, contents;
    int64_t sentAt = 0;  // for a letter that was sent, and never answered
    int64_t keptAt = 0;
};

/// New letters that the player has begun and not sent, by what he was writing. The device keeps them, too.
class LetterDrafts {
public:
    /// The player is in: takes up what he has left.
    void restore();
    /// Null for none.
    const LetterDraft* find(const std::string& subject) const;
    void keep(const std::string& subject, LetterDraft draft);
    void forget(const std::string& subject);

private:
    void save() const;

    std::map<std::string, LetterDraft> m_drafts;
    std::string m_storeKey;  // empty until he is in
};
