#include "platform_sdk/webview/page.h"

namespace orvane {

bool Page::IsPersonal() const {
    switch (mode) {
        case WebViewMode::Certification:
        case WebViewMode::CertificationForUnresist:
        case WebViewMode::CertificationForReleaseDormancy:
        case WebViewMode::CertificationForCertOnly:
        case WebViewMode::UPPTest:
        case WebViewMode::SetLimitLose:
        case WebViewMode::LimitLose:
            return true;
        default:
            return false;
    }
}

}  // namespace orvane
