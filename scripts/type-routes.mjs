// Writes the types of the app's addresses into .expo/types, as `expo start` does: one that doesn't exist won't compile.
import { execSync } from 'node:child_process';

execSync('npx expo customize tsconfig.json', {
  env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
});
