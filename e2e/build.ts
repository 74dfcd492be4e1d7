export { buildWebApp as default } from '../scripts/webApp.ts';
