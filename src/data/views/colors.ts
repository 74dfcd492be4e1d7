/*
 * Names the colours that the data views use for veils, deleting and cover titles.
 */
import { dangerColors } from '@/app/theme/roles';

export const QUESTION_VEIL = 'rgba(15, 23, 42, 0.45)';
export const DELETE_RECORDS = dangerColors.deleteRecords;

export const COVER_TITLE_GRADIENT = ['rgba(0,0,0,0)', 'rgba(0,0,0,0.5)'] as const;
export const COVER_TITLE_SHADOW = 'rgba(0, 0, 0, 0.35)';
