#pragma once

#include "engine/base/Weak.h"
#include "engine/input/Touch.h"
#include "engine/scene/Node.h"
#include "game/base/Observing.h"

#include <unordered_map>
#include <vector>

/// What screens read of the game's state. `Refills.cpp` lists the news by which each kind changes.
enum class StateKind : unsigned {
    Goods = 1,           // items and materials
    Resources = 1 << 1,  // gold, militia and stamina, too
    Army = 1 << 2,       // soldiers, traps and the wounded
    Buildings = 1 << 3,
    Queues = 1 << 4,
    Research = 1 << 5,
    Lord = 1 << 6,       // level and VIP
    Alliance = 1 << 7,   // the player's: its points and research, and his rank
    Equipment = 1 << 8,  // pieces, and whatever else the lord may wear, forge, learn or collect
};

constexpr StateKind operator|(StateKind one, StateKind other) { return StateKind(unsigned(one) | unsigned(other)); }
constexpr bool operator&(StateKind one, StateKind other) { return (unsigned(one) & unsigned(other)) != 0; }

/// Fills open screens again when something has changed that they read: once for all that a frame brings, and not while the player
/// has a finger on the screen or a wheel turns.
class Refills : public engine::Object, private engine::DeathWatcher {
public:
    static Refills* getInstance();
    Refills();
    ~Refills() override;

    /// Takes the method that `fillBy` names.
    void setFill(engine::Node* node, std::function<void()> fill);
    /// Has a method called after changes of these kinds. A node without one of its own is filled as `fillBy` says.
    void add(engine::Node* node, StateKind kinds, engine::MethodId id = {}, std::function<void()> fill = {});
    /// Notes a change of which no news tell: its readers are called in the next frame.
    void note(StateKind kind);

private:
    struct Reader {
        engine::Weak<engine::Node> node;
        StateKind kinds;
        engine::MethodId id;
        std::function<void()> fill;
    };

    void onDeath(engine::Object* node) override { m_fills.erase(node); }
    void refill(float);
    void fill(const Reader& reader) const;

    std::unordered_map<const engine::Object*, std::function<void()>> m_fills;
    std::vector<Reader> m_readers;
    StateKind m_changed{};
    bool m_isFilling = false;
    engine::Ref<engine::TouchListener> m_touches;
    int m_fingers = 0;
};

/// Names what the method of `fillBy` reads: `refillAfter(this, Goods | Army)`. It is called again when that has changed, and must
/// send nothing. A screen that asks the server there names another method, which shows what the screen has.
inline void refillAfter(engine::Node* node, StateKind kinds) { Refills::getInstance()->add(node, kinds); }
template <class Target, class Class>
void refillAfter(Target* node, StateKind kinds, void (Class::*show)()) {
    Refills::getInstance()->add(node, kinds, engine::MethodId(show), functionOf(node, show));
}

/// Screens are not filled again while one of these lives.
class RefillPause {
public:
    RefillPause() { ++s_count; }
    ~RefillPause() { --s_count; }
    RefillPause(const RefillPause&) = delete;
    static bool isOn() { return s_count > 0; }

private:
    inline static int s_count = 0;
};
