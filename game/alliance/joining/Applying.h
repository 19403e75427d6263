#pragma once

#include <functional>

class AllianceInfo;
namespace engine {
class Node;
}

/// Joins an alliance or applies to it, whichever the server makes of the request, with a wheel over the button if there is one.
/// A new member is led to the alliance's home after `onAgreed`; an applicant's record is marked before it.
void applyTo(AllianceInfo* alliance, engine::Node* button, std::function<void(bool hasJoined)> onAgreed);

/// Whether an alliance asks for a castle level or for power.
bool hasRestrictions(const AllianceInfo& alliance);
