#pragma once

#include "Engine/Data/NamedEnum.h"

NAMED_ENUM(MapIconType, None = 0, UserMark = 1, PlayerIcon = 10, RedDot = 20, PoliceCar = 30, PoliceMan = 31,
           StartQuestPoint = 40, NotBoughtProperty = 50, MyProperty = 51, QuestTarget = 60, QuestLine1 = 70,
           QuestLine2 = 71, QuestLine3 = 72, QuestLine4 = 73, QuestLine5 = 74, QuestLine6 = 75, QuestLine7 = 76,
           ArenaExit = 77, QuestLine8 = 78, QuestLine9 = 79, QuestSpawnedEnemyCar = 100, QuestSpawnedPlayerCar = 101,
           QuestSpawnedEnemyNPC = 102, PlayerHome = 103, HelicopterPlace = 104, TankPlace = 105, PolicePlace = 106,
           HospitalPlace = 107, PortPlace = 108, DeliveredVehicle = 120, Property = 130, MetroStation = 140)
