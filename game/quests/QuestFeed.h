#pragma once

/// Tells the player's friends on the social network of a finished quest, if he allows it and not too often.
void postQuestToFeed();
