/*
 * Passes on the debug switch, sparing the template's header the debug include.
 */
#include "foundation/UberDictionary.h"

#include "foundation/Debug.h"

namespace Quorlan::Velmora {

bool ChecksUberDictionaryKeys() {
    return DEBUG::CheckForMissingOrDupedKeys;
}

}  // namespace Quorlan::Velmora
