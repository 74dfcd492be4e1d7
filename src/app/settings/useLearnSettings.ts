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

// The settings document in memory, for lessons and their panels. A change is here at once and on the disk a moment later,
// with whatever else changed in that moment: a slider that moves writes nothing.

const WRITE_DEBOUNCE_MS = 250;

type Preferences = Pick<FullLearnSettings, 'bookSettings' | 'practiceSettings'>;

type LearnSettingsState = Preferences & {
  /** Whether the stored document has been read; until then these are the defaults. */
  hasLoaded: boolean;
  /** What an open picker will store: the lesson that is made ready behind it is practised that way already. */
  awaitedPractice: Partial<PracticeSettings>;
};

const initial = (): LearnSettingsState => {
  const { bookSettings, practiceSettings } = createDefaultLearnSettings();
  return { bookSettings, practiceSettings, hasLoaded: false, awaitedPractice: {} };
};

export const useLearnSettings = create<LearnSettingsState>()(initial);

const { setState } = useLearnSettings;

export const awaitPractice = (awaitedPractice: Partial<PracticeSettings>): void => setState({ awaitedPractice });

/** How a lesson is practised. */
export const lessonPractice = ({ practiceSettings, awaitedPractice }: LearnSettingsState): PracticeSettings => ({
  ...practiceSettings,
  ...awaitedPractice,
});

/** Changes that the disk doesn't have yet, laid over whatever is read meanwhile. */
let unsaved: LearnSettingsPatch[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;
let stopFollowing: (() => void) | undefined;
/** Counts the learners: what one changed must not reach the next one's document. */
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
  // The disk gave no answer: the learner goes on with the settings in memory.
  if (!stored) return setState({ hasLoaded: true });
  const { bookSettings, practiceSettings } = mergeLearnSettingsPatch(stored, joined(unsaved));
  setState({ bookSettings, practiceSettings, hasLoaded: true });
}

/** Reads the document, and from then on follows the writers that announce a change: the settings page is none of them. */
export async function loadLearnSettings(): Promise<void> {
  stopFollowing ??= onLearnSettingsUpdate(() => void read());
  await read();
}

/** Writes now what would be written in a moment. Never rejects: what the device refuses is tried again. */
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

// The timer stands still once the app has lost the screen, and the app may be ended there.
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

export const changeBookSettings = (bookSettings: Partial<BookSettings>): void => change({ bookSettings });

export const changePracticeSettings = (practiceSettings: Partial<PracticeSettings>): void =>
  change({ practiceSettings });

export function changeWalkmanSettings(settings: Partial<WalkmanSettings>): void {
  const { walkmanSettings } = useLearnSettings.getState().practiceSettings;
  changePracticeSettings({ walkmanSettings: sanitizeWalkmanSettings({ ...walkmanSettings, ...settings }) });
}

/** The learner has signed out: back to the first moment, without a word to the document. */
export function forgetLearnSettings(): void {
  session += 1;
  clearTimeout(timer);
  unsaved = [];
  stopFollowing?.();
  stopFollowing = undefined;
  setState(initial());
}
