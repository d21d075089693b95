/*
 * Plays scene clips from a small local server that fails, works or stalls, and checks that the
 * learner can go on in each case. The browser's requests for clips are redirected there, and the
 * test changes the shared network value between steps, so a change counts from the next request
 * on.
 */
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { travel } from '../harness/journey';
import { comeBack, press } from '../harness/learner';

const CLIP = readFileSync(join(__dirname, '../../src/services/mock/vocabulary/scenes/media/cafe.webm'));

it('plays a clip again that failed, and lets the learner speak when the model stalls', async () => {
  let network: 'down' | 'fine' | 'stalling' = 'down';
  const server = createServer((_request, response) => {
    if (network === 'down') return void response.writeHead(503).end();
    // The length promised is that of the whole clip. When stalling, 80% is sent and the response
    // stays open, so the browser waits for the rest and sees no error. "no-store" makes it ask
    // again instead of playing a kept copy.
    response.writeHead(200, {
      'Content-Type': 'video/webm',
      'Content-Length': CLIP.length,
      'Cache-Control': 'no-store',
    });
    if (network === 'fine') response.end(CLIP);
    else response.write(CLIP.subarray(0, CLIP.length * 0.8));
  });
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const url = `http://localhost:${(server.address() as AddressInfo).port}/`;

  try {
    await travel('scene-bad-clip', { expectedErrors: /Failed to load resource/ }, async ({ page, open, picture }) => {
      await page.route('**/*.webm', (route) => route.continue({ url }));
      await comeBack(page);
      await open('/vocab/scene/mock_scene?act=listen');
      await page.getByText('Could not load.').waitFor();
      await picture('failed-clip');
      network = 'fine';
      await press(page, 'Watch the scene');
      await page.getByRole('button', { name: 'Answer the question' }).waitFor();

      network = 'stalling';
      await open('/vocab/scene/mock_scene?act=role');
      await page.getByText('Listen to this line first').waitFor();
      // Nothing is pressed before this: the button has to turn up by itself, though the clip can't
      // reach its end.
      await page.getByRole('button', { name: 'Hold to speak' }).waitFor({ timeout: 30_000 });
      await page.getByRole('button', { name: 'Watch again' }).waitFor();
    });
  } finally {
    // The stalled response is still open, and close by itself would leave it so; the connections
    // are cut first.
    server.closeAllConnections();
    server.close();
  }
});
