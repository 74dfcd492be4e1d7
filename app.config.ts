import { readdirSync, readFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  CodeGenerator,
  type ConfigPlugin,
  type Mod,
  withAndroidColors,
  withAndroidColorsNight,
  withAndroidManifest,
  withAndroidStyles,
  withAppBuildGradle,
  withMainActivity,
} from 'expo/config-plugins';
import { appLinks } from './src/app/appLinks.ts';
import { roles } from './src/app/theme/roles.ts';

// A deployment names its own configuration file; without one the app talks to the local services.
const file = process.env.LEXIVO_CONFIG ?? 'config/local-services.json';
// The browser takes the local services from the page's own address, so one build serves every port and host.
const services = process.env.LEXIVO_SERVICES ?? '';

const folder = import.meta.dirname ?? __dirname;

function readConfiguration(): Record<string, string> {
  const text = readFileSync(resolve(folder, file), 'utf8')
    .replace(/^\uFEFF/, '')
    .replaceAll('{services}', services);
  try {
    return JSON.parse(text);
  } catch (error) {
    throw new Error(`${file} is no JSON: ${(error as Error).message}`);
  }
}
const runtimeConfiguration = readConfiguration();
const { webOrigin = '' } = runtimeConfiguration;

/** Packaged as families, whose only weight Android thickens for bold text. A mere file would get another font there. */
const packagedFonts = readdirSync(resolve(folder, 'assets/fonts'))
  .filter((name) => name.endsWith('.ttf'))
  .map((name) => ({
    fontFamily: basename(name, '.ttf'),
    fontDefinitions: [{ path: `assets/fonts/${name}`, weight: 400 }],
  }));

/** Android opens the app for links to its pages. */
const linksTo = (origin: string) => ({
  action: 'VIEW',
  autoVerify: true,
  data: appLinks(origin),
  category: ['BROWSABLE', 'DEFAULT'],
});

/** What Android draws by itself, in the app's colours. */
const androidColors = {
  light: { start: roles.start.light, accent: roles.mainText.light },
  dark: { start: roles.start.dark, accent: roles.mainText.dark },
};
const androidStyles = [
  // Before the app draws its first page; the template shows a picture of guide lines there.
  { style: 'Theme.App.SplashScreen', name: 'android:windowBackground', value: '@color/start' },
  { style: 'AppTheme', name: 'android:windowBackground', value: '@color/start' },
  // The cursor in a text, the buttons of the system's questions.
  { style: 'AppTheme', name: 'colorAccent', value: '@color/accent' },
  // Android's own frame pads every field, which cuts off the letters in a low one.
  { style: 'AppTheme', name: 'android:editTextBackground', value: '@android:color/transparent' },
];

const withAppColors: ConfigPlugin = (config) => {
  const { Colors, Styles } = AndroidConfig;
  const add =
    (colors: Record<string, string>): Mod<AndroidConfig.Resources.ResourceXML> =>
    (file) => {
      for (const [name, value] of Object.entries(colors)) Colors.assignColorValue(file.modResults, { name, value });
      return file;
    };
  withAndroidColors(config, add(androidColors.light));
  withAndroidColorsNight(config, add(androidColors.dark));
  return withAndroidStyles(config, (file) => {
    for (const { style, ...item } of androidStyles) {
      Styles.assignStylesValue(file.modResults, { add: true, parent: { name: style }, ...item });
    }
    return file;
  });
};

/**
 * React Native colours Android's three navigation buttons as the app opens, and never again: below a dark app, on a phone
 * that is light, they would lie on a white strip. Before Android 10 that strip keeps its colour whatever they have: white
 * buttons wouldn't be seen on it.
 */
const navigationButtons = `
  override fun onConfigurationChanged(newConfig: android.content.res.Configuration) {
    super.onConfigurationChanged(newConfig)
    if (android.os.Build.VERSION.SDK_INT < android.os.Build.VERSION_CODES.Q) return
    val night = resources.configuration.uiMode and android.content.res.Configuration.UI_MODE_NIGHT_MASK
    androidx.core.view.WindowCompat.getInsetsController(window, window.decorView).isAppearanceLightNavigationBars =
      night != android.content.res.Configuration.UI_MODE_NIGHT_YES
  }`;

/**
 * React Native drops a link that comes while its script isn't loaded yet, and asks Android for the one that began the app.
 * Where the app was ended in the background, that is an older one: the new link has to take its place, and the older one
 * isn't followed again with each return to the app.
 */
const newestLink = `
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

  override fun onRestoreInstanceState(savedInstanceState: Bundle) {
    super.onRestoreInstanceState(savedInstanceState)
    intent.data = null
  }`;

const withActivityCode: ConfigPlugin = (config) =>
  withMainActivity(config, (file) => {
    const { contents } = CodeGenerator.mergeContents({
      src: file.modResults.contents,
      newSrc: navigationButtons + newestLink,
      tag: 'activity-code',
      anchor: /^class MainActivity/,
      offset: 1,
      comment: '  //',
    });
    file.modResults.contents = contents;
    return file;
  });

/** Without this Android restarts the app when a keyboard with arrow keys is plugged in or paired. */
const withArrowKeys: ConfigPlugin = (config) =>
  withAndroidManifest(config, (file) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(file.modResults).$;
    activity['android:configChanges'] += '|navigation';
    return file;
  });

/**
 * The template signs what learners install with a key that everybody has: anybody could make an update of it. Without a
 * key of one's own, such a package isn't built at all.
 */
const releaseKey = `
        release {
            if (System.getenv('LEXIVO_KEY')) {
                storeFile file(System.getenv('LEXIVO_KEY'))
                storePassword System.getenv('LEXIVO_KEY_PASSWORD')
                keyAlias System.getenv('LEXIVO_KEY_ALIAS')
                keyPassword System.getenv('LEXIVO_KEY_PASSWORD')
            }
        }`;

const withOwnKey: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (file) => {
    file.modResults.contents = file.modResults.contents
      .replace('signingConfigs {', `$&${releaseKey}`)
      .replace(/(buildTypes \{[^]*?release \{[^]*?signingConfigs\.)debug/, '$1release');
    return file;
  });

/** With each update it has to grow. */
const version = '2.3.0';

/** Android compares whole numbers: 2.3.0 is 20300. */
const versionCode = version.split('.').reduce((code, part) => code * 100 + Number(part), 0);

const config: ExpoConfig = {
  name: 'Lexivo',
  slug: 'lexivo',
  scheme: 'lexivo',
  version,
  orientation: 'default',
  platforms: ['android', 'web'],
  icon: 'assets/images/icon.png',
  android: {
    package: 'app.lexivo',
    versionCode,
    adaptiveIcon: { foregroundImage: 'assets/images/adaptive-icon.png', backgroundColor: roles.main.light },
    intentFilters: URL.canParse(webOrigin) ? [linksTo(webOrigin)] : [],
    // The walkman's controls, from Android 13 on.
    permissions: ['android.permission.POST_NOTIFICATIONS'],
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      // Since Android 13 a picture is picked and saved without these permissions.
      'android.permission.READ_MEDIA_AUDIO',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VIDEO',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
    ],
  },
  // Without expo-secure-store's plugin: its rules would leave the learner's database out of Android's backups.
  plugins: [
    ['expo-image-picker', { cameraPermission: false }],
    // The microphone, and a service that plays on with the screen off.
    'expo-audio',
    // Part of the package, they are there before the app starts, and nothing waits for them.
    ['expo-font', { android: { fonts: packagedFonts } }],
  ],
  // What a few screens have in common comes in files of its own, not in one that each start waits for.
  experiments: { chunking: { mode: 'granular' } },
  web: { bundler: 'metro', output: 'single', favicon: 'assets/images/favicon.png' },
  extra: runtimeConfiguration,
};

export default withOwnKey(withActivityCode(withArrowKeys(withAppColors(config))));
