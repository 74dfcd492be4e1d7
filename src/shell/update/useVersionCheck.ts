import { create } from 'zustand';
import { env } from '@/app/config/env';
import { request } from '@/app/requests/request';
import { asRecord, toText } from '@/app/values/values';
import { page } from '@/platform/page';

type VersionState = {
  /** The version that the server had at the app's start: another one means an update. */
  currentVersion: string;
  hasUpdate: boolean;
  newVersion: string | null;
};

const useVersionStore = create<VersionState>()(() => ({
  currentVersion: '',
  hasUpdate: false,
  newVersion: null,
}));

async function fetchVersion(): Promise<string> {
  try {
    const reply = await request(`${env.STATIC_BASE_URL}/version.json?t=${Date.now()}`, { cache: 'no-store' });
    return reply.ok ? toText(asRecord(JSON.parse(reply.text)).version) : '';
  } catch (error) {
    console.error('版本检查失败:', error);
    return '';
  }
}

async function check(): Promise<void> {
  const version = await fetchVersion();
  const { currentVersion, hasUpdate } = useVersionStore.getState();
  if (!version || (version === currentVersion && !hasUpdate)) return;
  await page.storeNewestBuild();
  // At the first answer, the open build can be an old one, which the browser has kept for a slow network or none.
  const isOutdated = currentVersion === '' ? await page.isOutdated() : version !== currentVersion;
  if (isOutdated) useVersionStore.setState({ hasUpdate: true, newVersion: version });
  // Also takes the notice back, when the new release was withdrawn.
  else if (isOutdated === false)
    useVersionStore.setState({ currentVersion: version, hasUpdate: false, newVersion: null });
}

/** Whether the app's server has replied: in a public Wi-Fi, a sign-in page can reply in its place. */
export const knowsVersion = (): boolean => useVersionStore.getState().currentVersion !== '';

/** A check that takes longer is ignored, and the next call starts a new one. */
const MAX_CHECK_MS = 60_000;
let running: { since: number; done: Promise<void> } | undefined;

/** Calls during a check share its result. */
export function checkUpdate(): Promise<void> {
  if (running && Date.now() - running.since < MAX_CHECK_MS) return running.done;
  const current = { since: Date.now(), done: check() };
  running = current;
  return current.done.finally(() => {
    if (running === current) running = undefined;
  });
}

/** On Android, the app can't load the new release, so the notice is only hidden, until the next release. */
async function refreshApp(): Promise<void> {
  if (page.reload()) return;
  useVersionStore.setState(({ currentVersion, newVersion }) => ({
    currentVersion: newVersion ?? currentVersion,
    hasUpdate: false,
    newVersion: null,
  }));
}

export const useVersionCheck = () => ({
  startChecking: checkUpdate,
  checkUpdate,
  refreshApp,
  ...useVersionStore(),
});
