/*
 * Makes random tokens and codes, and turns keys and passwords into texts to store and compare.
 * HashPassword and IsPassword share SaltedHash, so that a check can repeat the hash with the
 * stored salt.
 */
#include "server/Secrets.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <span>
#include <stdexcept>
#include <vector>

namespace server {
namespace {

using Digest = std::array<unsigned char, 32>;

void Check(int result) {
    if (result != 1) throw std::runtime_error("the crypto library has failed");
}

std::string Hex(std::span<const unsigned char> bytes) { return fmt::format("{:02x}", fmt::join(bytes, "")); }

std::string SaltedHash(std::string_view password, std::string_view salt) {
    // scrypt needs about 128 * 32768 * 8 bytes here, or 32 MiB, and the limit of 64 MiB leaves
    // room for it. The stored text doesn't hold these numbers, so with another cost, blockSize or
    // lanes the old passwords no longer match.
    constexpr std::uint64_t cost = 1 << 15, blockSize = 8, lanes = 1, mostMemory = 64 << 20;
    Digest hash;
    Check(EVP_PBE_scrypt(password.data(), password.size(),
                         reinterpret_cast<const unsigned char*>(salt.data()), salt.size(), cost, blockSize,
                         lanes, mostMemory, hash.data(), hash.size()));
    return fmt::format("{}:{}", salt, Hex(hash));
}

}  // namespace

std::string RandomHex(int bytes) {
    std::vector<unsigned char> chance(static_cast<std::size_t>(bytes));
    Check(RAND_bytes(chance.data(), bytes));
    return Hex(chance);
}

// Seven bytes are 56 bits, which fit stoull and leave the remainder practically even; 42 becomes
// 000042.
std::string RandomCode() { return fmt::format("{:06}", std::stoull(RandomHex(7), nullptr, 16) % 1'000'000); }

bool SameSecret(std::string_view a, std::string_view b) {
    // An empty secret matches nothing, not even another empty one.
    return !a.empty() && a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

std::string Fingerprint(std::string_view key) {
    Digest hash;
    Check(EVP_Digest(key.data(), key.size(), hash.data(), nullptr, EVP_sha256(), nullptr));
    return Hex(hash);
}

std::string HashPassword(std::string_view password) { return SaltedHash(password, RandomHex(16)); }

bool IsPassword(std::string_view password, std::string_view stored) {
    // The salt stands before the colon. Without a colon the whole text is taken as the salt, the
    // new hash comes out longer, and nothing matches.
    return SameSecret(SaltedHash(password, stored.substr(0, stored.find(':'))), stored);
}

}  // namespace server
