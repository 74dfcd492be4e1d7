// Everything that stands on the device, and whose it is. When another learner signs in, a learner's keys are put away;
// the device's stay, whoever learns on it.

type Owner = 'device' | 'learner';

/** A name that ends with "_" begins the names of several keys. */
const OWNERS = {
  '@auth_token': 'device',
  '@refresh_token': 'device',
  /** The token of an account that is gone; its data here have yet to follow. */
  '@deleted_account': 'device',
  '@device_id': 'device',
  /** The device that the service gave the session to. */
  '@session_device': 'device',
  '@login_code_countdown_end': 'device',
  '@privacy_consent': 'device',
  '@app_language': 'device',
  '@app_theme': 'device',
  '@first_launch': 'device',
  '@cache_': 'device',
  /** A second screen for a streamer's answers, whoever learns on it. */
  '@assistant_binding_v1': 'device',
  '@permission_notice_': 'device',
  /** Texts that could not be read when something replaced them. */
  '@set_aside_': 'device',
  '@learner_data_owner': 'device',
  '@learner_data_owner_copy': 'device',
  /** What other learners have left here. */
  '@put_away_': 'device',

  /** Which account these data belong to: it goes where they go. */
  '@learner_data_account': 'learner',
  '@learner_data_account_copy': 'learner',
  '@mistake_books': 'learner',
  '@review_books': 'learner',
  '@favorite_books': 'learner',
  '@mastered_elements': 'learner',
  '@course_progress': 'learner',
  '@learn_return_context': 'learner',
  '@chosen_mistakes': 'learner',
  '@learning_daily_time_': 'learner',
  learningTime_: 'learner',
  learningSpans_: 'learner',
  learn_settings: 'learner',
  learn_settings_synced: 'learner',
  '@sync_status': 'learner',
} as const satisfies Record<string, Owner>;

export type StoredKey = keyof typeof OWNERS;

const devices = Object.entries<Owner>(OWNERS).flatMap(([key, owner]) => (owner === 'device' ? [key] : []));

/** A key that nobody has entered above is taken for a learner's: nobody else may see it. */
export const isDevices = (key: string): boolean =>
  devices.some((name) => (name.endsWith('_') ? key.startsWith(name) : key === name));
