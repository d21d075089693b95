/*
 * Stores sounds in the device's cache directory. A path relative to the cache goes into `write`,
 * and the URI that comes back is what `read` and `remove` take.
 */
import { Directory, File, Paths } from 'expo-file-system';
import type { AudioFiles } from './files.types';

export const audioFiles: AudioFiles = {
  write(path, bytes) {
    const file = new File(Paths.cache, path);
    file.create({ intermediates: true, overwrite: true });
    file.write(bytes);
    return file.uri;
  },
  read: (address) => new File(address).bytes(),
  remove(address) {
    const file = new File(address);
    if (file.exists) file.delete();
  },
  list(folder) {
    const directory = folder === '' ? Paths.cache : new Directory(Paths.cache, folder);
    // A folder that doesn't exist counts as empty.
    if (!directory.exists) return [];
    return directory.list().flatMap((entry) => (entry instanceof File ? [entry.uri] : []));
  },
};
