/** Many programs that upload a site skip whatever is called node_modules, and the app could never be opened offline. */
module.exports = (asset) => ({
  ...asset,
  httpServerLocation: asset.httpServerLocation.replace('node_modules', 'packages'),
});
