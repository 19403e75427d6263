#pragma once

#include "engine/base/Values.h"

#include <set>
#include <string>

/// Others' marches of which news may have been lost. They stay on the map until their kingdom's next tiles come, and go if these
/// are without them.
class DoubtedMarches : public engine::Object {
public:
    static DoubtedMarches* getInstance();

    /// Doubts all marches except the player's own and those that lead a rally with him.
    void addAll();
    /// Ends the doubt about a kingdom's marches, when the area that the map shows has come anew: those that are not among the
    /// ones `told` leave the map.
    void settle(const engine::Array* told, int kingdom);
    /// Takes all doubted marches off the map.
    void forgetAll();

private:
    static void takeOffMap(const std::string& uuid);

    std::set<std::string> m_uuids;
};
