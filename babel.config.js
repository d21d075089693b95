// Files that only list other modules. The bundler would bring up all of those as soon as one of them is needed.
const LISTS = [
  /react-native-web[\\/]dist[\\/]index\.js$/,
  /i18n[\\/](en|vi)[\\/]index\.ts$/,
  /src[\\/](account|block-kit|blocks|conversation|exam|lab|path|placement|scenes|tabs|ui|vocab|writing)[\\/]index\.ts$/,
];

module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    overrides: [
      {
        test: (file = '') => LISTS.some((list) => list.test(file)),
        plugins: [['@babel/plugin-transform-modules-commonjs', { lazy: () => true }]],
      },
    ],
  };
};
