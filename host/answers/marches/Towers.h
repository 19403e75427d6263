#pragma once

class March;

/// Takes the towers' toll from a march that has reached its target, and mails the losses. The towers of the alliance that it has
/// come against have shot at it on its way.
void passTowers(March& march);
