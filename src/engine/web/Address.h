#pragma once
#include <string>
#include <string_view>

namespace engine {

/// A value as it may stand in an address or a form: all but letters, digits and "-_.~" as "%XX".
std::string Escaped(std::string_view text);

/// An address with the blanks and foreign letters escaped that no server would take.
std::string Sendable(std::string_view address);

/// Returns whether an address leads to a web page, and not to a file or a program.
bool IsWebAddress(std::string_view address);
bool IsOnThisMachine(std::string_view address);

}  // namespace engine
