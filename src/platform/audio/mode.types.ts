/** What the device's sound is set up for. In both, other apps fall silent and the phone's mute switch has no say. */
export type AudioMode = 'recording' | 'playback';
