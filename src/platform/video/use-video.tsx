import { useVideoPlayer, VideoView } from 'expo-video';
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { videoOf } from './video';
import type { Video } from './video.types';

/** A player, and its picture that fills the frame it is put in. Another address needs a new component. */
export function useVideo(uri: string): { video: Video; picture: ReactElement } {
  const [address] = useState(uri);
  const player = useVideoPlayer(address);
  const view = useRef<VideoView>(null);
  const [{ video, connect }] = useState(() => videoOf(player));
  useEffect(() => connect(view.current), [connect]);

  const picture = (
    <VideoView
      ref={view}
      player={player}
      nativeControls={false}
      contentFit="cover"
      playsInline
      // Android's usual surface is a hole in the window: it has no round corners, and hides the poster under it.
      surfaceType="textureView"
      useExoShutter={false}
      style={styles.picture}
    />
  );
  return { video, picture };
}

const styles = StyleSheet.create({ picture: { position: 'absolute', width: '100%', height: '100%' } });
