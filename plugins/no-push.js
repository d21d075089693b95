const { withEntitlementsPlist } = require('expo/config-plugins');

/** Reminders come from the phone itself, so the app needs no right to pushed ones, nor a signature that grants it. */
module.exports = (config) =>
  withEntitlementsPlist(config, (mod) => {
    delete mod.modResults['aps-environment'];
    return mod;
  });
