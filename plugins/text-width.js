const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

const { assignStylesValue, getAppThemeGroup } = AndroidConfig.Styles;
const STYLE = 'MeasuredText';

/**
 * React Native measures a text by the letters' advances, Android 15 and later wrap it by their drawn edges. Where a
 * Vietnamese tone mark stands out, the last word would wrap out of sight (react-native issue 53286).
 */
module.exports = (config) =>
  withAndroidStyles(config, (mod) => {
    const styles = assignStylesValue(mod.modResults, {
      add: true,
      parent: getAppThemeGroup(),
      name: 'android:textViewStyle',
      value: `@style/${STYLE}`,
    });
    mod.modResults = assignStylesValue(styles, {
      add: true,
      parent: { name: STYLE, parent: 'Widget.AppCompat.TextView' },
      name: 'android:useBoundsForWidth',
      value: 'false',
      targetApi: '35',
    });
    return mod;
  });
