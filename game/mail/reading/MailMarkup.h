#pragma once

#include "engine/widgets/RichText.h"

/// A mail's text in the passages in which it is shown. Of a very long one, only the beginning is.
using MailRuns = std::vector<engine::RichText::Run>;

/// A text as it stands, whatever marks it holds.
MailRuns plainRuns(std::string_view text);
/// A text with its `<a color="255,0,0">colours</a>` or, where it has none, its `<a href="https://…">links</a>`. Only pages of the
/// web are linked to.
MailRuns markedRuns(std::string_view text);
/// A text with the `[color=ffA22200]colours[/color]` in which the game words some mails.
MailRuns wordedRuns(std::string_view text);
