// `npm run build` builds the app for browsers, and starts nothing.
import { main } from './programs.ts';
import { buildWebApp } from './webApp.ts';

await main(async () => console.log(`The app is in ${await buildWebApp()}`));
