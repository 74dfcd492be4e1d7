import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';

export const readAccessToken = async (): Promise<string> => String((await storage.get(STORAGE_KEYS.TOKEN)) ?? '');

export async function bearerHeader(): Promise<Record<string, string>> {
  const token = await readAccessToken();
  return token ? { Authorization: `Bearer ${token}` } : {};
}
