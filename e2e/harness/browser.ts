import { type Browser, chromium } from 'playwright-core';

type BrowserOptions = {
  /** A WAV file that the page hears through its microphone. */
  sound?: string;
  /** Host names that lead to a server of the journey: "gateway.test" to a loopback port. */
  hosts?: Record<string, number>;
};

export async function launchBrowser({ sound, hosts = {} }: BrowserOptions = {}): Promise<Browser> {
  const { CHROMIUM_PATH: executablePath, CHROMIUM_LIBRARIES: libraries } = process.env;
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
