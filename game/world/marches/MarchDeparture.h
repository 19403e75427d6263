#pragma once

namespace engine {
class Object;
}
struct MarchOrder;
class WorldMarchCommand;

/// The last steps before a march sets out.
namespace MarchDeparture {

/// Takes the stamina that the target costs, and returns the command to send, with the type that the target asks for. Null when
/// the player has too little; he is told.
WorldMarchCommand* afterMarchDeploy(MarchOrder order);
/// Takes the outcome of marches that are sent without the march screen: a refusal fetches the land around their target anew.
void onMarchCallback(engine::Object* result);

}  // namespace MarchDeparture
