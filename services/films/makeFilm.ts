/*
 * Renders a two-second MP4 of a drawn mouth that says the same sound twice. The frames are drawn
 * from timed phonemes and encoded as a silent film, whose packets are then copied into a second
 * MP4 beside the voice. Pictures and voice both follow `SPEECH_STARTS_S`, which keeps them
 * together.
 */
import { registerAacEncoder } from '@mediabunny/aac-encoder';
import HME from 'h264-mp4-encoder';
import {
  AudioSample,
  AudioSampleSource,
  BufferSource,
  BufferTarget,
  EncodedPacketSink,
  EncodedVideoPacketSource,
  Input,
  MP4,
  Mp4OutputFormat,
  Output,
} from 'mediabunny';
import sharp from 'sharp';
import type { Sound } from '../voices/sound.ts';
import { drawMouth } from './drawMouth.ts';
import { filmHeight, filmWidth, MOVEMENT_MARGIN_S, poseAt, type TimedSound } from './mouth.ts';

const FRAMES_PER_SECOND = 15;
const SECONDS = 2;
const SPEECH_STARTS_S = [0.3, 1.2];

// Has to happen before `addSound` encodes AAC, which Node.js can't do by itself.
registerAacEncoder();

export async function makeFilm({ sound, phonemes }: { sound: Sound; phonemes: TimedSound[] }): Promise<Uint8Array> {
  const frames = await Promise.all(
    Array.from({ length: SECONDS * FRAMES_PER_SECOND }, (_, frame) => {
      const time = frame / FRAMES_PER_SECOND;
      // The mouth moves before the voice: from 1.2 - 0.16 = 1.04 s on, frames belong to the second
      // start. Frames 0 to 2 come before 0.14 s and match no start, so `SECONDS` gives them a time
      // long before the sound, with the mouth at rest.
      const begin = SPEECH_STARTS_S.findLast((begin) => time >= begin - MOVEMENT_MARGIN_S) ?? SECONDS;
      return sharp(Buffer.from(drawMouth(poseAt(time - begin, phonemes), time)))
        .ensureAlpha()
        .raw()
        .toBuffer();
    }),
  );
  return addSound(await encodeFrames(frames), sound);
}

async function encodeFrames(frames: Buffer[]): Promise<Uint8Array<ArrayBuffer>> {
  const encoder = await HME.createH264MP4Encoder();
  // No `await` from here on: all encoders share a file system, and would overwrite each other's film.
  Object.assign(encoder, {
    width: filmWidth,
    height: filmHeight,
    frameRate: FRAMES_PER_SECOND,
    speed: 5,
    quantizationParameter: 28,
    groupOfPictures: frames.length,
  });
  // Reads the settings, so they have to be assigned before. With a group as long as the film, one
  // key frame is enough.
  encoder.initialize();
  for (const frame of frames) encoder.addFrameRgba(frame);
  encoder.finalize();
  const film = new Uint8Array(encoder.FS.readFile(encoder.outputFilename));
  // Neither the film in the encoder's file system nor the encoder's memory is garbage collected.
  encoder.FS.unlink(encoder.outputFilename);
  encoder.delete();
  return film;
}

async function addSound(silent: Uint8Array<ArrayBuffer>, { samples, sampleRate }: Sound): Promise<Uint8Array> {
  const input = new Input({ source: new BufferSource(silent), formats: [MP4] });
  const track = await input.getPrimaryVideoTrack();
  if (!track) throw new Error('The film has no pictures.');
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: 'in-memory' }), target: new BufferTarget() });
  const pictures = new EncodedVideoPacketSource('avc');
  const voice = new AudioSampleSource({ codec: 'aac', bitrate: 48_000 });
  output.addVideoTrack(pictures, { frameRate: FRAMES_PER_SECOND });
  output.addAudioTrack(voice);
  // Tracks can't be added after the start.
  await output.start();

  const decoderConfig = (await track.getDecoderConfig()) ?? undefined;
  for await (const packet of new EncodedPacketSink(track).packets()) await pictures.add(packet, { decoderConfig });

  const data = new Float32Array(SECONDS * sampleRate);
  for (const seconds of SPEECH_STARTS_S) {
    const begin = Math.round(seconds * sampleRate);
    // `set` throws if the samples reach beyond the end, so a long sound is cut. At 24,000 Hz, the
    // second start is sample 28,800 of 48,000, which leaves room for 19,200.
    data.set(samples.subarray(0, data.length - begin), begin);
  }
  const sample = new AudioSample({ data, format: 'f32', numberOfChannels: 1, sampleRate, timestamp: 0 });
  await voice.add(sample);
  sample.close();

  await output.finalize();
  if (!output.target.buffer) throw new Error('The film is empty.');
  return new Uint8Array(output.target.buffer);
}
