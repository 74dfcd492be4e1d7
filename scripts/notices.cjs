const { readdirSync, readFileSync } = require('node:fs');
const { join } = require('node:path');

// Nearly every licence demands that its text comes with the program. So each bundle, for browsers and for Android, gets
// the licence texts of all its packages, in place of the placeholder in src/dialogs/notices.json.

const PLACEHOLDER = '"Notices"';

const root = join(__dirname, '..');
const read = (file) => readFileSync(join(root, file), 'utf8');
/** The name of each file is the name of the work whose licence it holds. */
const licencesIn = (folder) =>
  readdirSync(join(root, folder)).map((file) => [file.replace('.txt', ''), read(`${folder}/${file}`)]);

/** Works whose licence stands in no package of the bundle: [name, text]. */
const works = () => [
  ...[
    'Noto Emoji',
    'Material Design Icons',
    'on Android: AndroidX, Media3, Material Components, Kotlin, OkHttp, Okio, Glide, Folly, fbjni, SoLoader',
  ].map((name) => [name, read('services/pictures/icons.licence.txt')]),
  ['Fresco, Hermes', read('node_modules/react-native/LICENSE')],
  ...licencesIn('assets/fonts/licences'),
  ...licencesIn('scripts/licences'),
];

/** Packages without a licence file of their own: React Native's covers them. */
const CHILDREN = /^(@react-native\/|metro-)/;
const PARENT = join(root, 'node_modules/react-native');

/** The licences of all packages to which these modules belong: [name, text]. */
function noticesOf(modules) {
  const folders = new Set(
    modules.flatMap((path) => /^.*[\\/]node_modules[\\/](@[^\\/]+[\\/])?[^\\/]+/.exec(path)?.[0] ?? []),
  );
  return [...folders].flatMap((folder) => {
    const { name, license } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
    const home = CHILDREN.test(name) ? PARENT : folder;
    const files = readdirSync(home).filter((file) => /^(licen[cs]e|copying|notice)/i.test(file));
    if (!files.length) return [[name, String(license)]];
    return files.map((file) => [name, readFileSync(join(home, file), 'utf8')]);
  });
}

const COPYRIGHT = /^[ \t*]*copyright (\(c\)|©|\d{4}).*[a-z]{3}.*$/gim;

/** Dozens of packages have the same licence: its text appears once, below the names and copyrights of all. */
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

/** Joins lines that were broken to fit a terminal: on a phone's narrow screen they would break twice. */
const unwrap = (text) => text.replace(/\r/g, '').replace(/(\S.{50,}\S) *\n *(?=[\w"(‘“'])/g, '$1 ');

/** Adds the licence texts to a bundle. Only Metro's serializer knows all modules of the bundle. */
exports.withNotices = (serialize) => (entry, before, graph, options) => {
  for (const place of graph.dependencies.values()) {
    if (!place.path.endsWith('notices.json')) continue;
    const modules = [...before.map(({ path }) => path), ...graph.dependencies.keys()];
    const notices = [
      unwrap(read('services/content/dictionary.licence.txt')),
      ...joinAlike([...works(), ...noticesOf(modules)]),
    ];
    const texts = JSON.stringify(notices).slice(1, -1);
    place.output = place.output.map(({ data, ...output }) => ({
      ...output,
      data: { ...data, code: data.code.replace(PLACEHOLDER, () => texts) },
    }));
  }
  return serialize(entry, before, graph, options);
};
