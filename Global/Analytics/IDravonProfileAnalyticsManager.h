#pragma once

#include "Bindero/Core/IBean.h"

#include <string>
#include <variant>

struct RevenueReport;

// Tells the service that knows players as a whole. Reports that are made before it is ready wait for it.
class IDravonProfileAnalyticsManager : public virtual IBean
{
public:
    using AttributeValue = std::variant<std::string, double, bool>;

    virtual bool IsInit() const = 0;

    // An empty text says nothing and is left out.
    virtual void ReportUserProfileAttribute(const std::string& name, const AttributeValue& value) = 0;

    virtual void ReportRevenue(const RevenueReport& report) = 0;
};

namespace ProfileAttributeNames
{
inline constexpr const char* AudienceName = "AudienceName";
inline constexpr const char* FirstECPM = "FirstECPM";
inline constexpr const char* FirstECPMCohort = "FirstECPMCohort";
inline constexpr const char* GameplayHours = "GameplayHours";
inline constexpr const char* ReturnDay = "ReturnDay";
}
