import { startAlone } from './src/platform/startAlone'; // first: it asks whether another tab has the app
import { registerRootComponent } from 'expo';
import type { ComponentType } from 'react';
import { afterPolyfills } from './src/platform/polyfills';

/** Gives the app, or a page that says why it can't start: a configuration value may be missing. */
function loadRoot(): ComponentType {
  try {
    return require('./src/App').App;
  } catch (error) {
    console.error(error);
    return require('./src/StartFailure').startFailure(error);
  }
}

startAlone(() => afterPolyfills(() => registerRootComponent(loadRoot())));
