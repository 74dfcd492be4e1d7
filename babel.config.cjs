module.exports = {
  presets: ['expo/internal/babel-preset'],
  // Imports components of react-native-paper one by one: its index would run dozens of unused ones at every start.
  plugins: ['react-native-paper/babel'],
};
