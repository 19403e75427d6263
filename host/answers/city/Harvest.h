#pragma once

class PracticeServer;
namespace engine {
class Dictionary;
}

/// Gives the player what a producer has yielded since it was last emptied. False for a building that produces nothing.
bool emptyProducer(PracticeServer& server, engine::Dictionary& building);
