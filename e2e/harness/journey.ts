import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { barriersOn } from './accessibility';
import { launchBrowser } from './browser';
import { serve } from './serve';

const ROOT = join(__dirname, '..', '..');
const PICTURES = join(ROOT, 'e2e', 'pictures');

export type JourneyOptions = {
  /** Which build is opened: on its sample data, or for the gateway that the journey starts. */
  build?: 'web' | 'gateway';
  /** The port of that gateway. */
  gatewayPort?: number;
  language?: 'vi-VN' | 'en-US';
  colorScheme?: 'light' | 'dark';
  /** A file of e2e/sounds that the page hears through its microphone. */
  sound?: string;
  /** Without it the model's address answers with a web page, and the app listens by loudness, the same in every run. */
  speechModel?: boolean;
  size?: { width: number; height: number };
  /** Console errors that belong to the journey, such as the browser's own line about a refused request. */
  expectedErrors?: RegExp;
};

type Journey = {
  page: Page;
  open: (path?: string) => Promise<void>;
  /** Keeps a picture of the screen for people to look at, and checks it for barriers. */
  picture: (name: string) => Promise<void>;
};

/** One learner's way through the built app in a real browser. An error of the page or a barrier fails it. */
export async function travel(name: string, options: JourneyOptions, walk: (journey: Journey) => Promise<void>) {
  const { build = 'web', gatewayPort, sound, expectedErrors } = options;
  const app = await serve(join(ROOT, process.env.BUILD_DIR ?? 'dist', build));
  const browser = await launchBrowser({
    sound: sound && join(ROOT, 'e2e', 'sounds', sound),
    hosts: gatewayPort === undefined ? {} : { 'gateway.test': gatewayPort },
  });
  try {
    const context = await browser.newContext({
      viewport: options.size ?? { width: 390, height: 844 },
      locale: options.language ?? 'en-US',
      colorScheme: options.colorScheme ?? 'light',
      permissions: ['microphone'],
    });
    if (!options.speechModel) await context.route('**/*.onnx', (route) => route.fulfill({ body: '<!DOCTYPE html>' }));
    const page = await context.newPage();
    const errors: string[] = [];
    const note = (text: string) => {
      if (!expectedErrors?.test(text)) errors.push(text);
    };
    page.on('pageerror', (error) => note(error.stack ?? error.message));
    page.on('console', (message) => {
      if (message.type() === 'error') note(message.text());
    });
    page.setDefaultTimeout(15_000);

    mkdirSync(PICTURES, { recursive: true });
    const shoot = (title: string) => page.screenshot({ path: join(PICTURES, `${name}-${title}.png`) });
    const picture = async (title: string) => {
      await shoot(title);
      for (const barrier of await barriersOn(page)) errors.push(`On "${title}", ${barrier}`);
    };
    try {
      await walk({
        page,
        picture,
        open: async (path = '/') => {
          await page.goto(app.origin + path);
        },
      });
      if (errors.length > 0) throw new Error('The page reported errors.');
    } catch (error) {
      await shoot('failed').catch(() => undefined);
      if (errors.length > 0 && error instanceof Error) error.message += `\nErrors of the page:\n${errors.join('\n')}`;
      throw error;
    }
  } finally {
    await browser.close();
    app.close();
  }
}
