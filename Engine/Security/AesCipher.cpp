/*
 * Encrypts text with OpenSSL and writes it as base64, and turns that back. Encrypt goes through
 * Run and then ToBase64; Decrypt goes through FromBase64 and then Run in the other direction. The
 * constructor checks the sizes of key and iv, on which Run relies, and each Run has a context of
 * its own.
 */
#include "Engine/Security/AesCipher.h"

#include <openssl/evp.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace
{
uint8_t* Bytes(std::string& text)
{
    return reinterpret_cast<uint8_t*>(text.data());
}

const uint8_t* Bytes(std::string_view text)
{
    return reinterpret_cast<const uint8_t*>(text.data());
}

std::string ToBase64(std::string_view bytes)
{
    // Each 3 bytes, or what is left of them, become 4 letters, and EVP_EncodeBlock adds a zero
    // that its result doesn't count: 16 bytes need 24 + 1.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size())));
    return text;
}

std::string FromBase64(std::string_view base64)
{
    std::string text(base64);
    std::erase_if(text, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
    std::string bytes(text.size(), '\0');
    const int length =
        text.size() % 4 == 0 ? EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size())) : -1;
    if (length < 0)
        throw std::invalid_argument("The text is not base64");
    // EVP_DecodeBlock counts padding as bytes: 24 letters that end in == give 18, of which 16 are
    // real.
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(length - padding);
    return bytes;
}
}

AesCipher::AesCipher(std::vector<uint8_t> newKey, std::vector<uint8_t> newIv)
    : key(std::move(newKey)), iv(std::move(newIv))
{
    if (key.size() != KeyBytes || iv.size() != IVBytes)
        throw std::invalid_argument("AES needs a key of 32 bytes and an initialisation vector of 16 bytes");
}

std::string AesCipher::Run(std::string_view input, bool encrypts) const
{
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Encrypting adds 1 to 16 bytes of padding, so 16 bytes become 32. One spare block is enough.
    std::string output(input.size() + IVBytes, '\0');
    int length = 0, rest = 0;
    if (!context || !EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), iv.data(), encrypts) ||
        !EVP_CipherUpdate(context.get(), Bytes(output), &length, Bytes(input), static_cast<int>(input.size())) ||
        !EVP_CipherFinal_ex(context.get(), Bytes(output) + length, &rest))
        throw std::invalid_argument("The text was not encrypted with this key");
    output.resize(length + rest);
    return output;
}

std::string AesCipher::Encrypt(std::string_view text) const
{
    return ToBase64(Run(text, true));
}

std::string AesCipher::Decrypt(std::string_view base64) const
{
    return Run(FromBase64(base64), false);
}
