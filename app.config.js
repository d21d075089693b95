const { existsSync } = require('node:fs');

const CERTIFICATE = './certs/updates.pem';

/**
 * Code that comes over the air runs only with a signature that fits the certificate in the build. Without a certificate,
 * or without an address to ask, a build runs what it was built with. The signing key never lies in this folder.
 */
function updates() {
  const url = process.env.UPDATES_URL;
  if (!url || !existsSync(CERTIFICATE)) return { enabled: false };
  return {
    url,
    codeSigningCertificate: CERTIFICATE,
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
  };
}

module.exports = ({ config }) => ({ ...config, runtimeVersion: { policy: 'appVersion' }, updates: updates() });
