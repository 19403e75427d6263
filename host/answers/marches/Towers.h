#pragma once

class March;

/// Takes the toll of the alliance's towers that have shot at a march on its way, when it has reached its target, and mails the
/// losses.
void passTowers(March& march);
