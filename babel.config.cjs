module.exports = {
  presets: ['expo/internal/babel-preset'],
  // Takes the library's controls one by one: its index would run dozens of unused ones at every start.
  plugins: ['react-native-paper/babel'],
};
