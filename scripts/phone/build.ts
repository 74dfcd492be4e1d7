import type { TestProject } from 'vitest/node';
import { buildPhoneApp } from '../webApp.ts';

declare module 'vitest' {
  export interface ProvidedContext {
    /** The folder with the Android app's script. */
    phoneApp: string;
  }
}

export default async function setup(project: TestProject): Promise<void> {
  project.provide('phoneApp', await buildPhoneApp());
}
