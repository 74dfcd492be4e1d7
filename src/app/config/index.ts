export { constants } from './constants';
export { env } from './env';
export { theme } from '@/app/theme/themes';
