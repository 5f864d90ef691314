#include "Global/RequestManager/BaseResponse.h"

#include "Engine/Data/Fields.h"

#include <fmt/format.h>

NAMED_ENUM(HttpStatusCode, Continue = 100, SwitchingProtocols = 101, OK = 200, Created = 201, Accepted = 202,
           NonAuthoritativeInformation = 203, NoContent = 204, ResetContent = 205, PartialContent = 206,
           MultipleChoices = 300, MovedPermanently = 301, Found = 302, SeeOther = 303, NotModified = 304,
           UseProxy = 305, TemporaryRedirect = 307, PermanentRedirect = 308, BadRequest = 400, Unauthorized = 401,
           PaymentRequired = 402, Forbidden = 403, NotFound = 404, MethodNotAllowed = 405, NotAcceptable = 406,
           ProxyAuthenticationRequired = 407, RequestTimeout = 408, Conflict = 409, Gone = 410, LengthRequired = 411,
           PreconditionFailed = 412, ContentTooLarge = 413, UriTooLong = 414, UnsupportedMediaType = 415,
           RangeNotSatisfiable = 416, ExpectationFailed = 417, MisdirectedRequest = 421, UnprocessableContent = 422,
           UpgradeRequired = 426, TooManyRequests = 429, InternalServerError = 500, NotImplemented = 501,
           BadGateway = 502, ServiceUnavailable = 503, GatewayTimeout = 504, HttpVersionNotSupported = 505)

std::string BaseResponse::GetErrorMessage() const
{
    return fmt::format("HTTP code: {}, {}", ToText(static_cast<HttpStatusCode>(httpCode)), errorMessage);
}

void GetTimeResponse::Describe(Fields& fields)
{
    fields("message", message);
}
