/*
 * Gives each object asked about one shared flag, which its weak pointers hold, and turns that flag
 * false when the object's death is reported.
 */
#include "engine/base/Weak.h"

#include <unordered_map>

namespace engine {

namespace {

class Lives : private DeathWatcher {
public:
    std::shared_ptr<const bool> of(Object* object) {
        auto& life = m_lives[object];
        if (!life) {
            life = std::make_shared<bool>(true);
            watch(object);
        }
        return life;
    }

private:
    void onDeath(Object* object) override {
        auto found = m_lives.find(object);
        if (found == m_lives.end()) return;
        *found->second = false;
        // A new object may get the same address later; a leftover entry would hand it the dead
        // one's flag.
        m_lives.erase(found);
    }

    std::unordered_map<const Object*, std::shared_ptr<bool>> m_lives;
};

}  // namespace

std::shared_ptr<const bool> lifeOf(Object* object) {
    static Lives& lives = *new Lives;  // never destroyed: objects may outlive the program's end
    return lives.of(object);
}

}  // namespace engine
