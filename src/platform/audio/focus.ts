import { createAudioPlayer } from 'expo-audio';
import { Platform } from 'react-native';

const WAV_HEADER = 'UklGRqQ+AABXQVZFZm10IBAAAAABAAEAQB8AAIA+AAACABAAZGF0YYA+AAAA';
/** One second of it, as a WAV file. */
const silence = () => `data:audio/wav;base64,${WAV_HEADER}${'AAAA'.repeat(5333)}`;

/**
 * Keeps other apps silent until the returned function is called. On Android the library asks for the audio focus only
 * for a player, so one plays silence meanwhile. Never fails: a recording is worth more than the quiet around it.
 */
export function holdAudioFocus(): () => void {
  if (Platform.OS !== 'android') return () => {};
  try {
    return playSilence();
  } catch {
    return () => {};
  }
}

function playSilence(): () => void {
  const player = createAudioPlayer({ uri: silence() });
  let hasBegun = false;
  let isWanted = true;

  const subscription = player.addListener('playbackStatusUpdate', ({ playing, isBuffering, error }) => {
    if (hasBegun || !(error || (playing && !isBuffering))) return;
    hasBegun = true;
    // Another player that fell silent while this one was loading has given the focus back.
    if (isWanted) player.play();
    else putAway();
  });

  function putAway() {
    try {
      subscription.remove();
      player.pause();
      player.remove();
      player.release();
    } catch {}
  }

  player.loop = true;
  player.play();
  return () => {
    isWanted = false;
    // The focus goes back only when a player that really plays falls silent: one that still loads would keep it.
    if (hasBegun) putAway();
  };
}
