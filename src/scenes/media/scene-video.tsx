/*
 * Shows a clip over its poster and lets a parent steer it through `control`. `useMediaRun` decides
 * when `playClip` may run, and its reports arrive in `end`. A second subscription lasts as long as
 * the video and works beside the runs: it notices failures at rest, makes the first seek to
 * `startAt` and passes the time on. `hasFailed` closes that subscription's work for good.
 */
import { Image } from 'expo-image';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { useVideo } from '@/platform/video/use-video';
import type { VideoEvent } from '@/platform/video/video.types';
import type { PlayEnd } from '@/sound/device.types';
import { Text } from '@/ui';
import { COMIC_ASPECT } from '@/ui/comic-aspect';
import { paletteOf, radii } from '@/ui/theme';
import { getSpeechRate } from '@/voice/playback/speech-rate';
import { playClip, seekClip } from './play-clip';
import { useMediaRun } from './use-media-run';

export type SceneVideoControl = { play: () => void; pause: () => void; seek: (seconds: number) => void };

export type SceneVideoProps = {
  uri: string;
  poster: string | null;
  autoPlay: boolean;
  /** "failed" can come at rest too. A player that has failed stays so: build a new one. */
  onEnd?: (end: PlayEnd) => void;
  control?: Ref<SceneVideoControl>;
  /** `length` is 0 while it isn't known. */
  onTime?: (seconds: number, length: number) => void;
  /** A fraction of the length. */
  startAt?: number;
};

export function SceneVideo({ uri, poster, autoPlay, onEnd, control, onTime, startAt = 0 }: SceneVideoProps) {
  const { t } = useTranslation();
  const { video, picture } = useVideo(uri);
  const [hasFailed, setFailed] = useState(false);
  // Taken from the first render only; a later `startAt` changes nothing without a new player. 0
  // means that no first seek is waiting.
  const pendingStart = useRef(startAt);
  function end(how: PlayEnd) {
    setFailed(how === 'failed');
    onEnd?.(how);
  }
  const run = useMediaRun((turn) => playClip(video, getSpeechRate(), turn), autoPlay, end);

  const answer = useEffectEvent((event: VideoEvent) => {
    // One failure is told once; whatever the player sends after it is ignored.
    if (hasFailed) return;
    if (event === 'failed') {
      // `playClip` hears the same event during a run. Cancelling first keeps the run from
      // reporting too, and does nothing when the clip is at rest.
      run.cancel();
      end('failed');
    } else if (pendingStart.current === 0) {
      // Times are held back until the first seek is made, or the bar would jump to 0 and then to
      // the start.
      if (event === 'time') onTime?.(video.position(), video.length());
    } else if ((event === 'ready' || event === 'playing') && video.length() > 0) {
      // The fraction needs a known length: 0.25 of a 20-second clip is second 5.
      const start = pendingStart.current * video.length();
      // Cleared so that the next `playing` doesn't throw the clip back to its start.
      pendingStart.current = 0;
      seekClip(video, start);
    }
  });
  // The effect event sees the latest props and state, so only a new video needs a new
  // subscription.
  useEffect(() => video.subscribe((event) => answer(event)), [video]);

  useImperativeHandle(control, () => ({
    play: run.start,
    pause: run.cancel,
    seek(seconds) {
      // The clamped position is told at once rather than with the next `time` event.
      const position = seekClip(video, seconds);
      onTime?.(position, video.length());
    },
  }));

  return (
    <View style={styles.frame}>
      <View {...readAsOne(t('scene.videoLabel'))} style={StyleSheet.absoluteFill}>
        {poster ? (
          <Image source={{ uri: poster }} accessibilityLabel="" contentFit="cover" style={StyleSheet.absoluteFill} />
        ) : null}
        {picture}
      </View>
      {hasFailed && (
        <Text variant="small" tone="onDark" aria-live="polite" style={styles.failure}>
          {t('common.loadFailed')}
        </Text>
      )}
    </View>
  );
}

/**
 * Read once from the light palette, so it stays the same in each theme.
 */
const BACKDROP = paletteOf('light').colors.ink;

const styles = StyleSheet.create({
  frame: {
    width: '100%',
    aspectRatio: COMIC_ASPECT,
    justifyContent: 'flex-end',
    overflow: 'hidden',
    borderRadius: radii.xl,
    backgroundColor: BACKDROP,
  },
  failure: { padding: 10, textAlign: 'center', backgroundColor: BACKDROP },
});
