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

const file = process.env.LEXIVO_CONFIG ?? 'config/local-services.json';
// Empty by default, since browsers reach the services under the page's own address.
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

/** Registers each font as a family, because React Native otherwise shows bold text in Android's own font. */
const packagedFonts = readdirSync(resolve(folder, 'assets/fonts'))
  .filter((name) => name.endsWith('.ttf'))
  .map((name) => ({
    fontFamily: basename(name, '.ttf'),
    fontDefinitions: [{ path: `assets/fonts/${name}`, weight: 400 }],
  }));

const linksTo = (origin: string) => ({
  action: 'VIEW',
  autoVerify: true,
  data: appLinks(origin),
  category: ['BROWSABLE', 'DEFAULT'],
});

/** For what Android draws itself: the start screen, the text cursor, and buttons of system dialogs. */
const androidColors = {
  light: { start: roles.start.light, accent: roles.mainText.light },
  dark: { start: roles.start.dark, accent: roles.mainText.dark },
};
const androidStyles = [
  // Replaces the start screen of Expo's template.
  { style: 'Theme.App.SplashScreen', name: 'android:windowBackground', value: '@color/start' },
  { style: 'AppTheme', name: 'android:windowBackground', value: '@color/start' },
  // Colours the text cursor and the buttons of system dialogs.
  { style: 'AppTheme', name: 'colorAccent', value: '@color/accent' },
  // Removes Android's default frame, whose padding cuts off letters in a low text field.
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

/** React Native colours Android's navigation buttons only at the start, not when the theme changes. */
const navigationButtons = `
  override fun onConfigurationChanged(newConfig: android.content.res.Configuration) {
    super.onConfigurationChanged(newConfig)
    val barFollowsTheme = android.os.Build.VERSION.SDK_INT >= android.os.Build.VERSION_CODES.Q
    if (!barFollowsTheme) return
    val night = resources.configuration.uiMode and android.content.res.Configuration.UI_MODE_NIGHT_MASK
    androidx.core.view.WindowCompat.getInsetsController(window, window.decorView).isAppearanceLightNavigationBars =
      night != android.content.res.Configuration.UI_MODE_NIGHT_YES
  }`;

/** Keeps an old link from opening again when Android restarts the app. */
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

/** Without this, Android restarts the app when a keyboard with arrow keys is connected. */
const withArrowKeys: ConfigPlugin = (config) =>
  withAndroidManifest(config, (file) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(file.modResults).$;
    activity['android:configChanges'] += '|navigation';
    return file;
  });

/** Expo's template signs releases with a key that everybody has, so anybody could publish an update. */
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

/** `npm version 2.4.0 --no-git-tag-version` raises it for the next release. */
const { version: newest } = JSON.parse(readFileSync(resolve(folder, 'package.json'), 'utf8'));
const version = String(runtimeConfiguration.version ?? newest);

/** Android compares versions as whole numbers: 2.3.0 is 20300, and 2.4 is 20400. */
const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number);
const versionCode = major * 10_000 + minor * 100 + patch;

const config: ExpoConfig = {
  name: 'Lexivo',
  slug: 'lexivo',
  scheme: 'lexivo',
  version,
  orientation: 'default',
  platforms: ['android', 'web'],
  icon: 'assets/images/icon.png',
  android: {
    package: runtimeConfiguration.package ?? 'app.lexivo',
    versionCode,
    adaptiveIcon: { foregroundImage: 'assets/images/adaptive-icon.png', backgroundColor: roles.main.light },
    intentFilters: URL.canParse(webOrigin) ? [linksTo(webOrigin)] : [],
    // Since Android 13, the notification with the playback controls needs this permission.
    permissions: ['android.permission.POST_NOTIFICATIONS'],
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      // Removes permissions of expo-media-library: since Android 13, the app picks and saves pictures without them.
      'android.permission.READ_MEDIA_AUDIO',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VIDEO',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
    ],
  },
  // Not the plugin of expo-secure-store: it would exclude the learner's database from Android's backups.
  plugins: [
    ['expo-image-picker', { cameraPermission: false }],
    // Adds the permission for the microphone, and a service that plays while the screen is off.
    'expo-audio',
    // Packaged fonts are there from the start.
    ['expo-font', { android: { fonts: packagedFonts } }],
  ],
  // Puts code that few screens share into separate files, which scripts/webFiles.ts joins again.
  experiments: { chunking: { mode: 'granular' } },
  web: { bundler: 'metro', output: 'single', favicon: 'assets/images/favicon.png' },
  extra: runtimeConfiguration,
};

export default withOwnKey(withActivityCode(withArrowKeys(withAppColors(config))));
