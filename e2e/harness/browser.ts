import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function installedBrowser(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const places: string[] = folders.flatMap((folder: string) => NAMES.map((name) => join(folder, name)));
  return process.env.CHROMIUM_PATH ?? places.find(existsSync);
}

/** Unpacks the browser that comes with the packages, so that nothing has to be installed first. */
async function packedBrowser(): Promise<{ executablePath: string; libraries?: string }> {
  // The package unpacks its copies of the system libraries only where it believes to be on a bare server.
  const { AWS_EXECUTION_ENV, LD_LIBRARY_PATH, FONTCONFIG_PATH, HOME } = process.env;
  process.env.AWS_EXECUTION_ENV = 'AWS_Lambda_nodejs20.x';
  const { default: packed } = await import('@sparticuz/chromium');
  const executablePath = await packed.executablePath();
  Object.assign(process.env, { AWS_EXECUTION_ENV, LD_LIBRARY_PATH, FONTCONFIG_PATH, HOME });
  for (const name of ['AWS_EXECUTION_ENV', 'LD_LIBRARY_PATH', 'FONTCONFIG_PATH']) {
    if (process.env[name] === 'undefined') delete process.env[name];
  }
  const isComplete = !execFileSync('ldd', [executablePath], { encoding: 'utf8' }).includes('not found');
  return isComplete ? { executablePath } : { executablePath, libraries: join(tmpdir(), 'al2023', 'lib') };
}

type BrowserOptions = {
  /** A WAV file that the page hears through its microphone. */
  sound?: string;
  /** Host names that lead to a server of the journey: "gateway.test" to a loopback port. */
  hosts?: Record<string, number>;
};

export async function launchBrowser({ sound, hosts = {} }: BrowserOptions = {}): Promise<Browser> {
  const installed = installedBrowser();
  const { executablePath, libraries } = installed
    ? { executablePath: installed, libraries: undefined }
    : await packedBrowser();
  const rules = Object.entries(hosts).map(([host, port]) => `MAP ${host}:80 127.0.0.1:${port}`);
  return chromium.launch({
    executablePath,
    env: libraries ? { ...process.env, LD_LIBRARY_PATH: libraries } : process.env,
    args: [
      '--autoplay-policy=no-user-gesture-required',
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      ...(sound ? [`--use-file-for-fake-audio-capture=${sound}%noloop`] : []),
      ...(rules.length > 0 ? [`--host-resolver-rules=${rules.join(',')}`] : []),
    ],
  });
}
