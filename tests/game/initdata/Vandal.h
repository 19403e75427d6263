/*
 * Damages one entry per round in a tree of dictionaries and lists. spoil() counts the rounds and
 * walks down from the top, dictionaryIn() picks each step of the way and spoilOne() changes an
 * entry where the walk ends. All of them draw from one generator in turn, so one draw more or less
 * changes everything that follows for a given seed.
 */
#pragma once

#include "engine/base/Values.h"

#include <random>

/// Spoils data as broken servers and lines do: parts are missing, exchanged, cut or of another kind. The same seed always does
/// the same damage.
class Vandal {
public:
    explicit Vandal(unsigned seed) : m_random(seed) {}

    void spoil(engine::Dictionary* data, int times) {
        // spoilOne() needs at least one key to choose from. The top is tested here, as removals
        // can empty it; the dictionaries further down come from dictionaryIn(), which returns none
        // that are empty.
        for (; times > 0 && !data->empty(); --times) {
            auto* place = data;
            while (auto* inside = dictionaryIn(place)) {
                // One time in four the walk stops early, so that entries near the top are hit as
                // well as the deepest ones.
                if (chance(4)) break;
                place = inside;
            }
            spoilOne(place);
        }
    }

private:
    // The count must be above zero. The remainder is used instead of a standard distribution
    // because the numbers of mt19937 are fixed by the standard, while those of the distributions
    // differ between libraries.
    int below(int count) { return int(m_random() % unsigned(count)); }
    bool chance(int oneIn) { return below(oneIn) == 0; }

    /// A dictionary inside another one, also in its lists; null when none is found.
    engine::Dictionary* dictionaryIn(engine::Dictionary* place) {
        auto keys = place->keys();
        // Five random picks, not a full search: a dictionary that is there can be missed, and the
        // walk then ends one level higher. Lists are entered one level deep.
        for (int tries = 0; tries < 5 && !keys.empty(); ++tries) {
            auto* value = place->object(keys[size_t(below(int(keys.size())))]);
            if (auto* list = dynamic_cast<engine::Array*>(value); list && !list->empty())
                value = list->object(size_t(below(int(list->size()))));
            if (auto* inside = dynamic_cast<engine::Dictionary*>(value); inside && !inside->empty()) return inside;
        }
        return nullptr;
    }

    void spoilOne(engine::Dictionary* place) {
        static const char* const nonsense[] = {
            "",
            "-1",
            "0",
            "99999999999999999999999",
            "-9223372036854775808",
            "1e308",
            "-1e300",
            "nan",
            "inf",
            "2147483648",
            "|",
            ";;|;",
            "a;b|c;d",
            "1;2;3;4;5",
            "\xFF\xC0\x80",
            "now",
            "{0}{1}",
            "%s%n",
            "500000",
            "400000",
            "0.0000001",
        };
        auto keys = place->keys();
        auto& key = keys[size_t(below(int(keys.size())))];
        // The Ref keeps the value alive when its place is overwritten, which the exchange below
        // relies on. The key stays valid too, as it lies in the local list of keys.
        engine::Ref<engine::Object> value = place->object(key);
        // Six of the eight numbers have a case of their own; 6 and 7 fall to the default, so
        // nonsense text comes twice as often as any other damage.
        switch (below(8)) {
            case 0: place->remove(key); break;
            case 1: place->set(key, engine::Dictionary::create()); break;
            case 2: place->set(key, engine::Array::create()); break;
            case 3: {  // exchanged with a neighbour
                auto& other = keys[size_t(below(int(keys.size())))];
                engine::Ref<engine::Object> neighbour = place->object(other);
                place->set(key, neighbour.get());
                place->set(other, value.get());
                break;
            }
            case 4: {  // cut off
                auto text = place->text(key);
                // Counted in bytes: seven become three, one becomes none, and a character of
                // several bytes may be cut through.
                place->set(key, text.substr(0, text.size() / 2));
                break;
            }
            case 5: {  // a list with a hole and a stranger
                if (auto* list = dynamic_cast<engine::Array*>(value.get())) {
                    // The place may also be one past the last element, which is why one is added
                    // to the size. A value that is no list passes this case unharmed.
                    list->insert(size_t(below(int(list->size()) + 1)), engine::TextValue::create("?"));
                    if (chance(2)) list->add(nullptr);
                }
                break;
            }
            default: place->set(key, nonsense[size_t(below(int(std::size(nonsense))))]);
        }
    }

    std::mt19937 m_random;
};
