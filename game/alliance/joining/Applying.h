#pragma once

#include <functional>
#include <string>

class AllianceInfo;

/// Joins an alliance or applies to it, whichever the server makes of the request, under a wheel. A new member is led to the
/// alliance's home after `onAgreed`; an alliance that he has only applied to is marked as such before it.
void applyTo(AllianceInfo* alliance, std::function<void(bool hasJoined)> onAgreed = nullptr);
/// Does the same for an alliance that the player knows only by a call to join it. An applicant reads where his application has
/// gone.
void answerCall(const std::string& allianceId, const std::string& name, std::function<void()> onAgreed = nullptr);

void tellOfApplication(const std::string& allianceName);

/// Greets the allies of a new member, and leads him to the alliance's home unless he has gone on to something else.
void enterAlliance(bool hasGoneOn);

/// Whether an alliance asks for a castle level or for power.
bool hasRestrictions(const AllianceInfo& alliance);
