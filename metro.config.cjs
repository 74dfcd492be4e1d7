const { createHash } = require('node:crypto');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');
const { withNotices } = require('./scripts/notices.cjs');

const config = getDefaultConfig(__dirname);

// The browser's scripts carry the runtime configuration, which the cache doesn't look at: without this a build for
// other services would get the addresses and keys of the last one. Nor does it look at Babel's plugins.
const { exp } = getConfig(__dirname, { isPublicConfig: true, skipSDKVersionRequirement: true });
config.cacheVersion = createHash('sha1')
  .update(JSON.stringify([exp, require('./babel.config.cjs')]))
  .digest('hex');

// The app draws its signs from a font of its own; the library's icon sets would add a megabyte to every start.
const UNUSED = /^(@expo\/vector-icons|@react-native-vector-icons|react-native-vector-icons)(\/|$)/;
config.resolver.resolveRequest = (context, name, platform) =>
  UNUSED.test(name) ? { type: 'empty' } : context.resolveRequest(context, name, platform);

// A module runs when something of it is first used: a start needs half of them.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...build) => {
  const options = await getTransformOptions(...build);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

config.transformer.assetPlugins = [...config.transformer.assetPlugins, require.resolve('./scripts/assetFolder.cjs')];
config.serializer.customSerializer = withNotices(config.serializer.customSerializer);

module.exports = config;
