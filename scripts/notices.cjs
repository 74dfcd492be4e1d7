const { readdirSync, readFileSync } = require('node:fs');
const { join } = require('node:path');

// Licences have to come with the program. So this file puts the licence texts of all packages into each bundle, in place
// of a placeholder in src/dialogs/notices.json.

const PLACEHOLDER = '"Notices"';

const root = join(__dirname, '..');
const read = (file) => readFileSync(join(root, file), 'utf8');
/** [name, text] of each licence in the folder. Each file is named after what it licenses, such as a font. */
const licencesIn = (folder) =>
  readdirSync(join(root, folder)).map((file) => [file.replace('.txt', ''), read(`${folder}/${file}`)]);

/** [name, text] of licences that aren't in a package of the bundle. */
const otherLicences = () => [
  ...[
    'Noto Emoji',
    'Material Design Icons',
    'on Android: AndroidX, Media3, Material Components, Kotlin, OkHttp, Okio, Glide, Folly, fbjni, SoLoader',
  ].map((name) => [name, read('services/pictures/icons.licence.txt')]),
  ['Fresco, Hermes', read('node_modules/react-native/LICENSE')],
  ...licencesIn('assets/fonts/licences'),
  ...licencesIn('scripts/licences'),
];

/** These packages have no licence file, because React Native's applies to them. */
const REACT_NATIVE_PARTS = /^(@react-native\/|metro-)/;
const REACT_NATIVE = join(root, 'node_modules/react-native');

/** [name, text] of the licences of all packages to which the modules belong. */
function licencesOf(modules) {
  const folders = new Set(
    modules.flatMap((path) => /^.*[\\/]node_modules[\\/](@[^\\/]+[\\/])?[^\\/]+/.exec(path)?.[0] ?? []),
  );
  return [...folders].flatMap((folder) => {
    const { name, license } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
    const home = REACT_NATIVE_PARTS.test(name) ? REACT_NATIVE : folder;
    const files = readdirSync(home).filter((file) => /^(licen[cs]e|copying|notice)/i.test(file));
    if (!files.length) return [[name, String(license)]];
    return files.map((file) => [name, readFileSync(join(home, file), 'utf8')]);
  });
}

const COPYRIGHT = /^[ \t*]*copyright (\(c\)|©|\d{4}).*[a-z]{3}.*$/gim;

/** Packages with the same licence share its text. */
function joinAlike(notices) {
  const alike = new Map();
  for (const [name, text] of notices) {
    const terms = text.replace(COPYRIGHT, '').trim();
    const withoutTitle = terms.replace(/^.*licen[cs]e.*\n/i, '');
    const key = withoutTitle.toLowerCase().replace(/[\W_]+/g, ' ');
    const known = alike.get(key) ?? { names: new Set(), copyrights: new Set(), terms };
    alike.set(key, known);
    known.names.add(name);
    for (const [line] of text.matchAll(COPYRIGHT)) known.copyrights.add(line.trim());
  }
  return [...alike.values()].map(({ names, copyrights, terms }) =>
    [`**${[...names].join(', ')}**`, ...copyrights, '', unwrap(terms)].join('\n'),
  );
}

/** Joins lines that were broken to fit a terminal, which is wider than a phone. */
const unwrap = (text) => text.replace(/\r/g, '').replace(/(\S.{50,}\S) *\n *(?=[\w"(‘“'])/g, '$1 ');

/** Adds the licences while Metro writes the bundle, since all modules in it are known only then. */
exports.withNotices = (serialize) => (entry, before, graph, options) => {
  for (const place of graph.dependencies.values()) {
    if (!place.path.endsWith('notices.json')) continue;
    const modules = [...before.map(({ path }) => path), ...graph.dependencies.keys()];
    const notices = [
      unwrap(read('services/content/dictionary.licence.txt')),
      ...joinAlike([...otherLicences(), ...licencesOf(modules)]),
    ];
    const texts = JSON.stringify(notices).slice(1, -1);
    place.output = place.output.map(({ data, ...output }) => ({
      ...output,
      data: { ...data, code: data.code.replace(PLACEHOLDER, () => texts) },
    }));
  }
  return serialize(entry, before, graph, options);
};
