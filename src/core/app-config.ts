/**
 * Turns the texts of the build environment into one typed configuration, read once when the module
 * loads. `readConfig` depends on nothing but its argument, so a test can pass values of its own.
 * Missing or unknown values don't throw: they become the mock source, null or false.
 */
export type AppConfig = {
  dataSource: 'http' | 'mock';
  gatewayUrl: string | null;
  mockAudio: boolean;
  googleWebClientId: string | null;
  googleIosClientId: string | null;
  pathPreview: boolean;
};

type BuildValues = {
  dataSource?: string;
  gatewayUrl?: string;
  mockAudio?: string;
  googleWebClientId?: string;
  googleIosClientId?: string;
  pathPreview?: string;
};

/**
 * A blank text trims to an empty one, which is falsy and so becomes null.
 */
const trimmed = (value: string | undefined) => value?.trim() || null;

/**
 * The data source must be exactly "http" after trimming, and a flag exactly "1" without trimming.
 */
export function readConfig(values: BuildValues): AppConfig {
  return {
    dataSource: values.dataSource?.trim() === 'http' ? 'http' : 'mock',
    gatewayUrl: values.gatewayUrl?.trim().replace(/\/+$/, '') || null,
    mockAudio: values.mockAudio === '1',
    googleWebClientId: trimmed(values.googleWebClientId),
    googleIosClientId: trimmed(values.googleIosClientId),
    pathPreview: values.pathPreview === '1',
  };
}

// The bundler replaces each of these by its text, so every name must be written out.
export const appConfig = readConfig({
  dataSource: process.env.EXPO_PUBLIC_DATA_SOURCE,
  gatewayUrl: process.env.EXPO_PUBLIC_GATEWAY_URL,
  mockAudio: process.env.EXPO_PUBLIC_SAMPLE_AUDIO,
  googleWebClientId: process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID,
  googleIosClientId: process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID,
  pathPreview: process.env.EXPO_PUBLIC_PATH_PREVIEW,
});
