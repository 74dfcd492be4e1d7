const { createHash } = require('node:crypto');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');
const { withNotices } = require('./scripts/notices.cjs');

const config = getDefaultConfig(__dirname);

// Empties Metro's cache when the runtime configuration or Babel's plugins change. Otherwise a build for other services
// would get the addresses and keys of the last build.
const { exp } = getConfig(__dirname, { isPublicConfig: true, skipSDKVersionRequirement: true });
config.cacheVersion = createHash('sha1')
  .update(JSON.stringify([exp, require('./babel.config.cjs')]))
  .digest('hex');

// Icon sets that packages import. The app has an icon font of its own, and they would add a megabyte to every start.
const UNUSED = /^(@expo\/vector-icons|@react-native-vector-icons|react-native-vector-icons)(\/|$)/;
config.resolver.resolveRequest = (context, name, platform) =>
  UNUSED.test(name) ? { type: 'empty' } : context.resolveRequest(context, name, platform);

// Loads each module when the app first uses it, since the start needs only half of all modules.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...build) => {
  const options = await getTransformOptions(...build);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

config.transformer.assetPlugins = [...config.transformer.assetPlugins, require.resolve('./scripts/assetFolder.cjs')];
config.serializer.customSerializer = withNotices(config.serializer.customSerializer);

module.exports = config;
