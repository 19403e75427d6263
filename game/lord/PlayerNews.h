#pragma once

namespace engine {
class Dictionary;
}

/// Takes what the server says of the one who plays. What his VIP points and his level grant follows.
void takeNewsOfPlayer(const engine::Dictionary* news);
