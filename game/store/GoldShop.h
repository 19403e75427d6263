#pragma once

/// The other base of a view that sells gold packs. Once a pack has come, the view closes, and the player goes on with what he was
/// about before he lacked the gold.
class GoldShop {};
