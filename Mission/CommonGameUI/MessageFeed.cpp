#include "Mission/CommonGameUI/MessageFeed.h"

#include "Engine/Time/Time.h"

#include <algorithm>

void MessageFeed::Describe(Fields& fields)
{
    fields("messagePresets", settings.messagePresets)("messageTemplate", settings.messageTemplate);
    fields("inGameMessageParent", settings.inGameMessageParent);
    fields("inGameMessageStartPosition", settings.inGameMessageStartPosition);
    fields("maxMessageCount", settings.maxMessageCount)("startedShowTime", settings.startedShowTime);
    fields("messageLifeTime", settings.messageLifeTime);
}

void MessageFeed::Add(IPoolManager& pool, std::string_view message, MessageType type, Sprite* icon)
{
    if (messageQueue.size() > MessagesMaxQueueLength)
        return;
    InGameMessage& line = pool.GetFromPool(*settings.messageTemplate);
    line.Object().SetActive(false);
    line.Object().SetParent(settings.inGameMessageParent.Get(), false);
    line.Object().SetLocalScale(Vector3::One);

    const auto preset = std::ranges::find(settings.messagePresets, type, &MessagePreset::presetType);
    line.Setup(message, preset != settings.messagePresets.end() ? preset->presetColor : Colour::White, icon);
    messageQueue.push_back(&line);
}

void MessageFeed::Frame(IPoolManager& pool)
{
    if (!settings.inGameMessageStartPosition->Object().IsActiveInHierarchy())
        return;
    if (!messageQueue.empty() && Time::Now() > lastMessageShowedTime + settings.startedShowTime)
        ShowNext();
    for (size_t i = inGameMessages.size(); i-- > 0;)
    {
        InGameMessage& line = *inGameMessages[i];
        line.UpdateProcess(Time::Delta());
        if (line.CurrentLifeTime() <= settings.messageLifeTime)
            continue;
        inGameMessages.erase(inGameMessages.begin() + static_cast<ptrdiff_t>(i));
        pool.ReturnToPool(&line);
    }
    if (static_cast<int>(inGameMessages.size()) > settings.maxMessageCount)
    {
        pool.ReturnToPool(inGameMessages.back());
        inGameMessages.pop_back();
    }
}

void MessageFeed::ShowNext()
{
    InGameMessage& line = *messageQueue.front();
    messageQueue.erase(messageQueue.begin());
    line.ShowAt(settings.inGameMessageStartPosition->AnchoredPosition());
    inGameMessages.push_back(&line);
    lastMessageShowedTime = Time::Now();
}
