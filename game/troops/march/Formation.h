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
    /// How many of each type, as far as they can be read.
    std::map<std::string, int> counts() const;

    void save(const std::map<std::string, int>& counts);

private:
    std::string keyOf(const char* word) const;

    int m_number;
};
