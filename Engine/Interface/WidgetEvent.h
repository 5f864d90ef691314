#pragma once

#include "Engine/Interface/LayoutCall.h"
#include "Engine/Objects/Delegate.h"

// What a widget tells: first to the handlers that its layout names, then to the listeners that code has added.
//
//     button->onClick.Add({this, &ShopView::Buy});
//     "Button": {"onClick": "Buy"}
template <class... Value>
class WidgetEvent
{
public:
    void Add(const Delegate<Value...>& listener) { listeners.Add(listener); }
    void Remove(const Delegate<Value...>& listener) { listeners.Remove(listener); }

    // The handlers of the layout stay.
    void RemoveAll() { listeners.RemoveAll(); }

    void Raise(Value... value)
    {
        calls.Make(OperationValue(value...));
        listeners.Raise(value...);
    }

private:
    template <class Event>
    friend class EventFieldType;

    LayoutCalls calls;
    Signal<Value...> listeners;
};

template <class Event>
class EventFieldType;
template <class... Value>
class EventFieldType<WidgetEvent<Value...>> final : public FieldType
{
    using Event = WidgetEvent<Value...>;

public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        static_cast<Event*>(field)->calls.Read(value, OperationValue(Value{}...), reader);
    }
    void Copy(void* to, const void* from) const override
    {
        static_cast<Event*>(to)->calls.CopyFrom(static_cast<const Event*>(from)->calls);
    }
};

template <class... Value>
struct FieldKind<WidgetEvent<Value...>>
{
    using Type = EventFieldType<WidgetEvent<Value...>>;
};
