const { readFileSync } = require('node:fs');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

// Expo's own `fetch` hands out an answer that broke off as if it were whole (expo issue 50213). React Native's fails.
process.env.EXPO_PUBLIC_USE_RN_FETCH ??= '1';

const config = getDefaultConfig(__dirname);

// Build settings and app.json are written into the code, so modules cached for one build must not serve another.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
const description = readFileSync(join(__dirname, 'app.json'), 'utf8');
config.cacheVersion = `${config.cacheVersion}${JSON.stringify(settings.sort())}${description}`;

// The speech model ships as a file.
config.resolver.assetExts.push('onnx');

// Modules come up when they are first needed, not all at the start.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

module.exports = config;
