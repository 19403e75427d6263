#pragma once

#include <map>
#include <string>
#include <vector>

/// One of the two choices of soldiers, 1 or 2, that a player keeps on his device.
class Formation {
public:
    struct Entry {
        std::string soldierId;
        int count = 0;
        bool isDamaged = false;
    };

    explicit Formation(int number) : m_number(number) {}

    bool isSaved() const;
    int total() const;
    std::vector<Entry> entries() const;

    void save(const std::map<std::string, int>& counts);
    /// One that is larger than a march is emptied, and the player is told. True when that has happened.
    bool eraseIfAbove(int marchSize);

private:
    std::string keyOf(const char* word) const;

    int m_number;
};
