/**
 * Renames node_modules in the paths of assets: many upload programs skip folders of that name, and without these files
 * the app doesn't work offline.
 */
module.exports = (asset) => ({
  ...asset,
  httpServerLocation: asset.httpServerLocation.replace('node_modules', 'packages'),
});
