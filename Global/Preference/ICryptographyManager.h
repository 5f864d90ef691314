#pragma once

#include "Bindero/Core/IBean.h"

#include <string>
#include <string_view>

// Encrypts the stored texts.
class ICryptographyManager : public virtual IBean
{
public:
    // Reads the key and sets up the cipher. Fails with a message when the key cannot be used.
    virtual void Init() = 0;

    // To base64 and back. The same text always gives the same result; an empty text stays empty.
    virtual std::string Encrypt(std::string_view text) = 0;

    // Fails for a text that Encrypt did not make.
    virtual std::string Decrypt(std::string_view text) = 0;
};
