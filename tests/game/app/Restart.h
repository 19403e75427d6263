#pragma once

class PlayedGame;

/// The player ends the app, and opens it again when some time has passed. Only the server and the device's files remember him.
void restartApp(PlayedGame& played, double secondsAway);

/// A phone ends the app's process, without a word, while he has another app in front; later he opens it again. What was not on
/// the device's disk when he left is gone.
void killApp(PlayedGame& played, double secondsAway);

/// He has another app in front for so long. Nothing runs meanwhile but the clock.
void lookAway(PlayedGame& played, double seconds);
