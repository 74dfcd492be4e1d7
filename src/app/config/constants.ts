/*
 * Gathers storage keys, time limits and input patterns in fixed tables.
 */
import { DAY } from '@/app/values/days';
import { PHONE_NUMBER } from '@/app/values/phoneNumber';
import { COPY_PREFIX } from '@/platform/copies';

/**
 * A stored value is found only under the exact text it was saved with, so changing a string here
 * loses sight of what devices already hold.
 */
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

/** Times in ms. No request is repeated yet. */
export const API = { TIMEOUT: 30_000, RETRY_COUNT: 3, RETRY_DELAY: 1000 } as const;

const MINUTE = 60_000;

/** In ms. */
export const CACHE_EXPIRY = { SHORT: 5 * MINUTE, MEDIUM: 30 * MINUTE, LONG: DAY, WEEK: 7 * DAY } as const;

/**
 * `PASSWORD` also limits which symbols may occur: `Abcdef12` passes, but `Abcdef1#` fails, because
 * `#` isn't in the list.
 */
export const REGEX = {
  EMAIL: /^[^\s@]+@[^\s@]+\.[^\s@]+$/,
  PHONE: PHONE_NUMBER,
  PASSWORD: /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[A-Za-z\d@$!%*?&]{8,}$/,
  USERNAME: /^[A-Za-z0-9_]{3,20}$/,
} as const;
