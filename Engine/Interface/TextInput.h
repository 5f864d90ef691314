/*
 * A clickable text field that holds its text apart from the label, so GetText never contains the
 * cursor.
 */
#pragma once

#include "Engine/Interface/Selectable.h"
#include "Engine/Interface/Text.h"

#include <string>
#include <string_view>

// A line that the player can write.
class TextInput final : public Selectable, public IPointerClickHandler
{
public:
    const std::string& GetText() const { return text; }
    void SetText(std::string newText);

    void PointerClick(Pointer& pointer) override;
    void Frame() override;
    void SwitchedOff() override;
    void Describe(Fields& fields) override;

private:
    void KeyPressed(std::string_view key);
    void SetWriting(bool writing);

    // May be none; the text is then kept without being shown.
    Ref<Text> label;
    std::string text;
    int maxLength = 500; // in bytes
    // Changed through SetWriting, which keeps the key listener in step.
    bool isWriting = false;
};
