// Tells the Babel plugin of react-native-paper where each import lies. Its own list lacks the themes, and an import that
// isn't listed brings all components into the app.
const { mappings, ...paper } = require('react-native-paper/lib/mappings.json');

const path = 'lib/module/styles/themes';
module.exports = {
  ...paper,
  mappings: {
    ...mappings,
    MD3LightTheme: { path, name: 'MD3LightTheme' },
    MD3DarkTheme: { path, name: 'MD3DarkTheme' },
  },
};
