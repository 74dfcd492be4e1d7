import { COPY_PREFIX } from '@/platform/copies';

export const STORAGE_KEYS = {
  TOKEN: '@auth_token',
  REFRESH_TOKEN: '@refresh_token',
  USER_INFO: '@user_info',
  DELETED_ACCOUNT: '@deleted_account',
  DEVICE_ID: '@device_id',
  LOGIN_CODE_COUNTDOWN_END: '@login_code_countdown_end',
  PRIVACY_CONSENT: '@privacy_consent',
  SETTINGS: '@app_settings',
  LANGUAGE: '@app_language',
  THEME: '@app_theme',
  FIRST_LAUNCH: '@first_launch',
  CACHE_PREFIX: COPY_PREFIX,
} as const;
