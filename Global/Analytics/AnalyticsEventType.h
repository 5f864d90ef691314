/*
 * Lists the kinds of events and the types of value that can go with them. AnalyticsManager looks a
 * type up in its table to find the names to send, and drops Disabled before that.
 */
#pragma once

#include "Engine/Data/NamedEnum.h"

#include <string>
#include <utility>
#include <variant>
#include <vector>

// The numbers have gaps and follow no order of meaning: TimeInGame48h is 25 but TimeInGame2m is
// 26, so comparing two types says nothing about their times.
NAMED_ENUM(AnalyticsEventType, Disabled = 0, Played10Seconds = 1, SessionStart = 2, RetentionDay0 = 4,
           RetentionDay1 = 5, RetentionDay7 = 6, RetentionDay30 = 7, RetentionUserReturn = 8, InAppOpen = 9,
           AdsFSStart = 12, AdsRWStart = 13, AdsRWCallback = 14, QuestStart = 15, TimeInGame20s = 16, TimeInGame1m = 17,
           TimeInGame5m = 18, TimeInGame15m = 19, TimeInGame30m = 20, TimeInGame1h = 21, TimeInGame2h = 22,
           TimeInGame8h = 23, TimeInGame24h = 24, TimeInGame48h = 25, TimeInGame2m = 26, TimeInGame3m = 27,
           TimeInGame10m = 29, GamePlayStatus = 30, FNormal020 = 40, FNormal20p = 50, FPS = 55, AudienceNumber = 60,
           TutorialSkipped = 61, ShopOpen = 70, TrackingCommon = 80, TrackingCommonTotal = 90, QuestDone = 100,
           TrackingKill = 101, TrackingKillTotal = 110, TrackingSpend = 120, TrackingSpendTotal = 130,
           TrackingAds = 140, TrackingAdsTotal = 150, AdsIgNoFll = 180, AdsIgShow = 190, PlcIgShow = 200,
           AdImpression = 210, AdIgImpression = 220, RateUs = 230)

using AnalyticsValue = std::variant<std::string, int, int64_t, float, double>;

// Names and values. Services get them in this order.
using AnalyticsParameters = std::vector<std::pair<std::string, AnalyticsValue>>;
