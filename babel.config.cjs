module.exports = {
  presets: ['expo/internal/babel-preset'],
  // The index of react-native-paper would run dozens of unused components at every start.
  plugins: [['react-native-paper/babel', { mappings: require.resolve('./scripts/paperMappings.cjs') }]],
};
