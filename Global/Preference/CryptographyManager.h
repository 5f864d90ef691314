#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Objects/Component.h"
#include "Engine/Security/AesCipher.h"
#include "Global/Preference/ICryptographyManager.h"

#include <optional>

// Takes its key from Config/SaveCipher.json.
class CryptographyManager final : public Component, public ICryptographyManager, public IPostResolved
{
public:
    void PostResolved() override { Init(); }

    void Init() override;
    std::string Encrypt(std::string_view text) override;
    std::string Decrypt(std::string_view text) override;

private:
    std::optional<AesCipher> cipher;
};
