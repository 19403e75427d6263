#pragma once

class PracticeServer;
namespace engine {
class Dictionary;
}

/// Has producers keep what they yield from now on: for tests that count resources while time passes.
void stopDeliveries(PracticeServer& server);

/// Gives the player what a producer has yielded since it was last emptied. False for a building that produces nothing.
bool emptyProducer(PracticeServer& server, engine::Dictionary& building);
