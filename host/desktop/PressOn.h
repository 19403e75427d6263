#pragma once

/// Does what a player does who wants to be in the game at once: presses the button that leads on from the loading scene.
/// False once he is in: if he comes back to the gate, he wants to choose there.
bool pressOn();
