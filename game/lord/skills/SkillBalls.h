#pragma once

// The points of a reset fly back as balls, over a layer, from a node to the node that counts the free ones.

void flySkillBalls(engine::Node* layer, const engine::Node* skill, const engine::Node* goal, int level);
void flyTreeBalls(engine::Node* layer, const engine::Node* tree, const engine::Node* goal, int points);
