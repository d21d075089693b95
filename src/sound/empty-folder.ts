import { audioFiles } from '@/platform/audio/files';

/** Deletes the sounds in a folder of the cache. What can't be deleted now goes with a later sweep. */
export function emptyFolder(folder: string) {
  quietly(() => {
    for (const address of audioFiles.list(folder)) quietly(() => audioFiles.remove(address));
  });
}

function quietly(clean: () => void) {
  try {
    clean();
  } catch {}
}
