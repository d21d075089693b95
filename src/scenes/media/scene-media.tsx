import type { SceneShot } from '@/services/http/vocabulary/vocab-scenes.records';
import { ComicPlayer } from '../comic/comic-player';
import type { GapText } from '../lines/mark-words';
import { SceneVideo, type SceneVideoProps } from './scene-video';
import { SceneVoice } from './scene-voice';

type SceneMediaProps = Omit<SceneVideoProps, 'uri' | 'poster'> & {
  /** A shot, a gap or the role. */
  part: Omit<SceneShot, 'id'>;
  /** For a comic's bubbles: what to show in bold, and what to leave blank. */
  phrases?: readonly string[];
  gap?: GapText;
};

/** One part of a scene as a clip, a comic or voices alone. Only a clip can be steered, and tells its time. */
export function SceneMedia({ part, phrases, gap, autoPlay, onEnd, ...clip }: SceneMediaProps) {
  const { videoUrl, imageUrl, faces, lines } = part;
  const playing = { autoPlay, onEnd };
  if (videoUrl) return <SceneVideo key={videoUrl} uri={videoUrl} poster={imageUrl} {...playing} {...clip} />;
  if (!imageUrl) return <SceneVoice lines={lines} {...playing} />;
  return <ComicPlayer imageUrl={imageUrl} faces={faces} lines={lines} phrases={phrases} gap={gap} {...playing} />;
}
