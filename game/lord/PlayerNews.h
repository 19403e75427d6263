#pragma once

namespace engine {
class Dictionary;
}

/// Takes what the server says of the one who plays, and works out anew what his VIP points and his level grant him.
void takeNewsOfPlayer(const engine::Dictionary* news);
