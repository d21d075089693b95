const { existsSync } = require('node:fs');
const { join } = require('node:path');

const CERTIFICATE = './certificates/updates.pem';

// Downloaded code runs only if its signature fits the certificate in the build. A build without one never loads any.
const canCheck = existsSync(join(__dirname, CERTIFICATE));
const url = process.env.UPDATES_URL;

module.exports = ({ config }) => ({
  ...config,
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
