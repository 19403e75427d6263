#pragma once

#include <string>

/// What a rank is called: as the alliance has chosen, or else as usual. Applicants have rank 0.
std::string rankTitle(int rank, const std::string& chosen = {});
