import { startAlone } from './src/platform/startAlone'; // comes first, since only one tab runs the app
import { registerRootComponent } from 'expo';
import type { ComponentType } from 'react';
import { afterPolyfills } from './src/platform/polyfills';

/** Loads the app, or a page that says why the app can't start. */
function loadRoot(): ComponentType {
  try {
    return require('./src/App').App;
  } catch (error) {
    console.error(error);
    return require('./src/StartFailure').startFailure(error);
  }
}

startAlone(() => afterPolyfills(() => registerRootComponent(loadRoot())));
