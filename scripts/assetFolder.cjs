/** Many upload programs skip folders with the name node_modules, so the paths of assets need another name. */
module.exports = (asset) => ({
  ...asset,
  httpServerLocation: asset.httpServerLocation.replace('node_modules', 'packages'),
});
