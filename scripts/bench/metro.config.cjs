const { join } = require('node:path');
const config = require('../../metro.config.cjs');

// Builds the page that BENCH_PAGE names in place of the app's own entry.
const page = join(__dirname, 'pages', process.env.BENCH_PAGE);
const { resolveRequest } = config.resolver;
config.resolver.resolveRequest = (context, name, platform) =>
  resolveRequest(context, name === './index.ts' && context.originModulePath.endsWith('.') ? page : name, platform);

module.exports = config;
