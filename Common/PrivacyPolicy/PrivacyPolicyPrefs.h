#pragma once

// What the first scene remembers, outside the preference service, which does not run there yet.
namespace PrivacyPolicyKeysContainer
{
inline constexpr const char* EuropeanUserKey = "EuropeanUserKey"; // the law of the player's place wants consent
inline constexpr const char* PrivacyPolicyAcceptedKey = "PrivacyPolicyAcceptedKey";
}

namespace PrivacyPolicyPrefs
{
// False while nobody knows.
bool GetBool(const char* key);
void SetBool(const char* key, bool value);

// Whether services must ask for the player's consent: not only where the law is known to want it, but also while nobody
// knows.
bool MayNeedConsent();
}
