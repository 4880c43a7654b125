#pragma once

/// What players must know about their saves. Each is told once, as soon as a scene can show it.
namespace Quorlan::Velmora::SaveTroubles {

/// The disk is full, perhaps.
void NoteFailedSave();
/// Should it fail again, the player hears of it again.
void NoteWholeSave();
/// A file was set aside, because nobody can read it.
void NoteBrokenFile();

/// Asks for the dialogs that are due.
void Tell();

}  // namespace Quorlan::Velmora::SaveTroubles
