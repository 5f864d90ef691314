/*
 * Lets the toolbar start a social login without knowing who performs it.
 */
#pragma once

#include "Bindero/Core/IBean.h"

class ISocialLoginManager : public virtual IBean
{
public:
    virtual void LogIn() = 0;
};
