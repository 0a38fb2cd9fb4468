/*
 * Makes a WAV file of murmuring in memory and serves it at a fixed path. The sound is built at the
 * first request and kept for later ones.
 */
import type { Endpoint } from '@/core/api/endpointTypes';
import { settings } from '@/core/util/buildSettings';
import type { Service } from '../service';

/**
 * Samples per second. At one byte each, 20 seconds take 160,000 bytes.
 */
const RATE = 8000;
const SECONDS = 20;

/** No speech, but syllables that rise and fall like it. */
function createMurmur(): Buffer {
  // In samples of one unsigned byte 128 is silence, so the wave swings around it.
  const samples = Buffer.alloc(RATE * SECONDS, 128);
  let phase = 0;
  for (let index = 0; index < samples.length; index++) {
    const time = index / RATE;
    // The pitch wanders between 100 and 160 Hz. Adding up the phase step by step keeps the wave
    // unbroken while it does.
    phase += (2 * Math.PI * (130 + 30 * Math.sin(time * 1.7))) / RATE;
    // About two syllables a second, with a pause whenever the slower sine falls to -0.8 or below.
    const loudness = Math.max(0, Math.sin(time * 13)) * (Math.sin(time * 1.1) > -0.8 ? 1 : 0);
    // The swing is at most 32 either way, well within a byte.
    samples[index] = 128 + Math.round(loudness * (22 * Math.sin(phase) + 10 * Math.sin(phase * 3)));
  }
  const head = Buffer.alloc(44);
  head.write('RIFF', 0);
  // The size of all that follows this field: the file of 44 + 160,000 bytes less the first 8.
  head.writeUInt32LE(36 + samples.length, 4);
  head.write('WAVEfmt ', 8);
  head.writeUInt32LE(16, 16);
  // One channel of plain samples, each of one byte.
  head.writeUInt16LE(1, 20);
  head.writeUInt16LE(1, 22);
  head.writeUInt32LE(RATE, 24);
  // Bytes per second, equal to the rate only because a sample is one byte on one channel. More
  // channels or wider samples would change this and the next two fields.
  head.writeUInt32LE(RATE, 28);
  head.writeUInt16LE(1, 32);
  head.writeUInt16LE(8, 34);
  head.write('data', 36);
  head.writeUInt32LE(samples.length, 40);
  return Buffer.concat([head, samples]);
}

/**
 * Shared by the public address and the route, so the two can't drift apart.
 */
const path = '/voice-overs/summary.wav';
export const voiceoverUrl = `${settings.serviceUrls.public}${path}`;

/** The sound that stands for every summary that is read out. */
export function answerVoiceOvers(service: Service): void {
  let sound: Buffer | undefined;
  service.answerAnyone({ endpoint: { route: { method: 'GET', path } } as Endpoint<{}> }, ({ respond }) => {
    sound ??= createMurmur();
    respond.writeHead(200, { 'Content-Type': 'audio/wav', 'Content-Length': sound.length }).end(sound);
  });
}
