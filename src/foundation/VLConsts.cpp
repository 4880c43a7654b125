/*
 * Builds the store links from the build settings anew at each call; the Google Play one carries
 * the package id as a query parameter.
 */
#include "foundation/VLConsts.h"

#include "framework/BuildSettings.h"

namespace Quorlan::Velmora::VLConsts {

std::string GOOGLE_PLAY_LINK() {
    return Framework::BuildSettings::Get("StoreLink") + "?id=" + Framework::BuildSettings::Get("PackageId");
}
std::string APPLE_STORE_LINK() {
    return Framework::BuildSettings::Get("AppleStoreLink");
}

}  // namespace Quorlan::Velmora::VLConsts
