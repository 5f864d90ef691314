#include "Common/Database/DatabaseManager.h"

#include "Engine/Log/Log.h"

static const ComponentClass<DatabaseManager> componentClass{"DatabaseManager", Singleton};

void DatabaseManager::PostResolved()
{
    entries.clear();
    entriesByName.clear();
    for (const IDatabase* database : databases)
        if (database)
            database->GetAll(entries);

    entriesByName.reserve(entries.size());
    std::erase_if(entries,
                  [&](const IInfo* info)
                  {
                      const bool isNew = entriesByName.emplace(info->GetName(), info).second;
                      if (!isNew)
                          Log::Error("Two entries of the catalogue are named '{}': the first one counts",
                                     info->GetName());
                      return !isNew;
                  });
}

const IInfo* DatabaseManager::Find(std::string_view infoName) const
{
    const auto found = entriesByName.find(infoName);
    return found == entriesByName.end() ? nullptr : found->second;
}

void DatabaseManager::TellMissing(std::string_view infoName) const
{
    if (!infoName.empty() && !infoName.ends_with("None") && toldMissing.emplace(infoName).second)
        Log::Error("No entry '{}' in the catalogue", infoName);
}

void DatabaseManager::Describe(Fields& fields)
{
    for (size_t i = 0; i < databases.size(); ++i)
        fields(databaseNames[i], databases[i]);
}
