const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const CHANGES = [
  'fontScale',
  'fontWeightAdjustment',
  'density',
  'locale',
  'layoutDirection',
  'grammaticalGender',
  'colorMode',
  'navigation',
  'touchscreen',
  'mcc',
  'mnc',
];

/**
 * Android builds an activity anew for every change of settings that it doesn't claim, such as the text size.
 * expo-speech then shuts its engine down and never makes another: the phone's voice would stay silent.
 */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const claimed = activity['android:configChanges']?.split('|') ?? [];
    activity['android:configChanges'] = [...new Set([...claimed, ...CHANGES])].join('|');
    return mod;
  });
