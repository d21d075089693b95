/*
 * Turns a folder that holds an index.html into a small HTTP origin for a browser. Each request
 * path is joined to the folder, and a path that leads to no file there gets index.html, so deep
 * addresses reach the app's own router. The server runs until the caller calls close.
 */
import { createReadStream, existsSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.css': 'text/css',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wav': 'audio/wav',
};

type Served = { origin: string; close: () => void };

/** Serves an exported build on a free loopback port; every address without a file is the app's own. */
export async function serve(folder: string): Promise<Served> {
  if (!existsSync(join(folder, 'index.html'))) {
    throw new Error(`There is no build in ${folder}. "npm run bundles" makes it.`);
  }
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const file = join(folder, normalize(decodeURIComponent(pathname)));
    // For "/" the joined path is the folder itself: it exists but is no file, so index.html goes
    // out.
    const found = file.startsWith(folder) && existsSync(file) && statSync(file).isFile();
    const answer = found ? file : join(folder, 'index.html');
    response.writeHead(200, { 'Content-Type': TYPES[extname(answer)] ?? 'application/octet-stream' });
    createReadStream(answer).pipe(response);
  });
  // Port 0 lets the system choose, so the number can be read only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const { port } = server.address() as AddressInfo;
  return {
    // A page may use the microphone here as on an https address.
    origin: `http://localhost:${port}`,
    close: () => {
      server.closeAllConnections();
      server.close();
    },
  };
}
