export { buildLocalWebApp as default } from '../scripts/webApp.ts';
