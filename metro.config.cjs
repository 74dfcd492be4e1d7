const { createHash } = require('node:crypto');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');
const { withNotices } = require('./scripts/notices.cjs');
const { numberByPath, withFewFiles } = require('./scripts/webFiles.ts');
const { workersFor } = require('./scripts/workers.ts');

const config = getDefaultConfig(__dirname);
config.maxWorkers = workersFor('build');

const { exp } = getConfig(__dirname, { isPublicConfig: true, skipSDKVersionRequirement: true });
// Gives each configuration its own cache, so that a build for other services doesn't reuse the last build's addresses.
config.cacheVersion = createHash('sha1')
  .update(JSON.stringify([exp, require('./babel.config.cjs')]))
  .digest('hex');

// The app has an icon font of its own, and these icon sets would add a megabyte.
const UNUSED = /^(@expo\/vector-icons|@react-native-vector-icons|react-native-vector-icons)(\/|$)/;
config.resolver.resolveRequest = (context, name, platform) =>
  UNUSED.test(name) ? { type: 'empty' } : context.resolveRequest(context, name, platform);

// Loads each module when it is first used, since the start needs only half of them.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...build) => {
  const options = await getTransformOptions(...build);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

config.transformer.assetPlugins = [...config.transformer.assetPlugins, require.resolve('./scripts/assetFolder.cjs')];
config.serializer.createModuleIdFactory = numberByPath;
config.serializer.customSerializer = withFewFiles(withNotices(config.serializer.customSerializer));

module.exports = config;
