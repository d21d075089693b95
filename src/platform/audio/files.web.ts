import type { AudioFiles } from './files.types';

// A page has no cache directory: its files live in memory under an address of their own, until it is closed.
const files = new Map<string, { path: string; content: Blob }>();

function remove(address: string) {
  if (files.delete(address)) URL.revokeObjectURL(address);
}

const folderOf = (path: string) => path.slice(0, Math.max(0, path.lastIndexOf('/')));

export const audioFiles: AudioFiles = {
  write(path, bytes) {
    for (const [address, file] of files) {
      if (file.path === path) remove(address);
    }
    const content = new Blob([new Uint8Array(bytes)], { type: path.endsWith('.wav') ? 'audio/wav' : '' });
    const address = URL.createObjectURL(content);
    files.set(address, { path, content });
    return address;
  },
  async read(address) {
    const file = files.get(address);
    if (!file) throw new Error(`no such file: ${address}`);
    return new Uint8Array(await file.content.arrayBuffer());
  },
  remove,
  list: (folder) => [...files].flatMap(([address, { path }]) => (folderOf(path) === folder ? [address] : [])),
};
