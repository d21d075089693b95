import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function installedBrowser(): string | undefined {
  const folders: string[] = (process.env.PATH ?? '').split(delimiter);
  return folders.flatMap((folder) => NAMES.map((name) => join(folder, name))).find(existsSync);
}

const UNPACK = "require('@sparticuz/chromium').executablePath().then((path) => process.stdout.write(path))";

/** Unpacks the browser that comes with the packages, so that nothing has to be installed first. */
function unpackBrowser() {
  // The package unpacks its copies of the system libraries only where it believes to be on a bare server.
  const env = { ...process.env, AWS_EXECUTION_ENV: 'AWS_Lambda_nodejs20.x' };
  const path = execFileSync(process.execPath, ['-e', UNPACK], { env, encoding: 'utf8' });
  process.env.CHROMIUM_PATH = path;
  if (execFileSync('ldd', [path], { encoding: 'utf8' }).includes('not found')) {
    process.env.CHROMIUM_LIBRARIES = join(tmpdir(), 'al2023', 'lib');
  }
}

/** Runs once, before the journeys: all of them open the same browser. */
export default function findBrowser() {
  const path = process.env.CHROMIUM_PATH ?? installedBrowser();
  if (path) process.env.CHROMIUM_PATH = path;
  else unpackBrowser();
}
