import { type AppPackage, appPackage } from '@/platform/appPackage';

/** [key in the configuration file, field of `env`, default]. Without a default, the key is required. */
const CONFIGURATION = [
  ['staticBaseUrl', 'STATIC_BASE_URL'],
  ['authCloudFunctionUrl', 'AUTH_CLOUD_FUNCTION_URL'],
  ['authCloudFunctionSecret', 'AUTH_CLOUD_FUNCTION_SECRET'],
  ['smsCodeApiUrl', 'SMS_CODE_API_URL'],
  ['loginWithCodeApiUrl', 'LOGIN_WITH_CODE_API_URL'],
  ['loginWithPasswordApiUrl', 'LOGIN_WITH_PASSWORD_API_URL'],
  ['getUserByEventApiUrl', 'GET_USER_BY_EVENT_API_URL'],
  ['forgotPasswordApiUrl', 'FORGOT_PASSWORD_API_URL'],
  ['setPasswordApiUrl', 'SET_PASSWORD_API_URL'],
  ['logoutApiUrl', 'LOGOUT_API_URL'],
  ['mistakeCloudFunctionUrl', 'MISTAKE_CLOUD_FUNCTION_URL'],
  ['mistakeCloudFunctionSecret', 'MISTAKE_CLOUD_FUNCTION_SECRET'],
  ['reviewCloudFunctionUrl', 'REVIEW_CLOUD_FUNCTION_URL'],
  ['reviewCloudFunctionSecret', 'REVIEW_CLOUD_FUNCTION_SECRET'],
  ['favoriteCloudFunctionUrl', 'FAVORITE_CLOUD_FUNCTION_URL'],
  ['favoriteCloudFunctionSecret', 'FAVORITE_CLOUD_FUNCTION_SECRET'],
  ['userDataCloudFunctionUrl', 'USER_DATA_CLOUD_FUNCTION_URL'],
  ['userDataCloudFunctionSecret', 'USER_DATA_CLOUD_FUNCTION_SECRET'],
  ['assistantCloudFunctionUrl', 'ASSISTANT_CLOUD_FUNCTION_URL'],
  ['assistantCloudFunctionSecret', 'ASSISTANT_CLOUD_FUNCTION_SECRET'],
  ['assistantSseUrl', 'ASSISTANT_SSE_URL', { sameAs: 'assistantCloudFunctionUrl' }],
  ['aiTalkCloudFunctionUrl', 'AI_TALK_CLOUD_FUNCTION_URL', ''],
  ['feedbackApiUrl', 'FEEDBACK_API_URL'],
  ['contentErrorApiUrl', 'CONTENT_ERROR_API_URL'],
  ['dictionaryExpansionApiUrl', 'DICTIONARY_EXPANSION_API_URL'],
  ['wechatOpenAppId', 'WECHAT_OPEN_APP_ID', ''],
  ['wechatUniversalLink', 'WECHAT_UNIVERSAL_LINK', ''],
  ['umengSiteId', 'UMENG_SITE_ID', ''],
  ['staticJsonUrl', 'STATIC_JSON_URL'],
  ['staticTestUrl', 'STATIC_TEST_URL'],
  ['envelopeAesKey', 'ENVELOPE_AES_KEY'],
  ['envelopeAesIv', 'ENVELOPE_AES_IV'],
  // Decrypts content files, and encrypts values stored on the device.
  ['contentAesKey', 'CONTENT_AES_KEY', { sameAs: 'envelopeAesKey' }],
  // The host of word audio, pictures and the articles of the knowledge base.
  ['mediaBaseUrl', 'MEDIA_BASE_URL', { sameAs: 'staticBaseUrl' }],
  // Played when a learner changes the voice: the media host needs a recording of this sentence.
  ['greetingText', 'GREETING_TEXT', 'Hello, nice to meet you'],
  ['legalBaseUrl', 'LEGAL_BASE_URL', { sameAs: 'staticBaseUrl' }],
  // The chat with customer service.
  ['supportUrl', 'SUPPORT_URL', { sameAs: 'legalBaseUrl' }],
  ['supportPhone', 'SUPPORT_PHONE', ''],
  ['supportEmail', 'SUPPORT_EMAIL', ''],
  ['apiBaseUrl', 'API_BASE_URL', ''],
  // For learners who stream a lesson: this site shows the answers on a second device.
  ['assistantWebOrigin', 'ASSISTANT_WEB_ORIGIN', ''],
  ['assistantTestWebOrigin', 'ASSISTANT_TEST_WEB_ORIGIN', ''],
  ['posterDownloadUrl', 'POSTER_DOWNLOAD_URL', ''],
  // Links to the app's own site open the app on phones that have it.
  ['webOrigin', 'WEB_ORIGIN', ''],
  // The site's record number (京ICP备…), which a public site in China has to show.
  ['siteRecord', 'SITE_RECORD', ''],
] as const satisfies readonly (readonly [string, string, (string | { sameAs: string })?])[];

type ConfigurationField = (typeof CONFIGURATION)[number][1];

export type Env = Record<ConfigurationField, string> & {
  ENV: string;
  IS_PROD: boolean;
  IS_TEST: boolean;
  IS_DEV: boolean;
  DEBUG: boolean;
  LOG_LEVEL: 'error' | 'info' | 'debug';
  APP_NAME: string;
  APP_VERSION: string;
};

export type PackageConfiguration = Partial<AppPackage>;

const PRODUCTION_ACCOUNT_HOST = /^https?:\/\/([\w-]+\.)*lexivo\.app(?=[:/]|$)/i;
const OWN_MACHINE = /^http:\/\/(localhost|127(\.\d+){3}|\[::1\]|10\.0\.2\.2)(?=[:/]|$)/i;
const OWN_NETWORK = /^http:\/\/(10|192\.168|172\.(1[6-9]|2\d|3[01]))(\.\d+)+(?=[:/]|$)/;

/** In characters. With a key of another length, every sign-in would fail without a hint. */
const LENGTHS: Record<string, number> = { envelopeAesKey: 32, contentAesKey: 32, envelopeAesIv: 16 };

const isAddress = (key: string) => /(Url|Origin)$/.test(key);

/** Allows only https, except for this machine and, in development, its local network. */
function toAddress(key: string, value: string, isProduction: boolean, origin = ''): string {
  // A path such as "/api" belongs to the host from which the browser loaded the app.
  if (value.startsWith('/') && origin) return origin + value;
  if (/^https:|^$/i.test(value) || OWN_MACHINE.test(value) || (!isProduction && OWN_NETWORK.test(value))) return value;
  throw new Error(`[ENV] ${key} must be an https address.`);
}

/** Throws an error at the first value that is missing or wrong. */
export function readEnv({ name, version, extra = {}, origin }: PackageConfiguration): Env {
  const ENV = String(extra.appEnv || extra.env || 'test');
  const IS_PROD = ENV === 'prod' || ENV === 'production';
  const IS_TEST = ENV === 'test';
  const IS_DEV = ENV === 'dev' || ENV === 'development';

  const values = {} as Record<ConfigurationField, string>;
  const byKey = new Map<string, string>();
  for (const [key, field, fallback] of CONFIGURATION) {
    const instead = typeof fallback === 'object' ? byKey.get(fallback.sameAs) : fallback;
    const given = String(extra[key] ?? '') || instead;
    if (given === undefined) throw new Error(`[ENV] Missing required runtime config: ${key}`);
    const value = isAddress(key) ? toAddress(key, given, IS_PROD, origin) : given;
    if (key === 'getUserByEventApiUrl' && !IS_PROD && PRODUCTION_ACCOUNT_HOST.test(value)) {
      throw new Error('[ENV] getUserByEventApiUrl cannot use a prod domain outside prod environment.');
    }
    const length = LENGTHS[key] ?? value.length;
    if (value.length !== length) throw new Error(`[ENV] ${key} must have ${length} characters.`);
    byKey.set(key, given);
    values[field] = value;
  }

  return {
    ...values,
    ENV,
    IS_PROD,
    IS_TEST,
    IS_DEV,
    DEBUG: IS_DEV || IS_TEST,
    LOG_LEVEL: IS_PROD ? 'error' : IS_TEST ? 'info' : 'debug',
    APP_NAME: name || 'Lexivo',
    APP_VERSION: version || '1.0.0',
  };
}

export const env = readEnv(appPackage);

/** Finds a value by its key in the configuration file. */
export function configured(key: string): string | undefined {
  const found = CONFIGURATION.find(([known]) => known === key);
  return found && env[found[1]];
}

if (env.DEBUG) {
  console.log('[ENV] 当前环境:', env.ENV);
  console.log('[ENV] API域名:', env.AUTH_CLOUD_FUNCTION_URL.includes('test') ? 'test' : 'prod');
}
