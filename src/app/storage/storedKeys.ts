// Learners who share a device each have their own 'learner' values, but the same 'device' values.

type Owner = 'device' | 'learner';

/** A key that ends with "_" is the prefix of several keys. */
const OWNERS = {
  '@auth_token': 'device',
  '@refresh_token': 'device',
  /** The session token of a deleted account, until its data are removed from this device. */
  '@deleted_account': 'device',
  '@device_id': 'device',
  /** The device that signed in: a new phone that got a copy of its session must sign in itself. */
  '@session_device': 'device',
  '@login_code_countdown_end': 'device',
  '@privacy_consent': 'device',
  '@app_language': 'device',
  '@app_theme': 'device',
  '@first_launch': 'device',
  '@cache_': 'device',
  /** Connects this device to a streamer's lessons, as a second screen that shows the answers. */
  '@assistant_binding_v1': 'device',
  '@permission_notice_': 'device',
  /** The prefix for copies of damaged texts, made before a new value replaces them. */
  '@set_aside_': 'device',
  '@learner_data_owner': 'device',
  '@learner_data_owner_copy': 'device',
  /** The prefix for the data of earlier learners, until they sign in again. */
  '@put_away_': 'device',

  /** The account to which the learner's data on this device belong. */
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
  learningTimeSpans_: 'learner',
  learn_settings: 'learner',
  learn_settings_synced: 'learner',
  '@sync_status': 'learner',
} as const satisfies Record<string, Owner>;

export type StoredKey = keyof typeof OWNERS;

const devices = Object.entries<Owner>(OWNERS).flatMap(([key, owner]) => (owner === 'device' ? [key] : []));

/** An unknown key counts as the learner's, so that no other learner can see its value. */
export const isDevices = (key: string): boolean =>
  devices.some((name) => (name.endsWith('_') ? key.startsWith(name) : key === name));
