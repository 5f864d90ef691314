#pragma once

#include "Common/Pool/IPoolManager.h"
#include "Mission/CommonGameUI/InGameMessage.h"
#include "Mission/CommonGameUI/MessageType.h"

#include <vector>

// Short messages that appear one after the other.
class MessageFeed
{
public:
    void Add(IPoolManager& pool, std::string_view message, MessageType type, Sprite* icon);
    void Frame(IPoolManager& pool);

    void Describe(Fields& fields);

private:
    // How many may wait before another one is dropped.
    static constexpr size_t MessagesMaxQueueLength = 50;

    struct MessagePreset
    {
        MessageType presetType = MessageType::Undefined;
        Colour presetColor;

        void Describe(Fields& fields) { fields("presetType", presetType)("presetColor", presetColor); }
    };

    void ShowNext();

    struct Settings
    {
        std::vector<MessagePreset> messagePresets; // other types are white
        Ref<InGameMessage> messageTemplate;
        Ref<SceneObject> inGameMessageParent;
        Ref<LayoutRect> inGameMessageStartPosition; // while it is switched off, nothing is shown and nothing ages
        int maxMessageCount = 4;                    // on the screen
        float startedShowTime = 0.8f;               // seconds from one line to the next
        float messageLifeTime = 1.0f;               // seconds
    } settings;

    std::vector<InGameMessage*> messageQueue;   // those that wait, the oldest first
    std::vector<InGameMessage*> inGameMessages; // those on the screen, in the order in which they came
    double lastMessageShowedTime = -1.0;        // game time
};
