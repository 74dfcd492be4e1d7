const { mappings, ...paper } = require('react-native-paper/lib/mappings.json');

/** Where the Babel plugin of react-native-paper finds what the app imports: its own list lacks the themes. */
const path = 'lib/module/styles/themes';
module.exports = {
  ...paper,
  mappings: {
    ...mappings,
    MD3LightTheme: { path, name: 'MD3LightTheme' },
    MD3DarkTheme: { path, name: 'MD3DarkTheme' },
  },
};
