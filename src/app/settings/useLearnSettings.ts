import { AppState } from 'react-native';
import { create } from 'zustand';
import {
  type BookSettings,
  createDefaultLearnSettings,
  type FullLearnSettings,
  type LearnSettingsPatch,
  mergeLearnSettingsPatch,
  type PracticeSettings,
  sanitizeWalkmanSettings,
  type WalkmanSettings,
} from './learnSettings';
import {
  announceLearnSettings,
  onLearnSettingsUpdate,
  readLearnSettings,
  updateLearnSettings,
} from './updateLearnSettings';

// The settings document in memory. Saving is debounced, so that a slider isn't saved while it moves.

const WRITE_DEBOUNCE_MS = 250;

type Preferences = Pick<FullLearnSettings, 'bookSettings' | 'practiceSettings'>;

type LearnSettingsState = Preferences & {
  /** Until the stored document has been read, the settings are the defaults. */
  hasHydratedPreferences: boolean;
  /** The choice in an open practice picker, before it is saved. */
  awaitedPractice: Partial<PracticeSettings>;
};

const initial = (): LearnSettingsState => {
  const { bookSettings, practiceSettings } = createDefaultLearnSettings();
  return { bookSettings, practiceSettings, hasHydratedPreferences: false, awaitedPractice: {} };
};

export const useLearnSettings = create<LearnSettingsState>()(initial);

const { setState } = useLearnSettings;

export const awaitPractice = (awaitedPractice: Partial<PracticeSettings>): void => setState({ awaitedPractice });

/** Includes a choice that isn't saved yet. */
export const lessonPractice = ({ practiceSettings, awaitedPractice }: LearnSettingsState): PracticeSettings => ({
  ...practiceSettings,
  ...awaitedPractice,
});

/** Unsaved changes, which are added again whenever the stored settings are read. */
let unsaved: LearnSettingsPatch[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;
let stopFollowing: (() => void) | undefined;
/** Late changes of one learner must not reach the next learner's settings. */
let session = 0;

const joined = (patches: readonly LearnSettingsPatch[]): LearnSettingsPatch =>
  patches.reduce(
    (all, patch) => ({
      bookSettings: { ...all.bookSettings, ...patch.bookSettings },
      practiceSettings: { ...all.practiceSettings, ...patch.practiceSettings },
    }),
    {},
  );

async function read(): Promise<void> {
  const asked = session;
  const stored = await readLearnSettings();
  if (asked !== session) return;
  // The device can't read the settings: go on with those in memory.
  if (!stored) return setState({ hasHydratedPreferences: true });
  const { bookSettings, practiceSettings } = mergeLearnSettingsPatch(stored, joined(unsaved));
  setState({ bookSettings, practiceSettings, hasHydratedPreferences: true });
}

/** Reads the settings now, and again after each `announceLearnSettings`. */
export async function loadLearnSettings(): Promise<void> {
  stopFollowing ??= onLearnSettingsUpdate(() => void read());
  await read();
}

/** Never rejects, since a failed save is retried. */
export async function saveLearnSettings(): Promise<void> {
  clearTimeout(timer);
  const patches = unsaved;
  if (!patches.length) return;
  const { bookSettings = {}, practiceSettings = {} } = joined(patches);
  const asked = session;
  await updateLearnSettings({
    ...(Object.keys(bookSettings).length && { bookSettings }),
    ...(Object.keys(practiceSettings).length && { practiceSettings }),
  });
  if (asked !== session) return;
  unsaved = unsaved.filter((patch) => !patches.includes(patch));
  announceLearnSettings();
}

// Saves at once when the app goes to the background, since Android can end it there.
AppState.addEventListener('change', (state) => {
  if (state !== 'active') void saveLearnSettings();
});

function change(patch: LearnSettingsPatch): void {
  unsaved = [...unsaved, patch];
  setState(({ bookSettings, practiceSettings }) => ({
    bookSettings: { ...bookSettings, ...patch.bookSettings },
    practiceSettings: { ...practiceSettings, ...patch.practiceSettings },
  }));
  clearTimeout(timer);
  timer = setTimeout(() => void saveLearnSettings(), WRITE_DEBOUNCE_MS);
}

export const updateBookSettings = (bookSettings: Partial<BookSettings>): void => change({ bookSettings });

export const updatePracticeSettings = (practiceSettings: Partial<PracticeSettings>): void =>
  change({ practiceSettings });

export function updateWalkmanSettings(settings: Partial<WalkmanSettings>): void {
  const { walkmanSettings } = useLearnSettings.getState().practiceSettings;
  updatePracticeSettings({ walkmanSettings: sanitizeWalkmanSettings({ ...walkmanSettings, ...settings }) });
}

/** Returns to the defaults at sign-out, without saving them. */
export function forgetLearnSettings(): void {
  session += 1;
  clearTimeout(timer);
  unsaved = [];
  stopFollowing?.();
  stopFollowing = undefined;
  setState(initial());
}
