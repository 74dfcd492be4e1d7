import type { TestProject } from 'vitest/node';
import { buildPhoneApp } from '../webApp.ts';

declare module 'vitest' {
  export interface ProvidedContext {
    /** The folder of the Android app. */
    phoneApp: string;
  }
}

export default async function setup(project: TestProject): Promise<void> {
  project.provide('phoneApp', await buildPhoneApp());
}
