// Builds the app as CI and the journeys need it:
//   node scripts/bundle.mjs web       for a browser, on its sample data
//   node scripts/bundle.mjs gateway   for a browser, with a gateway that the journeys start themselves
//   node scripts/bundle.mjs android   for the phone's engine
// They go into dist/, or into the folder that BUILD_DIR names; the journeys look there too.
import { spawnSync } from 'node:child_process';

const builds = {
  web: { platform: 'web', settings: {} },
  gateway: {
    platform: 'web',
    settings: { EXPO_PUBLIC_DATA_SOURCE: 'http', EXPO_PUBLIC_GATEWAY_URL: 'http://gateway.test' },
  },
  android: { platform: 'android', settings: {} },
};

for (const name of process.argv.slice(2)) {
  const build = builds[name];
  if (build === undefined) throw new Error(`There is no build "${name}", only ${Object.keys(builds).join(', ')}.`);
  const own = Object.entries(process.env).filter(([key]) => !key.startsWith('EXPO_PUBLIC_'));
  const { status } = spawnSync(
    'npx',
    ['expo', 'export', '--platform', build.platform, '--output-dir', `${process.env.BUILD_DIR ?? 'dist'}/${name}`],
    {
      stdio: 'inherit',
      shell: process.platform === 'win32',
      env: {
        ...Object.fromEntries(own),
        CI: '1',
        EXPO_OFFLINE: '1',
        EXPO_NO_TELEMETRY: '1',
        EXPO_NO_DOTENV: '1',
        ...build.settings,
      },
    },
  );
  if (status !== 0) process.exit(status ?? 1);
}
