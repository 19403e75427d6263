#pragma once

#include "game/ui/sheets/Sheets.h"

#include <functional>
#include <string>

class AllianceTeamInfo;
namespace engine {
class Node;
}

/// How the screens of the war room show what they have in common.
namespace WarLooks {

/// Where the pictures of wars and their targets lie.
struct WarSheets : Sheets {
    WarSheets() : Sheets{Sheet::common(7), Sheet::common(200), Sheet::common(206), Sheet::world(2), Sheet::world(4)} {}
};

std::string flagOf(const AllianceTeamInfo& war);
std::string targetPicture(const AllianceTeamInfo& war);
/// The picture of the alliance's building that is fought for; empty for none.
std::string getTerritorypicStr(const AllianceTeamInfo& war);
/// The tile as `placeText` writes it.
std::string getPosStr(int tileIndex);
/// Lets the plate behind tapped coordinates flash, and then goes on.
void flashThen(engine::Node* plate, std::function<void()> next);

}  // namespace WarLooks
