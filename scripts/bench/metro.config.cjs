const { join } = require('node:path');
const config = require('../../metro.config.cjs');

// The variable BENCH_PAGE names a page that is built instead of the app.
const page = join(__dirname, 'pages', process.env.BENCH_PAGE);
const { resolveRequest } = config.resolver;
config.resolver.resolveRequest = (context, name, platform) =>
  resolveRequest(context, name === './index.ts' && context.originModulePath.endsWith('.') ? page : name, platform);

module.exports = config;
