#include "Mission/CommonGameUI/InterludeView.h"

#include <utility>

void InterludeView::Open()
{
    if (IView* content = GetPanelManager().GetCurrentOpenedContentView(); content != this)
        lastOpenedContent = content;
    BaseView::Open();
}

void InterludeView::Close()
{
    // Another view that comes in its place has taken the focus first.
    const bool isReplaced = !hasFocus && !GetPanelManager().IsHaveOpenedPopup();
    BaseView::Close();
    if (const Ref<IView> content = std::exchange(lastOpenedContent, nullptr); content && !isReplaced)
        content->Open();
}

void InterludeView::OnFocus()
{
    hasFocus = true;
    BaseView::OnFocus();
}

void InterludeView::OnFocusLost()
{
    hasFocus = false;
    BaseView::OnFocusLost();
}
