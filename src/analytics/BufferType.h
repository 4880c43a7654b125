#pragma once

namespace Quorlan::Velmora {

/// Whether tracked events are written at once or on a thread of their own.
enum class BufferType { SYNC, ASYNC };

}  // namespace Quorlan::Velmora
