#pragma once

#include <string>
#include <string_view>

// Keys, tokens and passwords. None of them comes from the seeded dice, and none is stored as it is.
namespace server {

// So many bytes of chance as hexadecimal digits.
std::string RandomHex(int bytes);
// Six decimal digits, for a player to type.
std::string RandomCode();
// Takes the same time wherever they differ.
bool SameSecret(std::string_view a, std::string_view b);

// What is stored of a log-in key, which is long and random.
std::string Fingerprint(std::string_view key);
// What is stored of a password: a salt and the scrypt hash.
std::string HashPassword(std::string_view password);
bool IsPassword(std::string_view password, std::string_view stored);

}  // namespace server
