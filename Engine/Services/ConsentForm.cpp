#include "Engine/Services/ConsentForm.h"

#include "Engine/Data/Templates.h"
#include "Engine/Device/Application.h"
#include "Engine/Device/Device.h"
#include "Engine/Interface/Canvas.h"

static const ComponentClass<ConsentForm> componentClass{"ConsentForm"};

void ConsentForm::Describe(Fields& fields)
{
    fields("canvas", canvas);
    fields.Operation("AcceptButtonClicked", &ConsentForm::Accept);
    fields.Operation("RefuseButtonClicked", &ConsentForm::Refuse);
    fields.Operation("ShowPrivatePolicyClicked", &ConsentForm::ShowPolicy);
}

void ConsentForm::Make(const std::atomic<bool>& isOpen, Choice choose)
{
    SceneObject& object = SceneObject::Copy(Templates::Get("Consent/Form"));
    object.SetName("Gate");
    ConsentForm& form = *object.Get<ConsentForm>();
    form.isOpen = &isOpen;
    form.choose = std::move(choose);
}

void ConsentForm::Frame()
{
    canvas->SetEnabled(*isOpen);
}

void ConsentForm::ShowPolicy()
{
    Device::OpenLink(Application::Get().PrivacyPolicyLink());
}
