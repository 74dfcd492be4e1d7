/*
 * Builds the phone app once for the whole project and provides its folder to the tests.
 */
import type { TestProject } from 'vitest/node';
import { buildPhoneApp } from '../webApp.ts';

declare module 'vitest' {
  export interface ProvidedContext {
    phoneAppFolder: string;
  }
}

export default async function setup(project: TestProject): Promise<void> {
  project.provide('phoneAppFolder', await buildPhoneApp());
}
