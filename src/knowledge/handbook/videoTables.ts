import { env } from '@/app/config/env';

// Addresses of the handbook's films: a base, followed by the entry's file name.

export const PHONICS_VIDEO_BASE_URL = `${env.MEDIA_BASE_URL}/app_media/phonics2024/`;
export const BRITISH_VIDEO_BASE_URL = `${env.MEDIA_BASE_URL}/words_app_data/uk_phonetic_bbc_mp4/`;
export const AMERICAN_VIDEO_BASE_URL = `${env.MEDIA_BASE_URL}/words_app_data/us_phonetic_mp4/`;
