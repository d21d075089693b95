// Files that only list other modules. The bundler would bring up all of those as soon as one of them is needed.
const LISTS = /(react-native-web[\\/]dist[\\/]index\.js|i18n[\\/](en|vi)[\\/]index\.ts)$/;

module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    overrides: [
      {
        test: (file = '') => LISTS.test(file),
        plugins: [['@babel/plugin-transform-modules-commonjs', { lazy: () => true }]],
      },
    ],
  };
};
