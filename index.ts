import { startAlone } from './src/platform/startAlone'; // first: it asks other windows for the app while the rest loads
import { registerRootComponent } from 'expo';
import type { ComponentType } from 'react';
import { afterPolyfills } from './src/platform/polyfills';

/** The app, or what kept it from starting: a missing configuration value must not end in an empty screen. */
function loadRoot(): ComponentType {
  try {
    return require('./src/App').App;
  } catch (error) {
    console.error(error);
    return require('./src/StartFailure').startFailure(error);
  }
}

startAlone(() => afterPolyfills(() => registerRootComponent(loadRoot())));
