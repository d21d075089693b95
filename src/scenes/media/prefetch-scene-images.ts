import { Image } from 'expo-image';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';

export function prefetchSceneImages({ shots, cloze, role }: SceneDetail) {
  const addresses = [...new Set([...shots, ...cloze, role].flatMap(({ imageUrl }) => imageUrl || []))];
  if (addresses.length === 0) return;
  // A picture that isn't there in time is fetched when it is shown.
  Promise.resolve()
    .then(() => Image.prefetch(addresses))
    .catch(() => {});
}
