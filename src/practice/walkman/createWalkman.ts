/*
 * Connects the walkman's state machine to the device: files, audio playlist, ownership of the
 * sound, permission and page. `stepWalkman` decides what happens, and `perform` carries out the
 * resulting effects. Asynchronous work reports back through `send`, and so does the playlist,
 * which gets `send` when it is opened. The playlist and the host are kept outside the state, as
 * variables shared by the effects.
 */
import type { WalkmanSettings } from '@/app/settings/learnSettings';
import type { OpenPlaylist, Playlist } from '@/platform/audioPlaylist';
import { cameByItself } from '@/platform/latePresses';
import { newOwnerId, prepareDevice, releaseAudioMutex, takeAudioMutex } from '@/sound/audioOwner';
import { normalizeRate } from '@/sound/player';
import { createMachine, type Machine } from '@/study/machine';
import type { WalkmanTrack } from './queue';
import { createWalkmanFiles, type FilePorts } from './walkmanFiles';
import { startWalkman, stepWalkman, type WalkmanEffect, type WalkmanEvent, type WalkmanState } from './walkmanState';

/** Callbacks of the page that shows the walkman. */
export type WalkmanHost = {
  onIndexChange?(position: number): void;
  /** Called when an item was heard, again in each repetition of the lesson. */
  onSentenceComplete?(sourceIndex: number): void;
  onComplete?(end: { completionBehavior: WalkmanSettings['completionBehavior'] }): void;
  /** Called when nothing can be played, with a text for the learner. */
  onFailure?(text: string): void;
};

export type WalkmanPorts = FilePorts & {
  openPlaylist: OpenPlaylist;
  /** Asks for permission to show notifications with the walkman's buttons. */
  askPermission(): Promise<void>;
  random?(): number;
};

export type Walkman = Machine<WalkmanState, WalkmanEvent> & { setHost(host: WalkmanHost): void };

const urlsOf = (tracks: readonly WalkmanTrack[]): string[] => tracks.map(({ url }) => url);

/** Carries out the effects of `walkmanState.ts`, and sends their results back as events. */
export function createWalkman({ openPlaylist, askPermission, random, ...filePorts }: WalkmanPorts): Walkman {
  // Taking and releasing the device must use the same id, so it is made once per walkman.
  const ownerId = newOwnerId('walkman');
  const files = createWalkmanFiles(filePorts);
  let host: WalkmanHost = {};
  let playlist: Playlist | null = null;

  function perform(effect: WalkmanEffect, send: (event: WalkmanEvent) => void): void {
    // `machine` is declared further down, so effects can run only after `createMachine` has
    // returned; earlier, this line would throw. The lesson is read once, so asynchronous steps
    // below go on with the one from the start of the effect.
    const { lesson } = machine.getState();
    switch (effect.type) {
      case 'askPermission':
        void askPermission()
          .catch(() => {}) // storing the answer fails on a full device
          .then(() => send({ type: 'permissionAnswered' }));
        return;
      case 'takeDevice':
        // The callback turns a loss of the device into an ordinary `paused` event, so the state
        // learns of it the same way as of other events.
        takeAudioMutex(ownerId, () => send({ type: 'paused' }));
        return prepareDevice('long');
      case 'releaseDevice':
        return releaseAudioMutex(ownerId);

      case 'fetch':
        // The event takes over the fields of the effect, such as `load`, which tells to which load
        // the result belongs. `type` has to follow the spread, or it would be overwritten by the
        // effect's own.
        void files
          .buildTracks(effect.load, lesson, effect.items)
          .then((tracks) => send({ ...effect, type: 'fetched', tracks }));
        return;
      case 'fetchGap':
        // Building waits until `forgetMissing` is done. If there is still no track for the item,
        // nothing is sent.
        void files
          .forgetMissing(effect.load)
          .then(() => files.buildTracks(effect.load, lesson, [effect.item]))
          .then((tracks) => tracks.length && send({ type: 'gapFilled', load: effect.load }));
        return;
      case 'discard':
        void files.discard(effect.load, effect.file, effect.isBroken).then(() => send({ type: 'outdated' }));
        return;
      case 'releaseFiles':
        return files.releaseBefore(effect.before);

      case 'load':
        // Opened at the first load and reused until `close`. While there is none, the playback
        // effects below do nothing, because of `?.`.
        playlist ??= openPlaylist(send);
        // The failure handler is the second argument of `then`, not a `catch`, so it handles
        // errors of loading but not those thrown while `loaded` is being sent.
        playlist.load(urlsOf(effect.tracks)).then(
          () => send({ ...effect, type: 'loaded' }),
          (error) => {
            console.warn('[WalkmanAudio] 播放启动失败', String(error));
            send({ type: 'loadFailed', load: effect.load });
          },
        );
        return;
      case 'add':
        return playlist?.add(urlsOf(effect.tracks));
      case 'skipTo':
        return playlist?.skipTo(effect.index);
      case 'play':
        return playlist?.play();
      case 'pause':
        return playlist?.pause();
      case 'setLoop':
        return playlist?.setLoop(effect.isOn);
      case 'setVolume':
        return playlist?.setVolume(effect.volume);
      case 'setRate':
        return playlist?.setRate(normalizeRate(effect.rate));
      case 'showTitle':
        return playlist?.show({ title: effect.title, artist: 'Lexivo随身听', album: lesson.title || '当前课程' });
      case 'close':
        playlist?.close();
        // Makes the next `load` open a new playlist instead of using the closed one.
        playlist = null;
        return;

      case 'tellIndex':
        return host.onIndexChange?.(effect.orderIndex);
      case 'cameByItself':
        return cameByItself();
      case 'tellHeard':
        return host.onSentenceComplete?.(effect.item);
      case 'tellComplete':
        return host.onComplete?.({ completionBehavior: lesson.settings.completionBehavior });
      case 'tellFailure':
        return host.onFailure?.(effect.text);
    }
  }

  const machine = createMachine<WalkmanState, WalkmanEvent, WalkmanEffect, object>({
    start: startWalkman(),
    step: stepWalkman,
    context: () => ({}),
    perform,
    isAwake: () => true,
    random,
  });
  return {
    ...machine,
    // Replaces the whole host without merging, so callbacks missing from the newest one are no
    // longer called. Effects look up `host` when they run, so the page can change its callbacks
    // during playback.
    setHost(newest) {
      host = newest;
    },
  };
}
