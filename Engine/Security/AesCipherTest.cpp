/*
 * Compares AesCipher with a result of the openssl command, then checks the way there and back and
 * what is refused.
 */
#include "Engine/Security/AesCipher.h"

#include <gtest/gtest.h>

namespace
{
std::vector<uint8_t> Counting(int count)
{
    std::vector<uint8_t> bytes(count);
    for (int i = 0; i < count; ++i)
        bytes[i] = static_cast<uint8_t>(i);
    return bytes;
}
}

TEST(AesCipherTest, AgreesWithOtherTools)
{
    // printf 'Zoë' | openssl enc -aes-256-cbc -K 000102..1f -iv 000102..0f -base64
    const AesCipher cipher(Counting(32), Counting(16));
    EXPECT_EQ(cipher.Encrypt("Zoë"), "7oezLiS94r1D5Q8ejkC7PQ==");
    // Includes the empty text and whole blocks such as 16, which gain a full block of padding. The
    // space and line break must be skipped.
    for (int length = 0; length < 50; ++length)
    {
        const std::string text(length, 'x');
        EXPECT_EQ(cipher.Decrypt(" " + cipher.Encrypt(text) + "\n"), text);
    }
}

TEST(AesCipherTest, RefusesWhatItDidNotWrite)
{
    const AesCipher cipher(Counting(32), Counting(16));
    // 29 characters become 32 bytes or 44 letters. The first 24 are still base64, but of 18 bytes,
    // which is no whole number of blocks.
    const std::string damaged = cipher.Encrypt("a text of more than one block").substr(0, 24);
    for (const char* text : {"{\"a\":1}", "abc", "", "====", "AAAA", damaged.c_str()})
        EXPECT_THROW(cipher.Decrypt(text), std::invalid_argument) << text;
    EXPECT_THROW(AesCipher(Counting(31), Counting(16)), std::invalid_argument);
}
