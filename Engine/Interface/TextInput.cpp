/*
 * Collects typed text while writing is on and shows it in a label, with "|" as the cursor. A click
 * starts writing; Return, a press outside or being switched off ends it. SetWriting listens for
 * keys only in between.
 */
#include "Engine/Interface/TextInput.h"

#include "Engine/Input/Input.h"

static const ComponentClass<TextInput> componentClass{"TextInput"};

void TextInput::Describe(Fields& fields)
{
    fields("label", label)("text", text)("maxLength", maxLength);
    Selectable::Describe(fields);
}

void TextInput::SetText(std::string newText)
{
    text = std::move(newText);
    if (label)
        label->SetText(isWriting ? text + "|" : text);
}

void TextInput::SetWriting(bool writing)
{
    if (isWriting == writing)
        return;
    isWriting = writing;
    Input::SetTyping(writing);
    if (writing)
        Input::OnKeyPressed.Add({this, &TextInput::KeyPressed});
    else
        Input::OnKeyPressed.Remove({this, &TextInput::KeyPressed});
    SetText(text);
}

void TextInput::PointerClick(Pointer&)
{
    if (IsInteractable())
        SetWriting(true);
}

void TextInput::Frame()
{
    if (!isWriting)
        return;
    const std::string& typed = Input::TypedText();
    // Typed text that would exceed the limit is refused whole, not cut, so no character is split.
    if (!typed.empty() && text.size() + typed.size() <= static_cast<size_t>(maxLength))
        SetText(text + typed);
    if (Input::WasPressed() && !Object().Get<LayoutRect>()->ContainsScreenPoint(Input::PointerPosition()))
        SetWriting(false);
}

void TextInput::KeyPressed(std::string_view key)
{
    if (key == "Return")
        return SetWriting(false);
    if (key != "Backspace" || text.empty())
        return;
    size_t end = text.size() - 1;
    // In UTF-8 these bytes begin with the bits 10. For "é", C3 A9, the loop steps back from A9 to
    // C3 and both are removed.
    while (end > 0 && (text[end] & 0xc0) == 0x80) // the inner bytes of a character
        --end;
    SetText(text.substr(0, end));
}

void TextInput::SwitchedOff()
{
    Selectable::SwitchedOff();
    SetWriting(false);
}
