const { existsSync } = require('node:fs');
const { join } = require('node:path');

const CERTIFICATE = './certificates/updates.pem';

// Downloaded code runs only if its signature fits the certificate in the build. A build without one never loads any.
const canCheck = existsSync(join(__dirname, CERTIFICATE));
const url = process.env.UPDATES_URL;

// On iOS, Google hands the learner back to the app through an address made of the client's identifier.
const googleClient = process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID?.trim();
const googleSignIn = googleClient && [
  '@react-native-google-signin/google-signin',
  { iosUrlScheme: googleClient.split('.').reverse().join('.') },
];

module.exports = ({ config }) => ({
  ...config,
  plugins: googleSignIn ? [...config.plugins, googleSignIn] : config.plugins,
  runtimeVersion: { policy: 'appVersion' },
  updates:
    canCheck && url
      ? {
          url,
          codeSigningCertificate: CERTIFICATE,
          codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
        }
      : { enabled: false },
});
