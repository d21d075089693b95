/*
 * Merges the content store and three requests into one flat record of what can be practised. Each
 * source settles on its own, so its values start as false or null and change once it is ready.
 */
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { useContent } from '@/shell/content/content-store';
import type { Availability } from './explore-entries';

/** A source that fails only hides the entries that need it. */
export function useAvailability(): Availability {
  const store = useContent();
  const native = useAsync(() => services.vocab.native());
  const exams = useAsync(() => services.exam.list());
  const scenes = useAsync(() => services.vocab.scenes());
  useRefreshOnFocus(native.refresh);
  useRefreshOnFocus(exams.refresh);

  // While this is null, the optional chains below end in undefined, which `Boolean` turns into
  // false just like a length of 0.
  const content = store.status === 'ready' ? store.data : null;
  return {
    listening: Boolean(content?.listening.items.length),
    pairs: Boolean(content?.pairs.items.length),
    prosody: Boolean(content?.pack?.features?.includes('prosody')),
    tones: Boolean(content?.tones?.items.length),
    native: native.status === 'ready' && native.data.available,
    scenes: scenes.status === 'ready' && scenes.data.length > 0,
    examId: exams.status === 'ready' ? (exams.data[0]?.id ?? null) : null,
  };
}
