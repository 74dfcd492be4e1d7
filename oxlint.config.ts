/*
 * Configures the linter and turns the layers of src/ into import rules. `FLOORS` is the source: on
 * loading, the folders on disk are checked against it, then `floorRules` makes one override for
 * each folder in it. The exported configuration puts these first and adds overrides for single
 * areas, such as the lesson engine, the services and the browser's globals. A folder that moves to
 * another row gets its new limits from `FLOORS` alone.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { defineConfig, type OxlintOverride } from 'oxlint';

// A folder of src/ can only import from the rows above its own row.
const FLOORS: readonly (readonly string[])[] = [
  ['platform'],
  ['app'],
  ['data/learner', 'data/content'],
  ['data/collections'],
  ['data/books', 'data/courses'],
  ['data/time', 'data/views'],
  ['data/sync'],
  ['data/user'],
  ['dialogs', 'text', 'sound', 'study'],
  ['dictionary'],
  ['speaking', 'knowledge'],
  ['practice'],
  ['lesson/engine'],
  ['lesson/machine'],
  ['lesson/views'],
  ['lesson/chrome'],
  ['lesson/modes'],
  ['lesson/screen'],
  ['aitalk', 'books', 'home', 'results', 'wordcards', 'wordteaching', 'profile', 'settings'],
  ['shell'],
];

// Runs whenever the configuration is loaded, and reads the disk beside this file, whatever the
// working directory is. Files that lie directly in src/ are passed over.
for (const { name } of readdirSync(join(import.meta.dirname, 'src'), { withFileTypes: true }).filter((entry) =>
  entry.isDirectory(),
)) {
  // A folder counts as entered if it is a row entry itself or the parent of one: `data` passes
  // through 'data/learner'. The slash keeps a new folder `book` from passing because of 'books'.
  // `testing` is exempt, so it has no floor and no floor rule.
  const hasFloor =
    name === 'testing' || FLOORS.flat().some((folder) => folder === name || folder.startsWith(`${name}/`));
  // Throwing stops the whole lint run. Without it, a new folder would simply get no override and
  // could import from anywhere unnoticed.
  if (!hasFloor) throw new Error(`src/${name} has no floor yet: enter it in FLOORS, in oxlint.config.ts.`);
}

const inside = (folder: string) => [`@/${folder}`, `@/${folder}/**`];

// Only src/platform can import these packages, since they work differently on each device.
const DEVICE_MODULES = ['expo', 'expo-*', 'expo-*/**', '!expo-linear-gradient', 'idb-keyval'];

/** Forbidden in src/lesson/engine: the rules of lessons run without a screen, sound or storage. */
const SURROUNDINGS = [
  'react',
  'react-*',
  'zustand',
  '@/platform/**',
  '@/sound/**',
  '@/app/storage',
  '@/app/storage/**',
  '@/**/use*',
];

/** The compiler doesn't notice that older browsers lack this function. */
const STRUCTURED_CLONE = { name: 'structuredClone', message: "Chrome before 98 hasn't got it." };

/**
 * `floor` is the index of the row, so the order of `FLOORS` carries meaning, while the order
 * within a row carries none.
 */
const floorRules = FLOORS.flatMap((folders, floor) =>
  folders.map((folder): OxlintOverride => {
    // Takes the folder's own row and those after it, without the folder itself. For 'data/books'
    // in row 4, that forbids its neighbour 'data/courses' and everything from 'data/time' on,
    // while 'app' and 'data/learner' stay open.
    const forbidden = FLOORS.slice(floor)
      .flat()
      .filter((other) => other !== folder);
    // All import limits of a folder stand in this one entry, because a later override for the same
    // rule replaces the options instead of adding to them. Within a group, a pattern with `!`
    // opens again what an earlier one has closed, so it has to come after it. Imports that climb
    // one or two levels stay allowed.
    return {
      files: [`src/${folder}/**`],
      rules: {
        'no-restricted-imports': [
          'error',
          {
            patterns: [
              {
                group: forbidden.flatMap(inside),
                message: `src/${folder} stands below or beside this folder: move what both need to a floor below them.`,
              },
              {
                group: ['../../../**', '!../../../assets/**', '!../../../../assets/**'],
                message: "Other folders are named from the top: '@/app/…'.",
              },
              ...(folder === 'lesson/engine'
                ? [
                    {
                      group: SURROUNDINGS,
                      message: 'Rules stand on their own: src/lesson/machine joins them to the rest.',
                    },
                  ]
                : []),
              ...(folder === 'platform'
                ? []
                : [
                    {
                      group: DEVICE_MODULES,
                      message: 'Devices are reached through src/platform, which has a browser side too.',
                    },
                  ]),
            ],
          },
        ],
      },
    };
  }),
);

/** Only these files have colours of their own, apart from the theme and each `colors.ts`. */
const DRAWINGS = [
  'src/books/hub/ShelfBookIcon.tsx',
  'src/profile/rankings/Medal.tsx',
  'src/profile/devices/brands.ts',
  'src/speaking/result/ScoreRing.tsx',
  'src/speaking/waves/**',
];

/**
 * Where several overrides set the same rule for a file, the last one wins, so their order matters.
 * That is why the entry for src/lesson/engine comes after the general one for globals and repeats
 * `STRUCTURED_CLONE`, `window` and `document`. In the same way, the files in src/app/values trade
 * their floor rule for a stricter one that forbids every import. In the group for the services,
 * each parent folder is opened before its files, since a file below a closed folder can't be
 * opened by itself.
 */
export default defineConfig({
  jsPlugins: ['./scripts/houseRules.js'],
  plugins: ['typescript', 'react', 'unicorn', 'oxc', 'import'],
  categories: { correctness: 'error' },
  ignorePatterns: ['dist', 'android', '.expo'],
  rules: {
    'typescript/no-explicit-any': 'error',
    'no-unused-expressions': ['error', { allowTaggedTemplates: true }],
    'no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true }],
    'import/no-cycle': 'error',
    'house/no-exponential-pattern': 'error',
  },
  overrides: [
    ...floorRules,
    { files: ['src/**'], rules: { 'react/exhaustive-deps': 'error', 'react/rules-of-hooks': 'error' } },
    {
      files: ['src/data/collections/{merge,spans}.ts', 'src/app/values/*.ts'],
      excludeFiles: ['src/app/values/{formats,slices,validators,values}.ts', '**/*.test.ts'],
      rules: {
        'no-restricted-imports': [
          'error',
          { patterns: [{ group: ['*'], message: 'The services may call this file too: it stands on its own.' }] },
        ],
      },
    },
    {
      files: ['services/*.ts'],
      rules: {
        'no-restricted-imports': [
          'error',
          {
            patterns: [
              {
                group: [
                  '../src/*',
                  '../src/*/*',
                  '../src/*/*/*',
                  '!../src/data',
                  '!../src/data/collections',
                  '!../src/data/collections/merge.ts',
                  '!../src/data/collections/spans.ts',
                  '!../src/data/learner',
                  '!../src/data/learner/madeUpId.ts',
                  '!../src/app',
                  '!../src/app/values',
                  '!../src/app/values/*',
                ],
                message: 'What app and services must agree on stands in src/app/values.',
              },
            ],
          },
        ],
      },
    },
    {
      files: ['src/**'],
      excludeFiles: ['**/colors.ts', 'src/app/theme/**', '**/*.test.*', ...DRAWINGS],
      rules: { 'house/named-colours': 'error' },
    },
    {
      files: ['src/**', 'public/**'],
      excludeFiles: ['src/testing/**', '**/*.test.*'],
      rules: { 'house/no-look-behind': 'error' },
    },
    {
      files: ['src/**'],
      excludeFiles: ['src/text/lessonStyles/keyboard.ts'], // the caps of a pictured keyboard
      rules: { 'house/readable-text': 'error' },
    },
    { files: ['services/**', 'scripts/**'], rules: { 'react/rules-of-hooks': 'off' } },
    { files: ['**/*.test.*', '**/test*.ts'], rules: { 'typescript/no-explicit-any': 'off' } },
    {
      files: ['src/**'],
      excludeFiles: ['src/platform/**', 'src/testing/**', '**/*.test.*'],
      rules: {
        'no-restricted-globals': [
          'error',
          STRUCTURED_CLONE,
          { name: 'window', message: 'Reach the browser through src/platform.' },
          { name: 'document', message: 'Reach the browser through src/platform.' },
        ],
      },
    },
    {
      files: ['src/lesson/engine/**'],
      rules: {
        'no-restricted-globals': [
          'error',
          STRUCTURED_CLONE,
          ...['Date', 'performance', 'setTimeout', 'setInterval', 'window', 'document'].map((name) => ({
            name,
            message: 'The time comes with each event, as `turn.now`.',
          })),
        ],
      },
    },
    {
      files: ['src/**'],
      excludeFiles: ['src/testing/**', '**/*.test.*'],
      rules: {
        'no-restricted-properties': [
          'error',
          { property: 'toSorted', message: "Phones haven't got it, and the app would close: [...list].sort()." },
        ],
      },
    },
  ],
});
