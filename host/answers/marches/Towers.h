#pragma once

class March;

/// A march has reached its target: the towers of the alliance that it has come against have shot at it on its way.
void passTowers(March& march);
