#include "Global/Preference/CryptographyManager.h"

#include "Engine/Objects/ComponentClass.h"

#include <charconv>

static const ComponentClass<CryptographyManager> componentClass{"CryptographyManager"};

namespace
{
constexpr const char* CipherConfigFile = "Config/SaveCipher";

// Pairs of hexadecimal digits with blanks between them.
struct CipherKeys
{
    std::string aesKeyHex;
    std::string ivKeyHex;

    void Describe(Fields& fields) { fields("aesKeyHex", aesKeyHex)("ivKeyHex", ivKeyHex); }
};

std::vector<uint8_t> ReadBytes(const char* name, std::string hex, size_t count)
{
    std::erase(hex, ' ');
    std::vector<uint8_t> bytes(hex.size() / 2);
    bool isHex = hex.size() % 2 == 0;
    for (size_t i = 0; i < bytes.size(); ++i)
    {
        const char* digits = hex.data() + 2 * i;
        isHex &= std::from_chars(digits, digits + 2, bytes[i], 16).ptr == digits + 2;
    }
    if (!isHex || bytes.size() != count)
        throw DataError(std::string(CipherConfigFile) + ": " + name + " must be " + std::to_string(count) +
                        " bytes as pairs of hexadecimal digits");
    return bytes;
}
}

void CryptographyManager::Init()
{
    const auto keys = ReadRecord<CipherKeys>(CipherConfigFile);
    cipher.emplace(ReadBytes("aesKeyHex", keys.aesKeyHex, AesCipher::KeyBytes),
                   ReadBytes("ivKeyHex", keys.ivKeyHex, AesCipher::IVBytes));
}

std::string CryptographyManager::Encrypt(std::string_view text)
{
    return text.empty() ? std::string() : cipher->Encrypt(text);
}

std::string CryptographyManager::Decrypt(std::string_view text)
{
    std::string plain = text.empty() ? std::string() : cipher->Decrypt(text);
    if (plain.starts_with("\xEF\xBB\xBF")) // a byte-order mark
        plain.erase(0, 3);
    return plain;
}
