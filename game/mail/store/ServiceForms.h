#pragma once

#include "engine/base/Values.h"

/// The Java part keeps mails in forms of its own, with texts for some records. These lead there and back.
namespace ServiceForms {

/// Joins long contents, which come in pieces, "contentsArr". The Java part takes them whole.
void joinContents(engine::Dictionary* mail);
/// The "detail" of a mail that the Java part hands over.
engine::Dictionary* detailOf(const engine::Dictionary* mail);

/// A dictionary of one key for each text such as {"12":30}.
engine::Array* parseWarEffect(const engine::Array* texts);
/// Replaces the texts in a record's "ability", which may have several pairs each, by a dictionary for each pair.
void parseAbility(engine::Dictionary* record);
void parseBattleContentAbility(const engine::Array* generals);

}  // namespace ServiceForms
