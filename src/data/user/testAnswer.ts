import { onTestFinished } from 'vitest';
import { env } from '@/app/config/env';
import { serve } from '@/testing/server';

type AddressField = { [Field in keyof typeof env]: Field extends `${string}_URL` ? Field : never }[keyof typeof env];

/** Replaces one of the services by a mock until the test ends. */
export async function answerAt(field: AddressField, ...given: Parameters<typeof serve>): Promise<void> {
  const configured = env[field];
  onTestFinished(() => void Object.assign(env, { [field]: configured }));
  Object.assign(env, { [field]: await serve(...given) });
}
