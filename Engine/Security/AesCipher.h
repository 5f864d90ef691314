#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// AES with a key of 256 bits in CBC mode, from text to base64 and back.
class AesCipher
{
public:
    static constexpr int KeyBytes = 32;
    static constexpr int IVBytes = 16;

    AesCipher(std::vector<uint8_t> key, std::vector<uint8_t> iv);

    std::string Encrypt(std::string_view text) const;

    // Fails for a text that was not encrypted with this pair.
    std::string Decrypt(std::string_view base64) const;

private:
    std::string Run(std::string_view input, bool encrypts) const;

    std::vector<uint8_t> key;
    std::vector<uint8_t> iv;
};
