#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/base/PlayerObjects.h"

/// Dictionaries that the chat service holds by a number, so that no number from outside is ever taken for an address.
class MailHandles : public engine::Object {
public:
    static MailHandles* getInstance() { return PlayerObjects::get<MailHandles>(); }

    /// Keeps a dictionary under a new number, never 0.
    int give(engine::Dictionary* data) {
        m_held->set(++s_lastHandle, data);
        return s_lastHandle;
    }
    /// Ends a handle. Null for one that is unknown, used up or from before the log-out.
    CCSafeObject<engine::Dictionary> take(int handle) {
        CCSafeObject<engine::Dictionary> data = m_held->as<engine::Dictionary>(handle);
        m_held->remove(handle);
        return data;
    }

private:
    static inline int s_lastHandle = 0;
    CCSafeObject<engine::Dictionary> m_held = engine::Dictionary::create();
};
