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
// Empty for browsers: they reach the local services under the page's own address, on any host and port.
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

/** Declares each font as a font family: otherwise Android would show bold text in another font. */
const packagedFonts = readdirSync(resolve(folder, 'assets/fonts'))
  .filter((name) => name.endsWith('.ttf'))
  .map((name) => ({
    fontFamily: basename(name, '.ttf'),
    fontDefinitions: [{ path: `assets/fonts/${name}`, weight: 400 }],
  }));

/** For links to the app's pages, Android opens the app and not a browser. */
const linksTo = (origin: string) => ({
  action: 'VIEW',
  autoVerify: true,
  data: appLinks(origin),
  category: ['BROWSABLE', 'DEFAULT'],
});

/** The app's colours for what Android draws itself: the start screen, the text cursor, buttons of system dialogs. */
const androidColors = {
  light: { start: roles.start.light, accent: roles.mainText.light },
  dark: { start: roles.start.dark, accent: roles.mainText.dark },
};
const androidStyles = [
  // A plain start screen, in place of the picture of guide lines from Expo's template.
  { style: 'Theme.App.SplashScreen', name: 'android:windowBackground', value: '@color/start' },
  { style: 'AppTheme', name: 'android:windowBackground', value: '@color/start' },
  // Colours the text cursor and the buttons of system dialogs.
  { style: 'AppTheme', name: 'colorAccent', value: '@color/accent' },
  // Removes Android's default frame of text fields, whose padding cuts off the letters in a low field.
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
 * Colours Android's navigation buttons when dark mode begins or ends, since React Native does so only when the app
 * opens. Before Android 10 they stay dark, because the bar behind them is always light.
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
 * Stores the newest link where React Native looks for a link when it starts. When Android restores the app, the stored
 * link is deleted, because the learner has opened it before.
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
 * Expo's template signs release builds with a public debug key, so anybody could publish an update of the app. With
 * this, a release can only be built with a key of one's own.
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

/** To be raised for each update. */
const version = '2.3.0';

/** Android compares versions as whole numbers: 2.3.0 is 20300. */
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
    // Since Android 13, the playback controls of hands-free listening are a notification that needs this permission.
    permissions: ['android.permission.POST_NOTIFICATIONS'],
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      // Removes access to media files: since Android 13 the app picks and saves pictures without these permissions.
      'android.permission.READ_MEDIA_AUDIO',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VIDEO',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
    ],
  },
  // The plugin of expo-secure-store is left out: its rules would exclude the learner's database from Android's backups.
  plugins: [
    ['expo-image-picker', { cameraPermission: false }],
    // Adds the permission for the microphone, and a service that goes on playing while the screen is off.
    'expo-audio',
    // Fonts in the package are there before the app starts, so nothing waits for them to load.
    ['expo-font', { android: { fonts: packagedFonts } }],
  ],
  // Puts code that only a few screens share into separate files, so that the app doesn't load it at every start.
  experiments: { chunking: { mode: 'granular' } },
  web: { bundler: 'metro', output: 'single', favicon: 'assets/images/favicon.png' },
  extra: runtimeConfiguration,
};

export default withOwnKey(withActivityCode(withArrowKeys(withAppColors(config))));
